/*
 * Builds the scene objects of the equipped parts and attaches them to the yondel's bones. For the
 * field, MakeYondelParts() turns the yondel's present list into a pool, reuses what matches by
 * code, builds the rest with MakeNew() and destroys what is left over. For a cutscene, the parts
 * are built anew. Both ways pass through Hang(), which makes the part a child of the yondel and
 * finds its bone, before PositionCtrl receives the bone and the offsets from the part's grid.
 */
#include "yondel/parts/field_yondel_parts.h"

#include "core/object_helpers.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/objects/data/yondel_field_data.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "net/vectors.h"
#include "yondel/parts/yondel_inventory_info.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

namespace {

YondelPartsModel ModelOf(const YondelPartsData& part) { return {YondelPartsModelData(part), true}; }

// Empties the slot it takes from. So two equipped parts with the same code get two different
// objects, and the cleanup at the end of MakeYondelParts() skips those in use. Returns null if
// nothing matches.
YondelPartsFieldData* TakeFrom(FieldYondelParts::Parts& pool, std::uint64_t code)
{
    const auto found =
        std::ranges::find_if(pool, [code](const auto& part) { return part && OrEmpty(part->PartsData).code == code; });
    return found != pool.end() ? std::exchange(*found, nullptr).Get() : nullptr;
}

bool IsWeaponBone(std::string_view bone)
{
    return bone.starts_with("X_F_Weapon") || bone.starts_with("X_B_Weapon") || bone.starts_with("X_S_Weapon");
}

} // namespace

FieldYondelParts::FieldYondelParts(
    std::vector<equip_yondel_parts_struct> partsInfos, YondelFieldData& yondelFieldData, bool invisibleIgnore)
    : partsInfos(std::move(partsInfos)), yondelFieldData(&yondelFieldData), invisibleIgnore(invisibleIgnore)
{
}

std::shared_ptr<ActionBase> FieldYondelParts::CreateCharacterAction()
{
    return std::make_shared<FieldYondelPartsAction>(modelData);
}

Routine FieldYondelParts::PreloadYondelPartsAsync(const std::vector<equip_yondel_parts_struct>& parts)
{
    std::vector<Routine> loads;
    // A code without a row is passed over, as in MakeNew(), and doesn't keep the others from
    // loading.
    for (const equip_yondel_parts_struct& equipped : parts)
        if (const auto row = YondelPartsTableHelper::GetItem(equipped.code))
            loads.push_back(ModelOf(*row).PreloadModelAsync());
    return ConcatSerial(std::move(loads));
}

Routine FieldYondelParts::PreloadYondelPartsAsync(Shared<YondelPartsInventoryInfo> part)
{
    // The caller has to pass a part that has master data; there is no skipping here as there is
    // for a list.
    return ModelOf(*part->Data()).PreloadModelAsync();
}

YondelPartsFieldData* FieldYondelParts::MakeNew(const equip_yondel_parts_struct& equipped)
{
    const auto row = YondelPartsTableHelper::GetItem(equipped.code);
    SceneObject* model = row ? MakePart(*row, equipped.serial) : nullptr;
    if (!model) return nullptr;
    auto& part = model->Need<YondelPartsFieldData>();
    part.Initialize(equipped, row);
    return &part;
}

FieldYondelParts::Parts FieldYondelParts::MakeYondelParts(bool makeParts, const OnMade& onMade)
{
    // Moves the list out, so the yondel holds no parts until the caller stores the result.
    Parts pool = std::exchange(yondelFieldData->YondelPartsData, {}), made;
    for (const equip_yondel_parts_struct& equipped : partsInfos) {
        // Parts skipped here stay in the pool and are destroyed below. This is how a part that has
        // just been hidden disappears, and how a false makeParts removes them all.
        if (!makeParts || (equipped.invisible == 1 && !invisibleIgnore)) continue;
        YondelPartsFieldData* part = TakeFrom(pool, equipped.code);
        if (part) {
            // The code is the same, so the part keeps its row, but serial and grid may be new. The
            // name contains the serial and has to follow it.
            part->Initialize(equipped, part->PartsData);
            part->object.name = CreateYondelPartObjectName(equipped.serial);
        } else if (part = MakeNew(equipped); !part) {
            continue;
        }
        // Runs for reused parts as well, and before the part is placed on its bone.
        SafeInvoke(onMade, *part);
        SetPartsPosition(*part);
        made.emplace_back(part);
    }
    for (const auto& spare : pool)
        if (spare) UIUtility::DeleteObject(&spare->object);
    return made;
}

Ref<YondelPartsFieldData> FieldYondelParts::MakeYondelParts(const YondelPartsInventoryInfo& info, const OnMade& onMade)
{
    SceneObject* model = ModelOf(*info.Data()).MakeModel();
    if (!model) return nullptr;
    model->name = CreateYondelPartObjectName(info.Serial);
    auto& part = model->Need<YondelPartsFieldData>();
    // Just the serial is filled in. There is no bone to hang the part on, so placing it is left to
    // the caller.
    part.Initialize({.serial = info.Serial}, info.Data());
    SafeInvoke(onMade, part);
    return &part;
}

FieldYondelParts::Parts FieldYondelParts::MakeCutsceneYondelParts()
{
    isCreateModel = Config::GetGameConfig().CreateYondelParts;
    Parts made;
    // The yondel's own list is neither reused nor changed, so the caller has to keep track of
    // these parts.
    for (const equip_yondel_parts_struct& equipped : partsInfos) {
        YondelPartsFieldData* part = MakeNew(equipped);
        if (!part) continue;
        made.emplace_back(part);
        SetCutscenePartsPosition(*part);
    }
    return made;
}

Transform* FieldYondelParts::Hang(YondelPartsFieldData& part) const
{
    part.transform.SetParent(&yondelFieldData->transform, false);
    SetLayerRecursively(part.object, yondelFieldData->object.layer);
    Transform* bone = FindBone(yondelFieldData->object, part.Grid.bone);
    // Without a bone the controller has nothing to follow. A later rebuild that finds one turns it
    // on again.
    if (!bone) part.PositionCtrl->SetEnabled(false);
    return bone;
}

void FieldYondelParts::SetPartsPosition(YondelPartsFieldData& part) const
{
    if (Transform* bone = Hang(part))
        part.PositionCtrl->Set(bone, s3cVector(part.Grid.position), s4cQuaternion(part.Grid.direction), part.PartsData);
}

void FieldYondelParts::SetCutscenePartsPosition(YondelPartsFieldData& part) const
{
    Transform* bone = Hang(part);
    if (!bone) return;
    // The first bone gives a weapon its place and the head its turning. Other parts get the same
    // bone for both.
    part.PositionCtrl->SetCutscene(bone,
        IsWeaponBone(part.Grid.bone) ? FindBone(yondelFieldData->object, "Head") : bone, s3cVector(part.Grid.position),
        s4cQuaternion(part.Grid.direction), part.PartsData);
}

} // namespace yondel
