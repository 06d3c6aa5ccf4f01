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

/// How the game finds its cameras. What the scene doesn't have is none, and what is asked of it is not done.
namespace CameraUtil {

Camera* FindMainCamera();
SceneObject* FindMainCameraObject();
/// Two levels above the main camera.
SceneObject* FindMainCameraRootObject();
CameraComponent* FindCameraComponent();
CameraControl* GetCameraControl();
CameraRootComponent* FindCameraRoot();
InGameMainCamera* FindInGameMainCamera();
EventCameraComponent* FindEventCamera();
SceneObject* FindEventCameraObject();
/// Among the enabled ones.
Camera* FindCameraFromName(std::string_view cameraName);

CameraEffectComponent* FindCameraEffectComponent();
/// Added when the camera root has none yet.
ShakeEffectComponent* GetShakeEffectComponent();
bool IsAttachedShakeEffectComponent();
/// At once. A shake goes on from there.
void PlaceCameraRoot(Transform& root, Vec3 position, Quat rotation);

void SetTargetObject(SceneObject* obj);
void SetTargetOffset(Vec3 offset);
void SetCameraEnableInteractive(bool enable);

void SwitchEventCamera(bool isSwitch);
/// Only the one at this index is active; none for an index outside.
void SwitchCutsceneCamera(const std::vector<Ref<SceneObject>>& refCamera, int activeCameraIndex);
/// A cutscene has another main camera.
inline Event<Camera*> OnSwitchCamera;
void Deactivate();

/// Draws the world again, or no more. Only who has turned it on before can turn it off.
void RenderingEnabled(RendererDisableFlag flag, bool enable);
/// Whether an open menu blurs the picture behind the interface.
bool EffectBlurEnabled();
void SetEffectBlurEnabled(bool enabled);
/// What is behind the menu has changed.
void RebootBlur();

void SetPostEffect(std::uint32_t effectCode, PostEffectSceneType targetSceneType, bool isSetSceneType);
void SetPostEffectSceneType(PostEffectSceneType type);
void EndPostEffectSceneType();

} // namespace CameraUtil
} // namespace yondel
