#pragma once
#include "core/common.h"
#include "field/camera/camera_kinds.h"

#include "engine/event.h"
#include "engine/math.h"

#include <cstdint>
#include <vector>

namespace engine {
class Camera;
class SceneObject;
class Transform;
} // namespace engine

namespace yondel {

class CameraComponent;
class CameraControl;
class CameraEffectComponent;
class CameraRootComponent;
class EventCameraComponent;
class InGameMainCamera;
class ShakeEffectComponent;

/// Access to the scene's cameras. Functions return null, or do nothing, if the scene lacks the camera.
namespace CameraUtil {

Camera* FindMainCamera();
SceneObject* FindMainCameraObject();
/// The object two levels above the main camera.
SceneObject* FindMainCameraRootObject();
CameraComponent* FindCameraComponent();
CameraControl* GetCameraControl();
CameraRootComponent* FindCameraRoot();
InGameMainCamera* FindInGameMainCamera();
EventCameraComponent* FindEventCamera();
SceneObject* FindEventCameraObject();
/// Only finds enabled cameras.
Camera* FindCameraFromName(std::string_view cameraName);

CameraEffectComponent* FindCameraEffectComponent();
/// Adds the component to the camera root if it has none.
ShakeEffectComponent* GetShakeEffectComponent();
bool IsAttachedShakeEffectComponent();
/// Moves the root at once. A running shake continues at the new position.
void PlaceCameraRoot(Transform& root, Vec3 position, Quat rotation);

void SetTargetObject(SceneObject* obj);
void SetTargetOffset(Vec3 offset);
void SetCameraEnableInteractive(bool enable);

void SwitchEventCamera(bool isSwitch);
/// Activates only the camera with this index; none if the index is out of range.
void SwitchCutsceneCamera(const std::vector<Ref<SceneObject>>& refCamera, int activeCameraIndex);
/// Fired when a cutscene changes the main camera.
inline Event<Camera*> OnSwitchCamera;
void Deactivate();

/// Switches the drawing of the world on or off. The last change counts, whatever reason it names. Repeating a call has
/// no effect, nor has switching off for a reason that hasn't been switched on before.
void RenderingEnabled(RendererDisableFlag flag, bool enable);
/// Whether a menu is open, behind which the picture is blurred.
bool EffectBlurEnabled();
void SetEffectBlurEnabled(bool enabled);
/// Takes a new picture for the background of an open menu. Call this when the world behind the menu has changed.
void RebootBlur();

void SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType);
void SetPostEffectSceneType(PostEffectSceneType type);
void EndPostEffectSceneType();

} // namespace CameraUtil
} // namespace yondel
