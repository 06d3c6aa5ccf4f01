/*
 * Shows the player's yondel in a model view of its own and lets touches move and turn it. OnAppear
 * prepares the view, subscribes to model resets and input, and requests the model; the loader's
 * callback then attaches it, announces it and requests the core. Input handlers move the targets
 * of two lerps, and OnUpdate applies these to the transforms. currentYondelQuaternion carries the
 * rotation from one model to the next.
 */
#include "yondel/parts/ui_yondel.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "engine/world/renderer.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/input_control.h"
#include "yondel/facilities/floor/facility_camera.h"
#include "yondel/parts/yondel_inventory_info.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

namespace {

constexpr Vec3 yondelRotation{0, -140, 0}, yondelCorePosition{2.6f, 0, 1}, yondelCoreScale{0.5f};
constexpr Vec3 yondelViewPosition{0, -7.3f, 11};
/// The camera looks down at the yondel.
constexpr Vec3 cameraAngles{24, 0, 0};
constexpr float cameraFov = 32;

} // namespace

UIYondel::UIYondel()
    : YondelLoader(*this, 0x80000030, [this](std::uint32_t, SceneObject& model) { OnMakeYondelModel(model); }),
      FacilityModelLoader(*this, 0x80000041, [this](std::uint32_t, SceneObject& model) {
          YondelCoreObject.OnLoadModel(*YondelView, model);
          // The offset is relative to the model root, so the core is placed correctly even if the
          // player has already dragged the yondel away from its starting position.
          model.transform.SetPosition(YondelView->ModelRootTransform().WorldPoint(yondelCorePosition));
          model.transform.SetLocalScale(yondelCoreScale);
          model.SetActive(true);
      })
{
}

void UIYondel::OnAppear()
{
    SetOperation(true);
    const auto& field = FieldManager::GetInstance();
    if (!field || !FieldManager::YondelBodyInfo()) return;
    if (!YondelView) YondelView = UIModelView::Add();
    if (!YondelView) return;
    YondelView->object.SetActive(true);
    if (Camera* camera = YondelView->ViewCamera()) {
        camera->transform.SetLocalAngles(cameraAngles);
        camera->fieldOfView = cameraFov;
    }
    YondelView->ModelRootTransform().SetLocalPosition(yondelViewPosition);
    // The lerp is reset along with the transform, or the next drag would continue from where the
    // yondel stood before the window was hidden.
    GroundTargetPositionLerp.Reset(yondelViewPosition);
    Hear(field->NotifyResetUIYondelModel,
        [this](std::uint64_t body, std::uint32_t, std::uint64_t cover, const UIModelLoader::YondelParts& parts) {
            ResetUIModel(body, cover, parts);
        });
    HearTouches();
    // The yondel may have changed while the window was hidden.
    UIUtility::DeleteObject(std::exchange(YondelModel, nullptr));
    // Set after the old model is gone, since ResetUIModel would otherwise replace it with that
    // model's rotation.
    currentYondelQuaternion = engine::Turn(yondelRotation);
    ShowEquipped();
}

void UIYondel::OnDisappear() { UIUtility::SetActive(YondelView, false); }

void UIYondel::OnDestroy()
{
    if (YondelView) YondelView->Remove();
}

void UIYondel::HearTouches()
{
    InputControl& input = InputControl::makeInstance();
    Hear(input.ScreenDragged, [this](SceneObject*, SceneObject*, Vec2 delta, Vec2) {
        if (!isOperation) return;
        // Adds to the target and not to the current position, so quick drags add up while the lerp
        // is still moving. A horizontal delta of 100 shifts x by 1.5. Vertical movement changes
        // the depth z, and the height stays. From the start at x 0 and z 11, the yondel can go 3
        // to either side and between 9 and 14 in depth.
        const Vec3 end = GroundTargetPositionLerp.End + Vec3(delta.x, 0, delta.y) * 0.015f;
        GroundTargetPositionLerp.Set(
            {std::clamp(end.x, -3.0f, 3.0f), end.y, std::clamp(end.z, 9.0f, 14.0f)}, InteractiveLerp::AtOnce);
    });
    Hear(input.ScreenDraggedMouseRightButton, [this](SceneObject*, SceneObject*, Vec2 delta, Vec2) {
        Turn(Config::GetGameConfig().IsReverseCameraOperationLR ? delta.x : -delta.x);
    });
    Hear(input.ScreenPinched, [this](SceneObject*, Vec2 position1, Vec2 position2) {
        const float angle = PinchAngle(position1, position2);
        // An angle of 0 stands for no earlier pinch, so the first event only records its angle.
        // Going from 30 to 42 then turns the yondel by 12 degrees.
        if (const float last = std::exchange(LastPinchedAngle, angle); last != 0) Turn(angle - last);
    });
    // Without this, the next pinch would begin with a jump from the angle at which the last one
    // ended.
    Hear(input.ScreenDragEnd, [this] { LastPinchedAngle = 0; });
}

