/*
 * Turns points of the world into places on the screen, pinning those outside it to the edge, and
 * moves labels to them.
 */
#include "battle/hud/gauges/screen_place.h"

#include "battle/hud/hud_utility.h"
#include "ui/layout/active_3d_ui_root.h"

#include "engine/camera.h"

namespace yondel {

ScreenPlace ScreenPlace::Of(Vec3 worldPoint)
{
    const Camera* camera = Active3DUIRoot::MainCamera();
    return camera ? OfViewport(camera->ToViewport(worldPoint)) : ScreenPlace{};
}
ScreenPlace ScreenPlace::OfViewport(Vec3 point)
{
    const bool isBehind = point.z < 0;
    const Vec2 fromMiddle = (Vec2(point) - 0.5f) * (isBehind ? -1.0f : 1.0f);
    const float reach = std::max(std::abs(fromMiddle.x), std::abs(fromMiddle.y));
    if (!isBehind && reach <= 0.5f) return {Vec2(point), true};
    // Scaling the longer axis to 0.5 puts the point on the edge: (-1.5, 1.5) is (-2, 1) from the
    // middle, and a quarter of that leads to (0, 0.75). A point exactly behind the camera has no
    // direction, so it gets the bottom middle.
    return {reach > 0 ? fromMiddle * (0.5f / reach) + 0.5f : Vec2(0.5f, 0), false};
}
Vec3 ScreenPlace::InInterface() const { return Vec3((viewport * 2.0f - 1.0f) * HalfScreen(), 0); }

Vec3 UIBattle3Dto2D::PlaceAt(Vec3 worldPoint, Vec2 furtherOffset)
{
    const Vec3 seen = Active3DUIRoot::ConvertPosition3Dto2D(worldPoint);
    transform.SetPosition(Vec3(Vec2(seen) + Vec2(uiOffsetX, uiOffsetY) + furtherOffset, 0));
    return seen;
}

} // namespace yondel
