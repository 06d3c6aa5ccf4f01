#include "story/event_scenes/event_scene_camera_control.h"

#include "engine/log.h"

namespace yondel {

void EventSceneCameraControl::OnUpdate() { NOT_BUILT_YET(); }
void EventSceneCameraControl::LoadCameraData(const CameraAttributeHolder&) { NOT_BUILT_YET(); }
void EventSceneCameraControl::InitializeCameraPosition() { NOT_BUILT_YET(); }
void EventCameraComponent::SyncMainCamera(const CameraComponent&) { NOT_BUILT_YET(); }

} // namespace yondel
