/*
 * Holds the yondel shown in the loadout window together with its own copy of the preset.
 * MakeCharacter builds the scene object, its battle data, the list of bones and the holder of the
 * parts; before that, changes affect just the preset. ReplaceEquipSlot and ChangeBody update the
 * preset immediately and return a routine that brings the model into line, so the window can
 * refresh its cells without waiting.
 */
#include "yondel/lobby/loadout/loadout_yondel.h"

#include "battle/objects/battle_transmission_object_controller.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/presentation/character_base_model_setting.h"
#include "yondel/battle/fighters/part_places.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/lobby/yondel_battle_model.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

using Character = UIYondelBattleEquipLoadCharacter;

// The preset is copied with its parts, so edits don't reach the caller's preset until it is saved.
Character::UIYondelBattleEquipLoadCharacter(Row<YondelTableData> body, const YondelBattlePresetInfo& presetInfo)
    : YondelCharacter(YondelModelData(body, static_cast<std::uint32_t>(presetInfo.YondelBaseCode))),
      PresetInfoTemp(presetInfo.DeepCopy(false)), TableData(body)
{
}

std::shared_ptr<ModelBase> Character::CreateCharacterModel()
{
    return std::make_shared<YondelBattleYondelModel>(modelData);
}

std::shared_ptr<ActionBase> Character::CreateCharacterAction()
{
    return std::make_shared<YondelBattleYondelAction>(modelData);
}

Routine Character::PreloadAsync()
{
    return CreateCharacterModel()->PreloadModelWithMotionAsync(
        CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::BATTLE);
}

void Character::SetupObjectComponent(SceneObject& yondelObject)
{
    BattleData = &yondelObject.Need<YondelBattleBattleData>();
    BattleData->InitializeAsLoadYondel(ObjectType::Yondel, TableData);
    BattleData->TransmissionObjectCtrl = &yondelObject.Need<BattleTransmissionObjectController>();
    SetupActor(*BattleData, yondelObject);
    BattleData->LoadAllMotion();
}

// Needs PreloadAsync to have finished. If no object is made, BattleData and yondelLoadParts stay
// unset, which the other methods check for. The components come first, because the bone search and
// the parts both work on BattleData.
SceneObject* Character::MakeCharacter()
{
    SceneObject* yondel = YondelCharacter::MakeCharacter();
    if (!yondel) return nullptr;
    yondel->name = "Player_";
    SetupObjectComponent(*yondel);
    SetLinkEffect(*BattleData, modelData.OriginalModelId);
    OnResetModel(*BattleData, BattleData->MotionCtrl.Get(), {});
    SearchAllBoneObj();
    yondelLoadParts.emplace(*BattleData);
    return yondel;
}

std::vector<std::uint32_t> Character::GetLoadPartDataSerialList() const
{
    std::vector<std::uint32_t> serials;
    for (const auto& [slot, set] : PresetInfoTemp->EquipSetDataDict)
        if (!set->IsEmpty()) serials.push_back(set->Serial);
    return serials;
}

// Deliberately no coroutine itself: the position is read and the preset changed during the call,
// while the part being placed still exists. A null part gives a null set, which empties the slot.
Routine Character::ReplaceEquipSlot(Slot slot, const YondelBattleLoadPartsCharacter* part)
{
    const auto set = part ? part->extendSetInfo : Shared<YondelBattlePartExtendSetInfo>();
    if (set && part->fieldPartData) {
        const Transform& shown = part->fieldPartData->transform;
        const Vec3 place = shown.Position();
        if (const Transform* bone = FindBoneObj(place)) {
            // The rotation is stored relative to the bone, so it is worked out anew when a free
            // part moves to another one. If the bone is turned by 90 degrees and the part by 120
            // about the same axis, 30 is stored.
            if (YondelBattleModel::IsFreeSlot(slot) && bone != shown.Parent())
                set->UpdateCustomerRotate(Angles(glm::inverse(bone->Rotation()) * shown.Rotation()));
            set->UpdateBoneName(bone->object.name);
            // The offset is in the bone's own space, so it is valid only together with the bone
            // name set above.
            set->UpdateCustomerOffset(bone->LocalPoint(place));
        }
    }
    PresetInfoTemp->UpdateEquipLoadDataSlot(slot, set);
    return Mount(slot, set);
}

Routine Character::Mount(Slot slot, Shared<YondelBattlePartExtendSetInfo> set)
{
    if (yondelLoadParts) co_await yondelLoadParts->ReplaceEquipSlot(slot, set);
}

// TableData and the preset must be updated before modelData, which is built from the new body and
// the unchanged base code.
Routine Character::ChangeBody(const YondelTableData& body)
{
    TableData = &body;
    PresetInfoTemp->UpdateYondelBodyCode(body.code);
    modelData = YondelModelData(TableData, static_cast<std::uint32_t>(PresetInfoTemp->YondelBaseCode));
    return MakeBodyAnew();
}

Routine Character::MakeBodyAnew()
{
    if (!BattleData) co_return;
    Model().modelData = modelData;
    co_await Model().PreloadModelAsync();
    // The body's objects are new, so they have to be put on the UI model layer.
    if (SceneObject* body = Model().RecreateBodyModel()) SetLayerRecursively(*body, LayerUtility::UiModel.Layer);
}

void Character::SearchAllBoneObj()
{
    BonePosDict.clear();
    const auto visit = [this](const auto& self, Transform& at) -> void {
        // Several mounts may share a bone, so each object is compared with every mount.
        for (int mount = 1; mount <= int(YondelBattlePartSlotPos::X_B_Weapon_U_R); ++mount)
            if (at.object.name == BoneOf(YondelBattlePartSlotPos(mount)))
                BonePosDict[YondelBattlePartSlotPos(mount)] = &at;
        for (Transform* child : at.Children()) self(self, *child);
    };
    visit(visit, BattleData->transform);
}

// Returns the bone closest to the point, or null if none is nearer than 100; ReplaceEquipSlot then
// leaves the stored bone and offset alone. With bones at distances 2 and 0.5 the second is
// returned, with a single one at 120 none.
Transform* Character::FindBoneObj(Vec3 worldPos) const
{
    constexpr float reach = 100;
    float nearest = reach;
    Transform* found = nullptr;
    for (const auto& [mount, bone] : BonePosDict) {
        if (!bone) continue;
        if (const float distance = glm::distance(worldPos, bone->Position()); distance < nearest)
            nearest = distance, found = bone.Get();
    }
    return found;
}

void Character::ShowBodyModel(bool show)
{
    if (BattleData) UIUtility::SetActive(Model().bodyModel, show);
}

CharacterBaseModelSetting* Character::ModelSettings() const
{
    return BattleData ? BattleData->object.Get<CharacterBaseModelSetting>() : nullptr;
}

} // namespace yondel
