/*
 * Turns part codes into models that hang on a yondel's bones. A YondelBattleFieldPartInfo looks up
 * the part's table rows and its place; the controller's Setup stores the infos by slot, and
 * MakeYondelParts then loads, creates and mounts the models, so Setup has to come first. Until a
 * slot's model exists, its muzzle falls back to the yondel's position, and hiding it changes just
 * a flag.
 */
#include "yondel/battle/fighters/yondel_battle_field_parts.h"

#include "characters/models/materials/character_material_color_controller.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "engine/text.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "masterdata/schema.h"
#include "net/vectors.h"
#include "yondel/battle/fighters/part_mount.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_parts_field_data.h"

namespace yondel {

namespace {

using Slot = YondelBattleYondelPartsSlot;

} // namespace

std::string_view SlotName(Slot slot)
{
    for (const masterdata::Member& member : masterdata::membersOf<Slot>)
        if (member.value == int(slot)) return member.name;
    return {};
}

void MountPart(SceneObject& part, SceneObject& yondel, YondelBattlePartSlotPos mount, std::string_view boneName,
    PartPlace place, Row<YondelBattlePartsData> data)
{
    const bool isFree = mount == YondelBattlePartSlotPos::FREE;
    Transform* bone = YondelPartsCharacter::FindBone(yondel, isFree ? boneName : BoneOf(mount));
    // An unknown bone name can still be replaced by the first recommended mount. Its place comes
    // along, since an offset measured from one bone makes no sense on another. Fixed mounts have
    // no such fallback.
    if (!bone && isFree && data && !data->recommendSlotTransformList.empty()) {
        const YondelBattlePartsRecommendTransformData& recommended = data->recommendSlotTransformList.front();
        bone = YondelPartsCharacter::FindBone(yondel, BoneOf(recommended.slotPos));
        place = PlaceOf(recommended);
    }
    // If the bone is missing, the part is attached to the yondel itself.
    part.transform.SetParent(bone ? bone : &yondel.transform, false);
    part.transform.SetLocalPosition(place.position);
    part.transform.SetLocalRotation(Turn(place.angles));
}

YondelBattleFieldPartInfo::YondelBattleFieldPartInfo(Slot slot, std::uint64_t partCode)
{
    PartsData = YondelPartsTableHelper::GetItem(partCode);
    YBPartsData = YondelBattleTableHelper::GetYondelBattlePartData(partCode);
    ItemCode = OrEmpty(PartsData).code;
    CurrentSlot = slot;
    // The cast relies on both enums numbering the weapon slots alike; every other slot gets FREE.
    CurrentSlotPos = IsWeaponSlot(slot) ? YondelBattlePartSlotPos(slot) : YondelBattlePartSlotPos::FREE;
    BoneName = BoneOf(CurrentSlotPos);
    // Without a table row or a place for this slot, the offset and angles are zero, so the part
    // sits at the bone itself.
    const PartPlace place = YBPartsData ? PlaceOn(*YBPartsData, slot).value_or(PartPlace()) : PartPlace();
    CurrentSlotPositionOffset = place.position;
    CurrentSlotRotation = place.angles;
}

YondelBattleFieldPartInfo::YondelBattleFieldPartInfo(const yondelbattle_yondel_parts_struct& part)
    : YondelBattleFieldPartInfo(Slot(part.slotid), part.code)
{
    // MountPart reads the name for FREE mounts alone, so a weapon still goes to the bone of its
    // slot.
    BoneName = part.bone;
    if (IsWeaponSlot(CurrentSlot)) return;
    CurrentSlotPositionOffset = s3cVector(part.position);
    CurrentSlotRotation = s4cVector3(part.direction);
}

Routine YondelBattleFieldPartCharacter::MakeYondelPart(Ref<YondelBattleBattleData> owner)
{
    modelData = YondelPartsModelData(*partInfo.PartsData);
    co_await CreateCharacterModel()->PreloadModelAsync();
    // The yondel may be gone by the time loading ends; then no model is created that nothing would
    // own.
    SceneObject* made = owner ? CreateCharacterModel()->MakeModel() : nullptr;
    if (!made) co_return;
    made->name = Format("YondelParts_{0}_{1}", SlotName(partInfo.CurrentSlot), partInfo.ItemCode);
    fieldPartData = &made->Need<YondelBattlePartsFieldData>();
    fieldPartData->Initialize({.code = partInfo.ItemCode}, partInfo.PartsData);
    fieldPartData->ColorCtrl = &made->Need<CharacterMaterialColorController>();
    MountPart(*made, owner->object, partInfo.CurrentSlotPos, partInfo.BoneName,
        {partInfo.CurrentSlotPositionOffset, partInfo.CurrentSlotRotation}, partInfo.YBPartsData);
    // Has to follow MountPart: it stores the local position as the one to which the part returns
    // after a shot, and mounting changes that position.
    fieldPartData->InitializeFireRecoil();
    SetLayerRecursively(*made, LayerUtility::Default.Layer);
}

void YondelBattleFieldPartCharacter::ShowPart(bool show)
{
    IsVisuable = show;
    if (fieldPartData) fieldPartData->object.SetActive(show);
}

void YondelBattleFieldPartCharacter::Clear()
{
    if (fieldPartData) UIUtility::DeleteObject(&fieldPartData->object);
    fieldPartData = nullptr;
    partInfo = {};
    IsVisuable = true;
}

std::optional<Vec3> YondelBattleFieldPartCharacter::GetFirePos() const
{
    if (!fieldPartData) return std::nullopt;
    // YBPartsData is set here, since the controller makes a model just for slots that have it. A
    // list of fewer than three numbers puts the muzzle at the part's origin.
    const List<float>& muzzle = partInfo.YBPartsData->muzzleOffset;
    return fieldPartData->transform.WorldPoint(muzzle.size() < 3 ? Vec3(0) : Vec3(muzzle[0], muzzle[1], muzzle[2]));
}

YondelBattleFieldPartsController::YondelBattleFieldPartsController(YondelBattleBattleData& battleData)
    : battleData(&battleData)
{
    // Every slot in this range gets its entry here and none is added or removed later, so
    // references to entries stay valid while MakeYondelParts is suspended.
    for (int slot = int(Slot::Main_Weapon); slot <= int(Slot::Accessory_4); ++slot) PartsCharacter[Slot(slot)];
}

// A part that lacks one of its two table rows, or has a slot outside the map, is left out. If a
// slot occurs twice, the later part wins; slots that aren't listed keep what they had.
void YondelBattleFieldPartsController::Setup(const std::vector<YondelBattleFieldPartInfo>& partInfoList)
{
    for (const YondelBattleFieldPartInfo& info : partInfoList)
        if (YondelBattleFieldPartCharacter* part = GetPartCharacter(info.CurrentSlot);
            part && info.PartsData && info.YBPartsData)
            part->Setup(info);
}

Routine YondelBattleFieldPartsController::MakeYondelParts()
{
    for (auto& [slot, part] : PartsCharacter)
        if (!part.IsEmpty()) co_await part.MakeYondelPart(battleData);
}

void YondelBattleFieldPartsController::ClearParts()
{
    for (auto& [slot, part] : PartsCharacter) part.Clear();
}

void YondelBattleFieldPartsController::ShowSlot(Slot slot, bool show)
{
    if (YondelBattleFieldPartCharacter* part = GetPartCharacter(slot)) part->ShowPart(show);
}

YondelBattleFieldPartCharacter* YondelBattleFieldPartsController::GetPartCharacter(Slot slot)
{
    const auto found = PartsCharacter.find(slot);
    return found == PartsCharacter.end() ? nullptr : &found->second;
}

Vec3 YondelBattleFieldPartsController::GetFirePos(Slot slot)
{
    const YondelBattleFieldPartCharacter* part = GetPartCharacter(slot);
    const auto muzzle = part ? part->GetFirePos() : std::nullopt;
    return muzzle.value_or(battleData->Position());
}

// Goes by ascending slot and includes parts whose model is still loading.
void YondelBattleFieldPartsController::ForEachPart(
    const std::function<void(const YondelBattleFieldPartInfo&)>& visit) const
{
    for (const auto& [slot, part] : PartsCharacter)
        if (!part.IsEmpty()) visit(part.partInfo);
}

} // namespace yondel
