/*
 * Builds the yondels that follow players: the own one from a body in the inventory, another
 * player's from the master data. Both go through MakeYondel, which creates the object, wires its
 * data and controllers, and returns null if there is no body. The own yondel then gets a face
 * reset, a reaction state and a collider on top. Callers can ask CanMakeYondel first, but still
 * have to handle a null result.
 */
#include "characters/models/field/field_yondels.h"

#include "characters/models/actions/motion_controller.h"
#include "characters/models/field/field_figures.h"
#include "characters/models/rig/character_face_controller.h"
#include "field/field_scene.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/database_asset.h"
#include "player/user_flag_model.h"

#include "engine/scene_object.h"

namespace yondel {

namespace {

// A serial that is not in the inventory gives null, which HasBody later turns into "no yondel".
Row<YondelTableData> OwnedBody(std::uint32_t serial)
{
    const auto body = ItemInventoryModel::Get().FindYondelBody(serial);
    return body ? body->Data() : nullptr;
}

} // namespace

std::shared_ptr<ActionBase> FieldYondel::CreateCharacterAction()
{
    return std::make_shared<FieldYondelAction>(modelData);
}

bool FieldYondel::IsAllowedInBlock() { return OrEmpty(FieldScene::GetCurrentBlockData()).yondelExist == 1; }

Routine FieldYondel::PreloadAsync()
{
    if (!HasBody()) co_return;
    const ActionBase::Paths files{FieldYondelAction::ActionDataFilePath};
    co_await CreateCharacterModel()->PreloadModelWithMotionAsync(files, LOAD_TYPE::FIELD);
}

YondelFieldData* FieldYondel::MakeYondel(std::uint32_t level, std::uint32_t serial)
{
    // The qualified name calls the base version directly. A plain MakeCharacter() would reach the
    // override, which calls MakeYondel again without end.
    SceneObject* yondel = HasBody() ? CharacterBase::MakeCharacter() : nullptr;
    if (!yondel) return nullptr;
    SetupObjectComponent(*yondel);
    auto& data = yondel->Need<YondelFieldData>();
    data.StateCtrl->SetFreeRotateSpeed(0); // the yondel's move controller turns it
    data.Initialize(body, level, serial);
    data.SetYondelBody(yondel);
    SetupAction(*data.ActionCtrl);
    // Without a target, the object keeps its name and no target is set for the data or the move
    // controller.
    if (TrackingFieldData) {
        yondel->name = Format("Yondel_{0}", TrackingFieldData->ObjectID);
        data.TrackingTarget = data.YondelMoveCtrl->targetCharacter = TrackingFieldData;
    }
    ResetPlayerModel(data, modelData, *data.MotionCtrl);
    AddObjectStates(data, {OBJECT_STATE::IDLE, OBJECT_STATE::MOVE_REMOTE});
    data.YondelMoveCtrl->yondelFieldData = &data;
    SetLinkEffect(data, modelData.OriginalModelId);
    return &data;
}

SelfFieldYondel::SelfFieldYondel(
    const field_self_yondel_information_struct& info, Ref<FieldObjectData> trackingFieldData)
    : FieldYondel(OwnedBody(info.main_body_serial), std::move(trackingFieldData)), serial(info.main_body_serial)
{
}

// Does not check the body itself: a serial that is missing from the inventory passes here, and
// MakeCharacter then returns null.
bool SelfFieldYondel::CanMakeYondel() const
{
    const auto& story = UserFlagModel::GetCategory(UserFlagKey::CategorySnario);
    return story.GetValue(UserFlagKey::IndexFieldYondelStatus) == EnableYondel && serial != 0 && IsAllowedInBlock();
}

SceneObject* SelfFieldYondel::MakeCharacter()
{
    YondelFieldData* data = MakeYondel(1, serial);
    if (!data) return nullptr;
    data->FaceCtrl->OnResetModel(data->MotionCtrl.Get());
    AddObjectStates(*data, {OBJECT_STATE::REACTION});
    AddHitFieldCollider(data->object, *data, true);
    return &data->object;
}

// The builder has to live until the routine ends, because it is used again after the wait.
// `onMaked` must not be empty; it gets null if no yondel could be made.
Routine SelfFieldYondel::MakeCharacterAsync(std::function<void(SceneObject*)> onMaked)
{
    co_await PreloadAsync();
    onMaked(MakeCharacter());
}

AnotherFieldYondel::AnotherFieldYondel(
    const field_another_yondel_information_struct& info, Ref<FieldObjectData> trackingFieldData)
    : FieldYondel(DatabaseAsset::GetInstance().GetYondelTableData(info.main_body), std::move(trackingFieldData)),
      bodyCode(info.main_body), level(static_cast<std::uint32_t>(info.level))
{
}

SceneObject* AnotherFieldYondel::MakeCharacter()
{
    // Serial 0 is passed because this body does not come from the player's inventory.
    YondelFieldData* data = MakeYondel(level, 0);
    return data ? &data->object : nullptr;
}

} // namespace yondel
