/*
 * Shows one character model at a time in a view with its own camera. A build request replaces the
 * old view, remembers what was asked for and starts the loader; the loader's answer is matched
 * with that memory, and the model is then shown or deleted. Showing it runs the caller's callback
 * first, then sets up turning by touch, runs the setup handlers and makes the model active. Camera
 * and input settings are kept in the component, so they can be changed before a view or model
 * exists.
 */
#include "boot/avatar/ui_avatar_component.h"

#include "characters/menu_models/put_character_in_camera_component.h"
#include "characters/menu_models/ui_model_transform_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/ui_utility.h"
#include "input_sound/input/touch_panel.h"
#include "ui/window/window_base.h"

#include "engine/scene.h"

namespace yondel {

bool UIAvatarComponent::InitializeView(const UIAvatarModel& model, OnLoaded onLoaded, bool resetsCam)
{
    UIAvatarModel wanted = model; // a copy, because UnloadAvatar may destroy `model`
    // Clears a model left from an earlier load, so that Model() stays null until Show sets the new
    // one.
    wanted.Model = nullptr;
    UnloadAvatar();
    resetCam = resetsCam;
    onAvatarLoaded = std::move(onLoaded);
    buildedAvatarModel = std::move(wanted);
    view = UIModelView::Add();
    // The callers then start no load, so onLoaded isn't called for this request.
    if (!view) return false;
    if (Camera* camera = view->ViewCamera()) camera->SetEnabled(false); // until the model has loaded
    UpdateCameraParameter();
    view->AddCharacterRootController();
    return true;
}

void UIAvatarComponent::BuildAvatar(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look)
{
    if (InitializeView(model, std::move(onLoaded), look.resetCam))
        object.Need<UIAvatarModelLoader>().Build(*buildedAvatarModel, WhenLoaded(), look);
}

void UIAvatarComponent::BuildEventBonusCharacter(const UIAvatarModel& model, OnLoaded onLoaded, const AvatarLook& look)
{
    if (InitializeView(model, std::move(onLoaded), look.resetCam))
        object.Need<UIAvatarModelLoader>().BuildEventBonusCharacter(*buildedAvatarModel, WhenLoaded(), look);
}

void UIAvatarComponent::BuildNpcCharacter(const UIAvatarModel& model, OnLoaded onLoaded)
{
    if (InitializeView(model, std::move(onLoaded), true))
        object.Need<UIAvatarModelLoader>().BuildNpcCharacter(*buildedAvatarModel, WhenLoaded());
}

void UIAvatarComponent::BuildLibraryBossCharacter(
    const UIAvatarModel& model, OnLoaded onLoaded, const Ref<WindowBase>& detailWindow)
{
    if (InitializeView(model, std::move(onLoaded), true))
        object.Need<UIAvatarModelLoader>().BuildLibraryBoss(
            *buildedAvatarModel, detailWindow, WhenLoaded(), WhenLoaded(true));
}

UIAvatarModelLoader::OnLoaded UIAvatarComponent::WhenLoaded(bool isPart)
{
    // The loader may answer after this component is gone or has moved on. If index 3 was requested
    // and then index 4, the model for 3 no longer matches and is deleted.
    return [self = Ref(this), isPart](std::uint32_t index, SceneObject& model, MotionController* motion) {
        if (self && self->view && self->buildedAvatarModel && self->buildedAvatarModel->Index == index)
            self->Show(model, motion, isPart);
        else
            UIUtility::DeleteObject(&model); // another model was requested meanwhile
    };
}

void UIAvatarComponent::Show(SceneObject& model, MotionController* motion, bool isPart)
{
    view->AddModel(model);
    view->ShowOver(object);
    if (Camera* camera = view->ViewCamera()) camera->SetEnabled(true);
    if (auto* materials = model.FirstBelow<CharaMaterialControl>(true))
        materials->charaMaterialControlType = CharaMaterialControlType::UI;
    buildedAvatarModel->Model = &model;
    buildedAvatarModel->MotionController = motion;
    // The callback is taken out before it runs, so it can itself request a build, and the callback
    // stored by that build isn't lost. It also means that a later part finds no callback left.
    SafeInvoke(std::exchange(onAvatarLoaded, nullptr), view->ModelRootTransform());
    // This also stops after a callback that unloads the avatar, where view is null and the lines
    // below would fail.
    if (Model() != &model) return; // the callback has requested another model
    if (!isPart) InputWidgetSetting(model);
    // Swapping in an empty event first means that handlers added during the call wait for the next
    // setup.
    std::exchange(OnAvatarSetup, {})();
    if (!isPart) model.SetActive(true);
}

/// Lets the player turn the model, if the window has an area for touches.
void UIAvatarComponent::InputWidgetSetting(SceneObject& model)
{
    Camera* camera = view->ViewCamera();
    // Without a camera or a touch area the model is still shown; it just can't be turned.
    if (!camera || !object.Get<UIScreenInputWidget>()) return;
    uiModelTransformComponent = &object.Need<UIModelTransformComponent>();
    uiModelTransformComponent->SetUp(model.transform, *camera, resetCam);
    uiModelTransformComponent->FreezeRotationY = true;
    if (buildedAvatarModel->PersonData)
        uiModelTransformComponent->SetVerticalMovableRange(*buildedAvatarModel->PersonData);
    // Applies what ActiveInput last asked for, which may have been before this model loaded.
    uiModelTransformComponent->SetInputActive(modelViewInputAvaliable);
}

void UIAvatarComponent::UnloadAvatar()
{
    // Can be called repeatedly or with nothing loaded. With buildedAvatarModel empty, a model that
    // is still loading is deleted when it arrives.
    if (view) view->Remove();
    view = nullptr;
    buildedAvatarModel.reset();
}

void UIAvatarComponent::OnEnable()
{
    if (view) view->object.SetActive(true);
}
void UIAvatarComponent::OnDisable()
{
    // Forgets a request whose model hasn't loaded, so that it can't appear in a hidden window.
    // OnEnable doesn't repeat the request; the window has to build again.
    if (!Model()) buildedAvatarModel.reset();
    if (view) view->object.SetActive(false);
}

void UIAvatarComponent::UpdateCameraParameter()
{
    // Without a view the values just stay in the fields, and InitializeView applies them to the
    // next view.
    if (!view) return;
    view->ShowIn(cameraViewportRect);
    view->ShiftPicture(cameraShift);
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
    Camera* camera = view ? view->ViewCamera() : nullptr;
    if (!camera) return;
    // The framing component sits on the camera's object and must get the model and its size before
    // Execute uses them.
    auto& framing = camera->object.Need<PutCharacterInCameraComponent>();
    framing.Initialize(modelRoot, height, width);
    framing.Execute();
}

} // namespace yondel
