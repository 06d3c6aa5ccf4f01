/*
 * Turns the server's presets and the player's inventory into editable equipment, and back into
 * messages. TakePresets first rebuilds the dictionaries of usable parts, bodies and bases, then
 * fills in defaults and sets up one preset per entry, whose slots look up their parts by serial in
 * those dictionaries. Edits go through the slot records, and ConverToPresetStruct gathers them for
 * saving. The stored presets follow the server's answer to a save and not the request. Loading and
 * saving share presetRequest, which both answers end.
 */
#include "yondel/lobby/loadout_presets.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "net/vectors.h"
#include "protocol/yondel_battle.h"
#include "ui/dialog/notices.h"
#include "yondel/battle/fighters/part_places.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

namespace {

using Slot = YondelBattleYondelPartsSlot;

// Both bounds are inclusive. Clear creates a record for each slot between them, and Setup drops
// received parts outside them.
constexpr Slot firstSlot = Slot::Main_Weapon, lastSlot = Slot::Accessory_4;
constexpr std::uint64_t defaultRoleCode = 3'002'000'101;

/// The value for the key, or a default-constructed one.
template <class Map, class Key> typename Map::mapped_type ValueOf(const Map& map, Key key)
{
    // Uses find because operator[] would insert a missing key and can't be called on a const map.
    // For the dictionaries of shared pointers, a missing key gives an empty pointer.
    const auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

/// Fills in what the server leaves out for a preset that the player has never edited, and replaces a body that the
/// player doesn't own.
yondelbattle_equipment_preset_struct WithDefaults(yondelbattle_equipment_preset_struct preset)
{
    if (preset.rolecode == 0) preset.rolecode = defaultRoleCode;
    // Relies on the dictionary of bodies being up to date, which is why TakePresets rebuilds it
    // before calling this. If the player has no body at all, the received code stays.
    if (!YondelBattleModel::Get().GetExtendInventoryBodyInfoByCode(preset.bodycode)) {
        const auto& bodies = ItemInventoryModel::Get().YondelBodyInventoryDic();
        if (!bodies.empty()) preset.bodycode = bodies.begin()->second->ItemCode;
    }
    // An empty name means that none was ever set, while a single space stands for a name the
    // player emptied. The second test must remain an else branch, and the space must be cleared
    // after the first test, or an emptied name would get the default.
    if (preset.description.empty())
        preset.description = TextOf("DIC_Qvx_PRESET_DEFAULT_NAME");
    else if (preset.description == " ")
        preset.description.clear();
    return preset;
}

} // namespace

bool YondelBattlePartExtendData::IsRoleAndSlotAvailable(YondelBattleRole role, Slot slot) const
{
    // The role is a condition for all parts. After that, an accessory fits any free slot without
    // needing a place in the master data, whereas other combinations need one: a weapon with
    // places for the main and sub slots only is refused for the top slot.
    if (std::ranges::count(YondelBattlePartData->roleList, role) == 0) return false;
    if (YondelBattleModel::IsFreeSlot(slot) &&
        YondelBattleModel::IsFreeSlotCategory(YondelBattlePartData->partsCategory))
        return true;
    return PlaceOn(*YondelBattlePartData, slot).has_value();
}

YondelBattlePartExtendSetInfo::YondelBattlePartExtendSetInfo(YondelBattleYondelPartsSlot slot)
{
    // Clear resets SlotPos to FREE, so the position has to be derived after it.
    Clear();
    Slot = slot;
    SlotPos = YondelBattleModel::GetSlotPosBySlotId(slot);
}

void YondelBattlePartExtendSetInfo::Clear()
{
    // Slot is kept, so the record still knows where it belongs, but SlotPos becomes FREE even for
    // a weapon slot. A cleared weapon slot is therefore sent with the bone "free", while one that
    // was never filled is sent with the bone of its mount.
    Serial = 0;
    SlotPos = YondelBattlePartSlotPos::FREE;
    ExtendData = {};
    CurrentSlotPositionOffset = CurrentSlotRotation = Vec3(0);
    BoneName = "free";
}

void YondelBattlePartExtendSetInfo::Setup(
    std::uint32_t serial, YondelBattleYondelPartsSlot slot, Shared<YondelBattlePartExtendData> extendData)
{
    Serial = serial;
    ExtendData = std::move(extendData);
    // Must come after ExtendData is stored, because UpdateSlot reads the mount's place from it.
    UpdateSlot(slot);
}

void YondelBattlePartExtendSetInfo::UpdateSlot(YondelBattleYondelPartsSlot slot)
{
    Slot = slot;
    SlotPos = YondelBattleModel::GetSlotPosBySlotId(slot);
    // Free slots and records without data get the default place. Offset and rotation are
    // overwritten in either case, so the player's own values have to be applied after this call.
    PartPlace place;
    if (!YondelBattleModel::IsFreeSlot(slot) && ExtendData)
        place = PlaceOn(*ExtendData->YondelBattlePartData, slot).value_or(PartPlace());
    CurrentSlotPositionOffset = place.position;
    CurrentSlotRotation = place.angles;
}

void YondelBattlePartExtendSetInfo::UpdateCustomerOffset(Vec3 offset)
{
    if (SlotPos == YondelBattlePartSlotPos::FREE) CurrentSlotPositionOffset = offset;
}

void YondelBattlePartExtendSetInfo::UpdateExtendData()
{
    // A rebuilt inventory holds new data objects, and a record shares the old one until this runs.
    // If the serial isn't found, the old data stays.
    if (const auto owned = YondelBattleModel::Get().GetExtendInventoryPartInfoBySerial(Serial))
        ExtendData = owned->ExtendData;
}

void YondelBattlePresetInfo::Clear()
{
    PresetSlot = 0;
    PresetName.clear();
    YondelBaseCode = YondelBodyCode = 0;
    RoleData = {};
    EquipSetDataDict.clear();
    // Finding a missing slot creates it, so this loop leaves a preset with one empty record for
    // each slot. The presets sent to the server therefore list the empty slots too.
    for (int slot = int(firstSlot); slot <= int(lastSlot); ++slot) FindEquipLoadDataBySlot(Slot(slot));
}

void YondelBattlePresetInfo::Setup(const yondelbattle_equipment_preset_struct& preset)
{
    // Starts from empty slots, so equipment from an earlier Setup doesn't survive when the new
    // preset leaves its slot out.
    Clear();
    PresetSlot = preset.presetslotno;
    PresetName = preset.description;
    YondelBodyCode = preset.bodycode;
    UpdateYondelBaseCode(preset.rolecode);
    for (const yondelbattle_equipment_parts_struct& part : preset.parts) {
        // Ids such as 0 or 77 are skipped here, before the cast, so the dictionary gets no keys
        // outside the range.
        if (part.slotid < std::uint32_t(firstSlot) || part.slotid > std::uint32_t(lastSlot)) continue;
        YondelBattlePartExtendSetInfo received{Slot(part.slotid)};
        // Setup comes first because it resets the place; bone, offset and rotation then replace
        // what it set, except that a weapon ignores the offset. A part that isn't owned leaves a
        // cleared record, whereas serial 0 keeps the position of its slot.
        if (const auto owned = YondelBattleModel::Get().GetExtendInventoryPartInfoBySerial(part.serial)) {
            received.Setup(part.serial, received.Slot, owned->ExtendData);
            received.UpdateBoneName(part.bone);
            received.UpdateCustomerOffset(s3cVector(part.position));
            received.UpdateCustomerRotate(s4cVector3(part.direction));
        } else if (part.serial != 0)
            received.Clear();
        *FindEquipLoadDataBySlot(received.Slot) = received;
    }
}

yondelbattle_equipment_preset_struct YondelBattlePresetInfo::ConverToPresetStruct() const
{
    yondelbattle_equipment_preset_struct preset{
        .presetslotno = PresetSlot, .description = PresetName, .rolecode = YondelBaseCode, .bodycode = YondelBodyCode};
    // The map is ordered by slot, so the parts go out in ascending order. A weapon's bone is
    // derived from its mount and its stored BoneName is ignored: for the sub slot this gives
    // "X_S_Weapon_D_L_F".
    for (const auto& [slot, set] : EquipSetDataDict)
        preset.parts.push_back({.slotid = std::uint32_t(set->Slot),
            .serial = set->Serial,
            .direction = c3sVector4(set->CurrentSlotRotation),
            .position = c3sVector(set->CurrentSlotPositionOffset),
            .bone = set->SlotPos == YondelBattlePartSlotPos::FREE ? set->BoneName
                                                                  : std::string(BoneOf(set->SlotPos)) + "_F"});
    return preset;
}

Shared<YondelBattlePresetInfo> YondelBattlePresetInfo::DeepCopy(bool removeAllEquipment) const
{
    // Copying the object itself would share the slot records, and editing the copy would change
    // the original. The way through the message creates new records. It also looks up each serial
    // again, so parts no longer owned are missing from the copy.
    yondelbattle_equipment_preset_struct preset = ConverToPresetStruct();
    if (removeAllEquipment)
        for (auto& part : preset.parts) part.serial = 0;
    // With the serials set to 0, Setup finds no parts, but name, role, body and preset number are
    // still copied.
    auto copy = Shared<YondelBattlePresetInfo>::Make();
    copy->Setup(preset);
    return copy;
}

void YondelBattlePresetInfo::UpdateYondelBaseCode(std::uint64_t baseCode)
{
    // Code and role data belong together, so changes of the base should go through here and not
    // set YondelBaseCode alone.
    YondelBaseCode = baseCode;
    RoleData = YondelBattleTableHelper::GetYondelBattleRoleData(baseCode);
}

void YondelBattlePresetInfo::UpdatePartsExtendData()
{
    for (const auto& [slot, set] : EquipSetDataDict) set->UpdateExtendData();
}

void YondelBattlePresetInfo::UpdateEquipLoadDataSlot(Slot slot, const Shared<YondelBattlePartExtendSetInfo>& setInfo)
{
    // Writes into the existing record, so others who hold it see the change. The source is only
    // read: to move a part, the caller has to clear its old slot as well.
    YondelBattlePartExtendSetInfo& set = *FindEquipLoadDataBySlot(slot);
    if (!setInfo || setInfo->IsEmpty()) return set.Clear();
    // Passes the target slot and not the source's, so the part gets the new mount's offset. The
    // source's offset is taken over only in a free slot, its rotation in both kinds.
    set.Setup(setInfo->Serial, slot, setInfo->ExtendData);
    set.UpdateBoneName(setInfo->BoneName);
    set.UpdateCustomerOffset(setInfo->CurrentSlotPositionOffset);
    set.UpdateCustomerRotate(setInfo->CurrentSlotRotation);
}

Shared<YondelBattlePartExtendSetInfo> YondelBattlePresetInfo::FindEquipLoadDataBySlot(Slot slot)
{
    // The reference points into the map, so the new record is stored there as well as returned.
    // Changes made through the result change the preset.
    Shared<YondelBattlePartExtendSetInfo>& set = EquipSetDataDict[slot];
    if (!set) set = Shared<YondelBattlePartExtendSetInfo>::Make(slot);
    return set;
}

YondelBattlePartSlotPos YondelBattleModel::GetSlotPosBySlotId(Slot slot)
{
    // The cast relies on both enums using the same numbers for the weapon slots.
    return IsFreeSlot(slot) ? YondelBattlePartSlotPos::FREE : YondelBattlePartSlotPos(slot);
}
// Everything outside the range from main to sub counts as free, including values that are no slot
// at all.
bool YondelBattleModel::IsFreeSlot(Slot slot) { return slot < Slot::Main_Weapon || slot > Slot::Sub_Weapon; }
bool YondelBattleModel::IsFreeSlotCategory(YondelBattlePartsCategory category)
{
    return category == YondelBattlePartsCategory::Accessory;
}

void YondelBattleModel::UpdateInventoryInfo()
{
    UpdateInventoryPartsData();
    UpdateInventoryBodyData();
    UpdateInventoryBaseData();
}

void YondelBattleModel::UpdateInventoryPartsData()
{
    // Rebuilds from nothing, so parts that have left the inventory disappear. Holders of the old
    // objects keep them until they look up the serial again.
    InventoryPartExtendInventoryInfoDict.clear();
    for (const auto& [serial, part] : ItemInventoryModel::Get().YondelPartsInventoryDic()) {
        const auto row = YondelBattleTableHelper::GetYondelBattlePartData(part->ItemCode);
        if (!row) continue;
        YondelBattlePartExtendData data{part->Data(), row, {}};
        if (row->partsCategory == YondelBattlePartsCategory::Weapon) {
            data.YondelBattleSkillData = YondelBattleTableHelper::GetYondelBattleSkillData(row->skillCode);
            // A weapon without a skill row is left out entirely, so each weapon in the dictionary
            // has skill data. For other categories the field stays empty.
            if (!data.YondelBattleSkillData) continue;
        }
        InventoryPartExtendInventoryInfoDict[serial] = Shared<YondelBattlePartExtendInventoryInfo>::Make(
            serial, Shared<YondelBattlePartExtendData>::Make(std::move(data)));
    }
}

void YondelBattleModel::UpdateInventoryBodyData()
{
    InventoryBodyExtendInventoryInfoDict.clear();
    for (const auto& [serial, body] : ItemInventoryModel::Get().YondelBodyInventoryDic())
        if (const auto row = YondelBattleTableHelper::GetYondelBattleBodyData(body->ItemCode))
            InventoryBodyExtendInventoryInfoDict[serial] = Shared<YondelBattleBodyExtendInventoryInfo>::Make(
                serial, YondelBattleBodyExtendData{body->Data(), row});
}

void YondelBattleModel::UpdateInventoryBaseData()
{
    InventoryBaseExtendDataDict.clear();
    // Bases come from the master data and not from the inventory. The loop binds by reference
    // because the address of the table's own row is passed on.
    for (const auto& [code, role] : Master().PartialData->YondelBattleRoleTable)
        InventoryBaseExtendDataDict.push_back(Shared<YondelBattleBaseExtendInfo>::Make(&role));
}

std::vector<Shared<YondelBattlePartExtendInventoryInfo>> YondelBattleModel::GetPartExtendInfoList(
    YondelBattleRole role, Slot slot) const
{
    std::vector<Shared<YondelBattlePartExtendInventoryInfo>> fitting;
    for (const auto& [serial, part] : InventoryPartExtendInventoryInfoDict)
        if (part->ExtendData->IsRoleAndSlotAvailable(role, slot)) fitting.push_back(part);
    return fitting;
}

Shared<YondelBattlePartExtendInventoryInfo> YondelBattleModel::GetExtendInventoryPartInfoBySerial(
    std::uint32_t serial) const
{
    return ValueOf(InventoryPartExtendInventoryInfoDict, serial);
}
Shared<YondelBattleBodyExtendInventoryInfo> YondelBattleModel::GetExtendInventoryBodyInfoBySerial(
    std::uint32_t serial) const
{
    return ValueOf(InventoryBodyExtendInventoryInfoDict, serial);
}
Shared<YondelBattleBodyExtendInventoryInfo> YondelBattleModel::GetExtendInventoryBodyInfoByCode(
    std::uint64_t code) const
{
    // Several owned bodies can share a code; the first one found is returned.
    for (const auto& [serial, body] : InventoryBodyExtendInventoryInfoDict)
        if (body->ExtendData.YondelTableData->code == code) return body;
    return {};
}
Shared<YondelBattleBaseExtendInfo> YondelBattleModel::GetExtendInventoryBaseInfoByCode(std::uint64_t code) const
{
    const auto found = std::ranges::find_if(
        InventoryBaseExtendDataDict, [code](const auto& base) { return base->RoleData->baseModelId == code; });
    return found == InventoryBaseExtendDataDict.end() ? Shared<YondelBattleBaseExtendInfo>() : *found;
}

Shared<YondelBattlePresetInfo> YondelBattleModel::CurrentYondelPreset() const
{
    // Empty until a preset number is known, and also when that number lies beyond the received
    // list, so callers have to check the result.
    return currentPresetNo && *currentPresetNo < YondelPresets.size() ? YondelPresets[*currentPresetNo]
                                                                      : Shared<YondelBattlePresetInfo>();
}

void YondelBattleModel::RequestSelfPreset()
{
    // Drops the callbacks of a request without an answer, so that a later list doesn't trigger them.
    presetRequest.SendOrTell(C2A_request_yondelbattle_preset{}, [this] { onRecvPreset.Clear(); });
}

void YondelBattleModel::RequestSavePreset(const YondelBattlePresetInfo& presetInfo)
{
    // The preset is converted into a separate message, so the space for an empty name goes into
    // the request alone and presetInfo keeps its empty name.
    C2A_request_yondelbattle_preset_save request{presetInfo.ConverToPresetStruct()};
    // The server treats an empty name as missing.
    if (request.preset.description.empty()) request.preset.description = " ";
    presetRequest.SendOrTell(request);
}

void YondelBattleModel::RequestChangePresetSlot(std::uint32_t slot)
{
    // The current number stays as it is until OnPresetInUse gets the server's confirmation.
    Sender().Send(request_yondelbattle_change_usepresetslot{slot});
}

void YondelBattleModel::OnPresets(const A2C_response_yondelbattle_preset& reply) { TakePresets(reply.preset); }

void YondelBattleModel::TakePresets(const std::vector<yondelbattle_equipment_preset_struct>& presets)
{
    const bool isAwaited = presetRequest.End();
    // Must precede the Setup calls below, which look up bodies and parts in these dictionaries.
    UpdateInventoryInfo();
    YondelPresets.clear();
    // Creates all presets before filling them, so no entry is null even if numbers arrive out of
    // order, twice or too high. With two presets numbered 0 and 5, the second is skipped and index
    // 1 stays an empty preset.
    for (std::size_t i = 0; i < presets.size(); ++i) YondelPresets.push_back(Shared<YondelBattlePresetInfo>::Make());
    for (const yondelbattle_equipment_preset_struct& received : presets)
        if (received.presetslotno < presets.size()) YondelPresets[received.presetslotno]->Setup(WithDefaults(received));
    // otherwise the player has moved on and no longer waits for the presets
    if (const auto tell = std::exchange(onRecvPreset, {}); isAwaited) tell();
}

void YondelBattleModel::OnPresetSaved(const A2C_response_yondelbattle_preset_save& reply)
{
    // Its result isn't needed here: the answer is processed whether or not a request was still
    // waiting.
    presetRequest.End();
    const bool isSaved = reply.result == enum_result_state::success;
    // Stores what the server returned, in the existing object, so holders of this preset see the
    // saved state. After a failure the old preset remains.
    if (isSaved && reply.preset.presetslotno < YondelPresets.size())
        YondelPresets[reply.preset.presetslotno]->Setup(reply.preset);
    Tell(isSaved ? "DIC_Qvx_MENU_ITEM_SAVE_PRESET_SUCCESSED" : "DIC_Qvx_MENU_ITEM_SAVE_PRESET_FAILED");
    onRecvPresetSaved(isSaved);
}

void YondelBattleModel::OnPresetInUse(const response_yondelbattle_change_usepresetslot& reply)
{
    const bool isChanged = reply.result == enum_result_state::success;
    // A refused change keeps the previous number. The listeners are told in both cases and get the
    // outcome as their argument.
    if (isChanged)
        currentPresetNo = reply.presetno;
    else
        Tell("DIC_Qvx_MENU_ITEM_SAVE_PRESET_FAILED");
    onRecvUsePresetSlotChanged(isChanged);
}

} // namespace yondel
