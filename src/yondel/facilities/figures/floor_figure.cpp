/*
 * Places characters on nodes of the ground and moves them about. Model and ground may arrive in
 * either order: an inactive Model means that it still has to be placed, and UpdateModelLocation
 * does so once both are there. The overlay comes after the model, since OnLoadUI reads it.
 * StrollingFigure builds on this with a cycle of resting and walking, driven by Update.
 */
#include "yondel/facilities/figures/floor_figure.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "engine/ui/tween.h"
#include "field/presentation/character_shader_utility.h"
#include "field/rendering/light_controller.h"
#include "yondel/parts/ui_yondel_object_parts_info.h"

namespace yondel {

namespace {

constexpr float npcMoveIdleTimerMin = 1, npcMoveIdleTimerMax = 5, npcMinDistanceToMove = 0.5f,
                npcMaxDistanceToMove = 1.2f, npcMoveSpeed = 0.75f, npcDistanceReached = 0.1f;

float RandomOffset()
{
    const float distance = UIUtility::Random(npcMinDistanceToMove, npcMaxDistanceToMove);
    return UIUtility::Random(0, 1) == 0 ? -distance : distance;
}

} // namespace

void Bounce(const Ref<SceneObject>& model, float swelling)
{
    if (!model) return;
    // During an earlier bounce the current scale is only a passing value, so the size comes from
    // that tween's target. Otherwise repeated taps could leave the model at a wrong size.
    const auto* earlier = model->Get<TweenScale>();
    const Vec3 size = earlier ? Vec3(earlier->to) : model->transform.LocalScale();
    model->transform.SetLocalScale(size * swelling);
    TweenScale::Begin(*model, 0.35f, size).easing = Easing::BounceOut;
}

void FloorFigure::OnLoadModel(UIModelView& view, SceneObject& model)
{
    // Removes the old overlay as well, so OnLoadUI has to be called again after each new model.
    Delete();
    Holder = &model.GetScene().Create(holderName);
    Model = &model;
    model.transform.SetParent(&Holder->transform, false);
    view.AddModel(*Holder);
    // Marks the model as not yet placed. Visibility is set on the holder instead, so the two
    // states don't mix.
    model.SetActive(false);
    Holder->SetActive(isVisible);
}

void FloorFigure::OnLoadUI(UIYondelObjectPartsInfo& overlay, float height)
{
    PartsUI = &overlay;
    overlay.TargetObject = &Model->transform;
    overlay.UIHeight = height;
    overlay.SetTemporarilyHide(!Model->ActiveSelf());
    overlay.object.SetActive(isVisible);
}

void FloorFigure::OnLoadGround(SceneObject& ground)
{
    Point = ground.transform.Find(pointName);
    // Deactivating the model makes UpdateModelLocation place it again, now on the new node. If no
    // model is there yet, the node is just remembered.
    UIUtility::SetActive(Model, false);
    if (PartsUI) PartsUI->SetTemporarilyHide(true);
}

bool FloorFigure::UpdateModelLocation()
{
    if (!Model || !Point || Model->ActiveSelf()) return false;
    Model->SetActive(true);
    Model->transform.SetPosition(Point->Position());
    Model->transform.SetRotation(Point->Rotation());
    if (PartsUI) PartsUI->SetTemporarilyHide(false);
    return true;
}

void FloorFigure::Delete()
{
    // The model hangs below the holder and goes with it, so its reference only needs clearing.
    UIUtility::DeleteObject(std::exchange(Holder, nullptr));
    Model = nullptr;
    if (const auto overlay = std::exchange(PartsUI, nullptr)) overlay->DeleteThisObject();
}

void FloorFigure::SetVisible(bool visible)
{
    // Remembered for a model or overlay that loads later, as both take their initial state from
    // it.
    isVisible = visible;
    UIUtility::SetActive(Holder, visible);
    UIUtility::SetActive(PartsUI, visible);
}

void FloorFigure::AddTapCollider()
{
    // Centred one unit up with a height of 2, the capsule reaches from the model's origin to 2
    // units above it.
    auto& collider = Model->Add<CapsuleCollider>();
    collider.center = upAxis;
    collider.height = 2;
}

void FloorFigure::DressAsCharacter(Row<PersonTableData> person)
{
    Model->transform.SetLocalScale(
        Vec3((person ? person->modelScale : 1) * GameSettingsHelper::YondelFacilityInventoryCharacterScale));
    AddTapCollider();
    auto* materials = Model->FirstBelow<CharaMaterialControl>(true);
    if (!materials) return;
    materials->charaMaterialControlType = CharaMaterialControlType::UI_YondelFacility;
    auto& light = materials->object.Need<YondelLightController>();
    light.LightColor = Color{161 / 255.0f, 161 / 255.0f, 158 / 255.0f, 1};
    light.LightIntensity = 3.8f;
    light.AmbientColor = Color{26 / 255.0f, 30 / 255.0f, 30 / 255.0f, 1};
    light.AmbientIntensity = 1;
    CharacterShaderUtility::ChangeYondelCharacterShader(*materials);
}

// The setting isn't stored, so it has to be applied again after each model load.
void FloorFigure::EnableCollider(bool enable)
{
    if (!Model) return;
    for (Collider* collider : Model->Below<Collider>(true)) collider->SetEnabled(enable);
}

ActionController* FloorFigure::Actions() const { return Model ? Model->Get<ActionController>() : nullptr; }
bool FloorFigure::StartAction(std::uint32_t actionId) { return Actions() && Actions()->StartAction(actionId); }

void StrollingFigure::Update(float seconds)
{
    // While the figure is hidden, placement, timers and walking all stand still.
    if (!IsVisible()) return;
    if (UpdateModelLocation()) {
        if (IsMove) ChangeMoveRandom();
        // ChangeMove starts no action when ActionId is set, so the fixed action has to be started
        // here, after each placement.
        if (ActionId) StartAction(*ActionId);
    }
    if (!IsMove || !Model || !Point) return;
    if (currentlyAction == MoveType::Move_Walk) return Walk(seconds);
    if ((timeLeft -= seconds) <= 0) ChangeMoveRandom();
}

void StrollingFigure::ChangeMoveRandom()
{
    // Idle leads to walking and walking to idle; after a cheer either follows by chance. A new
    // figure counts as idle, so it sets off as soon as it is placed.
    const bool walks =
        currentlyAction == MoveType::Move_Cheer ? UIUtility::Random(0, 1) == 1 : currentlyAction == MoveType::Move_Idle;
    ChangeMove(walks ? MoveType::Move_Walk : MoveType::Move_Idle);
}

void StrollingFigure::ChangeMove(MoveType type)
{
    currentlyAction = type;
    const std::uint32_t action = type == MoveType::Move_Walk   ? ACTION_ID::F_WALK
                                 : type == MoveType::Move_Idle ? ACTION_ID::F_IDLE
                                                               : ACTION_ID::F_CHEER;
    if (!ActionId) StartAction(action);
    if (type == MoveType::Move_Idle) timeLeft = UIUtility::Random(npcMoveIdleTimerMin, npcMoveIdleTimerMax);
    // Without a controller the time is 0, so the cheer ends at the next update.
    if (type == MoveType::Move_Cheer) timeLeft = Actions() ? Actions()->GetMotionTime(action) : 0;
    if (type == MoveType::Move_Walk)
        moveTarget = Holder->transform.LocalPoint(Point->Position()) + Vec3(RandomOffset(), 0, RandomOffset());
}

void StrollingFigure::Walk(float seconds)
{
    Transform& body = Model->transform;
    const Vec3 way = moveTarget - body.LocalPosition();
    // Arrival, not a timer, ends a walk. Returning here also keeps a zero direction from reaching
    // LookAlong.
    if (glm::length(way) < npcDistanceReached) return ChangeMove(MoveType::Move_Idle);
    body.SetLocalRotation(LookAlong(way));
    body.SetLocalPosition(MoveTowards(body.LocalPosition(), moveTarget, seconds * npcMoveSpeed));
}

void CoreObjectData::RequestAction(std::uint32_t actionId)
{
    // Repeating a request leaves a running action undisturbed. Without a controller the request is
    // dropped, not kept for later.
    if (Actions() && !Actions()->IsNowPlayingAction(actionId)) StartAction(actionId);
}

void CoreObjectData::RequestIdleAction() { RequestAction(ClAction::YondelFacilityIdleAction); }
void CoreObjectData::RequestPurchaseAction() { RequestAction(ClAction::YondelFacilityCoreExecutionActionCode); }
void CoreObjectData::RequestPurchaseExteriorAction() { RequestAction(ClAction::YondelExteriorCoreExecutionActionCode); }

} // namespace yondel
