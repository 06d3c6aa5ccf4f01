/*
 * Gives the rest of the game static access to the cameras of the current scene without holding
 * references to them. Finders locate the main camera, the components on it or above it, and the
 * camera root; the other methods look up what they need through these finders and pass the call
 * on. When nothing is found, finders return null and the forwarding methods do nothing, so callers
 * may use them while no camera exists. The component and the root are remembered between calls,
 * the main camera is asked for each time.
 */
#include "field/camera/camera_util.h"

#include "core/object_helpers.h"
#include "field/camera/camera_component.h"
#include "field/camera/field_camera_control.h"
#include "field/camera/in_game_main_camera.h"
#include "field/presentation/camera_effect_component.h"
#include "field/presentation/shake_effect_component.h"
#include "story/event_scenes/event_scene_camera_control.h"

namespace yondel {

namespace {

template <class T> T* OnMainCamera()
{
    const Camera* camera = Camera::Main();
    return camera ? camera->object.Get<T>() : nullptr;
}

} // namespace

Camera* CameraUtil::FindMainCamera() { return Camera::Main(); }

SceneObject* CameraUtil::FindMainCameraObject()
{
    const Camera* camera = Camera::Main();
    return camera ? &camera->object : nullptr;
}

// The root is two levels above the main camera; with fewer levels the result is null.
SceneObject* CameraUtil::FindMainCameraRootObject()
{
    const Camera* camera = Camera::Main();
    const Transform* parent = camera ? camera->transform.Parent() : nullptr;
    return parent && parent->Parent() ? &parent->Parent()->object : nullptr;
}

CameraComponent* CameraUtil::FindCameraComponent()
{
    // Kept across calls to avoid the search, which runs again whenever the reference is empty.
    static Ref<CameraComponent> known;
    if (known) return known.Get();
    const SceneObject* from = FindMainCameraRootObject();
    if (!from) from = FindMainCameraObject();
    if (!from) return nullptr;
    known = from->Get<CameraComponent>();
    while (from->transform.Parent()) from = &from->transform.Parent()->object;
    // By now the loop has climbed to the topmost object, so this covers the whole hierarchy around
    // the camera, not just the part below the first guess.
    if (!known) known = from->FirstBelow<CameraComponent>(true);
    return known.Get();
}

// The pointer is borrowed: the component shares ownership of the control and may drop it when
// another one is set, so look it up again instead of storing it.
CameraControl* CameraUtil::GetCameraControl()
{
    const CameraComponent* component = FindCameraComponent();
    return component ? component->Control.get() : nullptr;
}

CameraRootComponent* CameraUtil::FindCameraRoot()
{
    static Ref<CameraRootComponent> known;
    const Scene* scene = Scene::CurrentOrNone();
    // The search by name happens just when a scene exists and no root is known. Without a scene, a
    // root that is already known is still returned.
    if (const SceneObject* root = scene && !known ? scene->Find("CameraRoot") : nullptr)
        known = root->Get<CameraRootComponent>();
    return known.Get();
}

InGameMainCamera* CameraUtil::FindInGameMainCamera() { return OnMainCamera<InGameMainCamera>(); }

EventCameraComponent* CameraUtil::FindEventCamera()
{
    const CameraRootComponent* root = FindCameraRoot();
    return root ? root->EventCameraRoot() : nullptr;
}

SceneObject* CameraUtil::FindEventCameraObject()
{
    const EventCameraComponent* camera = FindEventCamera();
    return camera ? &camera->object : nullptr;
}

// Names must match exactly, and the first match wins if several cameras share one. ImitationCamera
// relies on the null result to try again later.
Camera* CameraUtil::FindCameraFromName(std::string_view cameraName)
{
    for (Camera* camera : Camera::All())
        if (camera->object.name == cameraName) return camera;
    return nullptr;
}

CameraEffectComponent* CameraUtil::FindCameraEffectComponent() { return OnMainCamera<CameraEffectComponent>(); }

ShakeEffectComponent* CameraUtil::GetShakeEffectComponent()
{
    const CameraRootComponent* root = FindCameraRoot();
    // Need adds the component if the root has none, so asking for it is enough to attach it.
    return root ? &root->object.Need<ShakeEffectComponent>() : nullptr;
}

bool CameraUtil::IsAttachedShakeEffectComponent()
{
    const CameraRootComponent* root = FindCameraRoot();
    // Uses Get, since Need would attach the very component whose presence is being asked about.
    return root && root->object.Get<ShakeEffectComponent>();
}

void CameraUtil::PlaceCameraRoot(Transform& root, Vec3 position, Quat rotation)
{
    root.SetPosition(position);
    root.SetRotation(rotation);
    // Must come after the move, so that a running shake takes the new place as its base and
    // doesn't return the camera to the old one.
    if (auto* shake = root.object.Get<ShakeEffectComponent>()) shake->Rebase();
}

void CameraUtil::SetTargetObject(SceneObject* obj)
{
    if (CameraComponent* component = FindCameraComponent()) component->SetTargetObject(obj);
}

void CameraUtil::SetTargetOffset(Vec3 offset)
{
    if (CameraComponent* component = FindCameraComponent()) component->SetTargetOffset(offset);
}

void CameraUtil::SetCameraEnableInteractive(bool enable)
{
    const CameraComponent* component = FindCameraComponent();
    if (!component) return;
    // Control may be empty, or may be the same object as FieldControl; setting the flag twice does
    // no harm.
    if (component->Control) component->Control->EnableInteractive = enable;
    // While an event scene has the camera, this also applies to the player's own control, which is restored later.
    if (component->FieldControl) component->FieldControl->EnableInteractive = enable;
}

void CameraUtil::SwitchEventCamera(bool isSwitch)
{
    if (CameraRootComponent* root = FindCameraRoot()) root->SwitchEventCamera(isSwitch);
}

void CameraUtil::SwitchCutsceneCamera(const std::vector<Ref<SceneObject>>& refCamera, int activeCameraIndex)
{
    for (int index = 0; const Ref<SceneObject>& camera : refCamera) {
        // The index advances for empty references too, so positions in the list stay aligned with
        // activeCameraIndex. An index outside the list, such as -1, switches all of the cameras
        // off.
        const bool isActive = index++ == activeCameraIndex;
        if (camera) camera->SetActive(isActive);
        SetActiveForChildren(camera, isActive);
    }
    // The main camera is looked up only now, because the loop may have changed which one it is.
    OnSwitchCamera(Camera::Main());
}

void CameraUtil::Deactivate()
{
    if (CameraRootComponent* root = FindCameraRoot()) root->Deactivate();
}

void CameraUtil::RenderingEnabled(RendererDisableFlag flag, bool enable)
{
    if (InGameMainCamera* camera = FindInGameMainCamera()) camera->RequestSwitchRenderingEnable(flag, enable);
}

bool CameraUtil::EffectBlurEnabled()
{
    const InGameMainCamera* camera = FindInGameMainCamera();
    // The blur has no state of its own here: it counts as enabled while the menu is open, and
    // SetEffectBlurEnabled opens or closes that state.
    return camera && camera->IsOpenMenu();
}

void CameraUtil::SetEffectBlurEnabled(bool enabled)
{
    InGameMainCamera* camera = FindInGameMainCamera();
    if (!camera) return;
    if (enabled)
        camera->OnOpenMenu();
    else
        camera->OnCloseMenu();
}

void CameraUtil::RebootBlur()
{
    if (InGameMainCamera* camera = FindInGameMainCamera()) camera->RebootFxBlur();
}

// With isSetSceneType the given kind of scene also becomes the current one; otherwise the effect
// waits until that kind is current.
void CameraUtil::SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType)
{
    if (InGameMainCamera* camera = FindInGameMainCamera())
        camera->postEffects.SetPostEffect(effectCode, targetSceneType, isSetSceneType);
}

void CameraUtil::SetPostEffectSceneType(PostEffectSceneType type)
{
    if (InGameMainCamera* camera = FindInGameMainCamera()) camera->postEffects.SetPostEffectSceneType(type);
}

// Counterpart of SetPostEffectSceneType and of SetPostEffect with isSetSceneType: it returns to
// the kind of scene that was current before. A missing call would leave the field with the look of
// the battle or drama.
void CameraUtil::EndPostEffectSceneType()
{
    if (InGameMainCamera* camera = FindInGameMainCamera()) camera->postEffects.EndPostEffectSceneType();
}

} // namespace yondel
