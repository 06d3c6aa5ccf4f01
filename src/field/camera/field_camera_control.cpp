#include "field/camera/field_camera_control.h"

#include "engine/log.h"

namespace yondel {

FieldCameraControl* FieldCameraControl::Current() { NOT_BUILT_YET(nullptr); }
SceneObject* FieldCameraControl::Target() const { NOT_BUILT_YET(nullptr); }
void FieldCameraControl::SetTargetObject(SceneObject&) { NOT_BUILT_YET(); }
void FieldCameraControl::InitializeCameraPositionToFace() { NOT_BUILT_YET(); }
void FieldCameraControl::MoveCameraToTargetFace(float) { NOT_BUILT_YET(); }

void CharacterZoomCamera::ZoomInUpShot() { NOT_BUILT_YET(); }
void CharacterZoomCamera::Stop() { NOT_BUILT_YET(); }

} // namespace yondel
