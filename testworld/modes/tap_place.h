#pragma once
#include "field/camera/camera_util.h"
#include "field/objects/field_manager.h"

#include "engine/camera.h"
#include "engine/transform.h"

namespace yondel {

/// Taps a place of the field, with the camera turned there for this moment only.
inline void TapPlace(Vec3 point)
{
    Camera& camera = *CameraUtil::FindMainCamera();
    const Vec3 place = camera.transform.Position();
    const Quat turn = camera.transform.Rotation();
    camera.transform.SetPosition(point + Vec3(-1, 9, 0));
    camera.transform.SetRotation(LookAlong(point - camera.transform.Position()));
    FieldManager::GetInstance()->OnScreenTapped(nullptr, Vec2(camera.ToScreen(point)));
    camera.transform.SetPosition(place);
    camera.transform.SetRotation(turn);
}

} // namespace yondel