void UIYondel::Turn(float degrees)
{
    if (!isOperation || !YondelModel) return;
    // Once the last turn has finished, the next starts from the model's actual angles, which may
    // be those of a new model. During a turn the target is kept, so two quick turns of 10 degrees
    // add up to 20.
    if (GroundTargetRotationLerp.NowTime >= 1) GroundTargetRotationLerp.Reset(YondelModel->transform.LocalAngles());
    GroundTargetRotationLerp.Set(GroundTargetRotationLerp.End + upAxis * degrees, InteractiveLerp::AtOnce);
}

void UIYondel::OnUpdate()
{
    const float seconds = object.GetScene().time.delta;
    // Update comes before the null check, so the lerp goes on while a model is being replaced.
    if (GroundTargetRotationLerp.Update(seconds) && YondelModel)
        YondelModel->transform.SetLocalAngles(GroundTargetRotationLerp.Get());
    if (GroundTargetPositionLerp.Update(seconds) && YondelView)
        YondelView->ModelRootTransform().SetLocalPosition(GroundTargetPositionLerp.Get());
}

void UIYondel::ShowEquipped()
{
    const auto body = FieldManager::YondelBodyInfo();
    if (!body) return;
    const field_self_yondel_information_struct& info = FieldManager::GetInstance()->Self->YondelInfo;
    ResetUIModel(body->ItemCode, info.main_cover_code, info.equipparts);
}

void UIYondel::ResetUIModel(std::uint64_t bodyCode, std::uint64_t coverCode, const UIModelLoader::YondelParts& parts)
{
    if (!YondelView || !IsHearing()) return;
    // Must be read before the model is deleted; OnMakeYondelModel gives this rotation to the next
    // model once it has loaded.
    if (YondelModel) currentYondelQuaternion = YondelModel->transform.LocalRotation();
    UIUtility::DeleteObject(std::exchange(YondelModel, nullptr));
    // These colliders belonged to the deleted model. The empty list makes YondelEditOperation
    // build new ones.
    YondelMeshCollider.clear();
    YondelLoader->LoadYondel(0, bodyCode, coverCode, parts);
}

void UIYondel::OnMakeYondelModel(SceneObject& model)
{
    YondelModel = &model;
    YondelView->AddModel(model);
    model.transform.SetLocalRotation(currentYondelQuaternion);
    // Raised once YondelModel is set, attached and turned, so listeners can already use Parts().
    NotifyCreateEvolutionUI();
    NotifyCreateYondelModel(*this);
    CreateYondelCore();
}

void UIYondel::CreateYondelCore()
{
    const auto& self = FieldManager::GetInstance()->Self;
    const std::uint32_t wanted = self ? OrEmpty(self->YondelLevelData()).coreModel : 0;
    // Keeps the core if the level still wants the same one. The check of Model is needed because
    // coreModel changes at the request, before a model has arrived.
    if (std::exchange(coreModel, wanted) == wanted && YondelCoreObject.Model) return;
    YondelCoreObject.Delete();
    FacilityModelLoader.NeedFacility(0, wanted);
}

YondelFieldData* UIYondel::cashedYondelFieldData() const
{
    return YondelModel ? YondelModel->Get<YondelFieldData>() : nullptr;
}

std::vector<YondelPartsFieldData*> UIYondel::Parts() const
{
    std::vector<YondelPartsFieldData*> parts;
    if (const YondelFieldData* data = cashedYondelFieldData())
        for (const auto& part : data->YondelPartsData)
            if (part) parts.push_back(part.Get());
    return parts;
}

void UIYondel::YondelEditOperation(bool on)
{
    const YondelFieldData* data = cashedYondelFieldData();
    if (!data) return;
    // Colliders are made when a model is first edited and are only switched on and off after that.
    // Leaving an edit that never began finds an empty list and just sets the animation speed to 1.
    if (on && YondelMeshCollider.empty()) {
        for (const SkinnedMeshRenderer* piece : YondelModel->Below<SkinnedMeshRenderer>()) {
            // Takes only the body's own pieces. Whatever lies below a YondelPartsFieldData belongs
            // to a part, whose collider SwitchYondelPartsCollider handles.
            if (piece->object.name.find("CM_") == std::string::npos || piece->object.Above<YondelPartsFieldData>())
                continue;
            auto& collider = YondelModel->Add<MeshCollider>();
            collider.mesh = static_cast<const std::shared_ptr<Mesh>&>(piece->mesh);
            collider.Changed();
            YondelMeshCollider.emplace_back(&collider);
        }
    }
    for (const auto& collider : YondelMeshCollider) collider->SetEnabled(on);
    if (data->MotionCtrl) data->MotionCtrl->ChangeAnimationSpeed(on ? 0 : 1);
}

void UIYondel::SwitchYondelPartsCollider(bool on)
{
    for (const YondelPartsFieldData* part : Parts())
        if (auto* collider = part->object.Get<MeshCollider>()) collider->SetEnabled(on);
}

void UIYondel::SetBlinkParts(YondelPartsFieldData* part, bool on)
{
    if (!part || !part->ColorCtrl) return;
    if (on)
        part->ColorCtrl->Add(CharacterMaterialColorID::YondelPartsSelected);
    else
        part->ColorCtrl->Delete(CharacterMaterialColorID::YondelPartsSelected);
}

} // namespace yondel
