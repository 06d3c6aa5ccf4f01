/*
 * Keeps the list of stored exteriors in line with the server and adds the item codes that the
 * panels and the preview need. The send methods don't touch the list; the answers change it and
 * then raise an event for the editor. An answer about a single slot is matched against the list,
 * so the list has to be received first. The slot for duels isn't kept here but in a user flag,
 * whose index comes from the game settings.
 */
#include "yondel/exterior/yondel_exterior_slot_model.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_settings_helper.h"
#include "engine/log.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "net/network_manager.h"
#include "player/user_flag_model.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {
namespace {

constexpr std::string_view duelKey = "FLAG_CATEGORY_DUEL_PARTS_SET";

} // namespace

void YondelExteriorSlotInfo::UpdateSlotInfo(const yondel_exterior_slot_struct& told)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto& bodies = inventory.YondelBodyInventoryDic();
    // If the server names no body, the first one in the inventory is used. If there is none
    // either, a new entry keeps the body code 0, and its panel disables the buttons for preview
    // and renaming.
    if (told.body != 0)
        EquipBodySerial = told.body;
    else if (!bodies.empty())
        EquipBodySerial = bodies.begin()->first;
    if (const auto body = bodies.Find(EquipBodySerial)) EquipBodyCode = body->ItemCode;
    Description = told.description;
    EquipCoverCode = told.cover;
    EquipYondelParts = told.parts;
    // The code of each part is looked up by its serial. A part that isn't in the inventory keeps
    // the code that the server sent.
    for (equip_yondel_parts_struct& part : EquipYondelParts)
        if (const auto owned = inventory.FindEquipYondelPartBySerial(part.serial)) part.code = owned->ItemCode;
}

void YondelExteriorSlotModel::Listen()
{
    Hear<&YondelExteriorSlotModel::RecvResponseGetYondelExterior,
        &YondelExteriorSlotModel::RecvResponseSaveYondelExterior,
        &YondelExteriorSlotModel::RecvResponseChangeYondelExteriorDescription>();
}

void YondelExteriorSlotModel::SendRequestGetYondelExterior() { Sender().Send(C2A_request_get_yondel_exterior{}); }

void YondelExteriorSlotModel::SendRequestSaveYondelExterior(
    const YondelExteriorSlotInfo& info, const YondelFieldData& yondel)
{
    // Only the number and the name come from info. The body, the cover and the parts are those
    // that the yondel wears now.
    yondel_exterior_slot_struct slot{
        info.SlotNo, info.Description, FieldManager::YondelBodySerial(), yondel.yondelCoverCode, {}};
    for (const auto& part : yondel.YondelPartsData)
        if (part) slot.parts.push_back({0, part->Serial, part->Movable, part->Grid, part->IsInvisible});
    Sender().Send(C2A_request_set_yondel_exterior{std::move(slot)});
}

void YondelExteriorSlotModel::SendRequestChangeYondelExteriorDescription(
    std::uint32_t slotNo, const std::string& description)
{
    Sender().Send(C2A_request_change_yondel_exterior_description{slotNo, description});
}

void YondelExteriorSlotModel::RecvResponseGetYondelExterior(const A2C_response_get_yondel_exterior& reply)
{
    // The whole list is replaced, so pointers to earlier entries become invalid. The event is
    // raised even for an empty list.
    ExterilorSlotInfoList.clear();
    for (const yondel_exterior_slot_struct& told : reply.exterior)
        ExterilorSlotInfoList.emplace_back(YondelExteriorSlotInfo{.SlotNo = told.slot}).UpdateSlotInfo(told);
    OnRecvYondelExteriorSlot(ExterilorSlotInfoList);
}

YondelExteriorSlotInfo* YondelExteriorSlotModel::Accepted(std::uint32_t result, std::uint32_t slotNo)
{
    if (result != 0) {
        CommonDialogTemplate::TellRefusal(result);
        return nullptr;
    }
    // The pointer leads into the vector and is valid only until the list changes, so callers use
    // it at once and don't keep it.
    const auto slot = std::ranges::find(ExterilorSlotInfoList, slotNo, &YondelExteriorSlotInfo::SlotNo);
    return slot == ExterilorSlotInfoList.end() ? nullptr : &*slot;
}

void YondelExteriorSlotModel::RecvResponseSaveYondelExterior(const A2C_response_set_yondel_exterior& reply)
{
    YondelExteriorSlotInfo* slot = Accepted(reply.result, reply.exterior.slot);
    if (!slot) return;
    // The entry is filled from the answer and not from what was sent, so the list shows what the
    // server reports.
    slot->UpdateSlotInfo(reply.exterior);
    OnRecvYondelExteriorSlot(ExterilorSlotInfoList);
}

void YondelExteriorSlotModel::RecvResponseChangeYondelExteriorDescription(
    const A2C_response_change_yondel_exterior_description& reply)
{
    YondelExteriorSlotInfo* slot = Accepted(reply.result, reply.slot);
    if (!slot) return;
    slot->Description = reply.description;
    // Renaming has its own event, because the one for the list makes the editor fill all panels
    // again and end a running preview.
    OnRecvChangeYondelExteriorDescription(*slot);
}

UserFlagCategory& YondelExteriorSlotModel::DuelPartsSetCategory() { return UserFlagModel::GetCategory(duelKey); }

std::optional<std::uint64_t> YondelExteriorSlotModel::DuelPartsSetIndex()
{
    return Parse<std::uint64_t>(GameSettingsHelper::TryRead(duelKey, 1).value_or(""));
}

std::int64_t YondelExteriorSlotModel::DuelSlotNo()
{
    // Reading falls back to index 0 if the settings give none, while SendDuelYondelParts sends
    // nothing in that case.
    return DuelPartsSetCategory().GetValue(DuelPartsSetIndex().value_or(0));
}

void YondelExteriorSlotModel::SendDuelYondelParts(std::uint32_t slotNo)
{
    const auto index = DuelPartsSetIndex();
    if (!index) return;
    Sender().Send(C2A_request_setflag{DuelPartsSetCategory().Category, *index, slotNo});
    // The flags are requested after the change has been sent and aren't set locally, so DuelSlotNo
    // can still return the old slot for a while.
    UserFlagModel::GetInstance().Request(duelKey);
}

} // namespace yondel
