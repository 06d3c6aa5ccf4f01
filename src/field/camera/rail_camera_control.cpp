/*
 * Moves a camera sideways with its target and higher as the target goes deeper into the map.
 * InitializeCameraPosition places it at once, while OnUpdate moves it a share of the way each
 * frame. SetMapInfo supplies the bounds both for the rise and for ClampToMap.
 */
#include "field/camera/rail_camera_control.h"

#include "masterdata/records.h"

namespace yondel {

void RailCameraControl::SetMapInfo(const MapInfo& map)
{
    mapOrigin = {map.realOriginX, map.realOriginZ};
    mapSize = {map.realWidth, map.realHeight};
}

float RailCameraControl::ClampToMap(float x)
{
    // Half the view is capped at half the map, so the lower bound can't pass the upper. With
    // origin 0, width 10 and half view 8, both bounds are 5.
    const float halfView = std::min(CalcHeight(FieldOfView() / 2, Attribute.Depth), mapSize.x / 2);
    return glm::clamp(x, mapOrigin.x + halfView, mapOrigin.x + mapSize.x - halfView);
}

void RailCameraControl::InitializeCameraPosition()
{
    if (!cameraTargetObject) return;
    const Vec3 target = cameraTargetObject->transform.LocalPosition();
    const Vec3 place = target + Vec3(0, Attribute.LookAtOffsetHeight, -Attribute.Depth);
    PlaceInRoot(place, GetLookAtPosition(target));
}

void RailCameraControl::OnUpdate()
{
    if (!cameraTargetObject) return;
    const Vec3 target = cameraTargetObject->transform.LocalPosition();
    // This is 0 at the near edge and 1 at the far edge; mapOrigin.y holds a z value. A map without
    // depth counts as 1, which avoids dividing by zero.
    const float intoMap = mapSize.y > 0 ? (target.z - mapOrigin.y) / mapSize.y : 1;
    Vec3 place(target.x, target.y + Lerp(Attribute.LookAtOffsetHeightMin, Attribute.HeightLimit, intoMap),
        glm::clamp(target.z, Attribute.DepthMin, Attribute.DepthMax) - Attribute.Depth);

    Transform& camera = *CachedTransform;
    camera.SetLocalRotation(Slerp(camera.LocalRotation(), LookAlong(GetLookAtPosition(target) - place),
        ShareOfFrame(Attribute.RotationLerpSpeed)));
    // Clamped only after the rotation was computed, so stopping at the map's side doesn't change
    // the camera's direction.
    place.x = ClampToMap(place.x);
    camera.SetLocalPosition(Lerp(camera.LocalPosition(), place, ShareOfFrame(Attribute.PositionLerpSpeed)));
}

} // namespace yondel
