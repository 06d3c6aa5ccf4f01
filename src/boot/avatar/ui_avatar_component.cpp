#include "boot/avatar/ui_avatar_component.h"

#include "characters/menu_models/put_character_in_camera_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "core/ui_utility.h"
#include "input_sound/input/touch_panel.h"
#include "ui/window/window_base.h"

#include "engine/scene.h"

namespace yondel {

void UIAvatarComponent::Build(UIAvatarModelLoader::Kind kind, const UIAvatarModel& model, OnLoaded onLoaded,
    const AvatarLook& look, Ref<WindowBase> detailWindow)
{
    UnloadAvatar();
    resetCam = look.resetCam;
    onAvatarLoaded = std::move(onLoaded);
    buildedAvatarModel = model;
    view = UIModelView::Add();
    if (!view) return;
    if (Camera* camera = view->ViewCamera()) camera->SetEnabled(false); // until there is something to see
    UpdateCameraParameter();
    object.Need<UIAvatarModelLoader>().Build({.kind = kind,
                                                 .index = model.Index,
                                                 .characterCode = model.CharacterCode,
                                                 .avatar = model.Avatar,
                                                 .weapons = model.Weapons,
                                                 .addActionPath = model.AddActionPath,
                                                 .isSilhouette = model.IsSilhouette,
                                                 .costumeCode = look.costumeCode,
                                                 .isHideWeponLeft = look.isHideWeponLeft,
                                                 .isHideWeponRight = look.isHideWeponRight,
                                                 .detailWindow = detailWindow},
        WhileAlive(*this,
            [this](SceneObject& body) {
                Show(body);
                if (built) InputWidgetSetting(body);
                body.SetActive(true);
            }),
        WhileAlive(*this, [this](SceneObject& part) { Show(part); }));
}

void UIAvatarComponent::Show(SceneObject& model)
{
    if (!view || !buildedAvatarModel) return; // no longer wanted
    view->AddModel(model);
    if (Camera* camera = view->ViewCamera()) camera->SetEnabled(true);
    built = &model;
    SafeInvoke(std::exchange(onAvatarLoaded, nullptr), view->ModelRootTransform());
}

/// Only where the window has a place that the player can touch for it.
void UIAvatarComponent::InputWidgetSetting(SceneObject& model)
{
    Camera* camera = view->ViewCamera();
    if (!camera || !object.Get<UIScreenInputWidget>()) return;
    uiModelTransformComponent = &object.Need<UIModelTransformComponent>();
    uiModelTransformComponent->SetUp(model.transform, *camera, resetCam);
    uiModelTransformComponent->FreezeRotationY = true;
    if (buildedAvatarModel->PersonData)
        uiModelTransformComponent->SetVerticalMovableRange(*buildedAvatarModel->PersonData);
    uiModelTransformComponent->SetInputActive(modelViewInputAvaliable);
}

void UIAvatarComponent::UnloadAvatar()
{
    if (view) object.GetScene().Destroy(&view->object);
    view = nullptr;
    built = nullptr;
    buildedAvatarModel.reset();
}

void UIAvatarComponent::OnEnable()
{
    if (view) view->object.SetActive(true);
}
void UIAvatarComponent::OnDisable()
{
    if (!built) buildedAvatarModel.reset();
    if (view) view->object.SetActive(false);
}

void UIAvatarComponent::UpdateCameraParameter()
{
    Camera* camera = view ? view->ViewCamera() : nullptr;
    if (!camera) return;
    camera->viewport = static_cast<const Vec4&>(cameraViewportRect);
    const Vec2 shift = cameraShift;
    if (shift == Vec2(0)) return camera->SetProjection(std::nullopt);
    camera->SetProjection(std::nullopt);
    Mat4 projection = camera->Projection();
    projection[2][0] = shift.x;
    projection[2][1] = shift.y;
    camera->SetProjection(projection);
}
void UIAvatarComponent::UpdateViewportRect(Vec4 rect)
{
    cameraViewportRect = rect;
    UpdateCameraParameter();
}
void UIAvatarComponent::UpdateCameraShift(Vec2 shift)
{
    cameraShift = shift;
    UpdateCameraParameter();
}

void UIAvatarComponent::SetFovToDefault()
{
    if (uiModelTransformComponent) uiModelTransformComponent->SetFovToDefault();
}
void UIAvatarComponent::ActiveInput(bool active)
{
    modelViewInputAvaliable = active;
    if (uiModelTransformComponent) uiModelTransformComponent->SetInputActive(active);
}

void UIAvatarComponent::PutCharacterInCamera(Transform& modelRoot, float height, float width)
{
    const Camera* camera = view ? view->ViewCamera() : nullptr;
    if (!camera) return;
    constexpr float margin = 1.25f, nearest = 5.5f;
    const float distance =
        PutCharacterInCameraComponent::GetShortestCameraDistance(*camera, width * margin, height * margin);
    modelRoot.SetLocalPosition({0, height * margin * -0.45f, std::max(distance, nearest)});
}

} // namespace yondel
