/*
 * Ties objects of the interface to areas of the screen. An anchor takes the rectangle of its
 * container, else its camera's part of the screen, else the whole screen, and moves its object to
 * a point of it. A viewport works the other way: after the updates it reads two corner objects and
 * fits its camera to them.
 */
#include "engine/ui/ui_anchor.h"

#include "engine/camera.h"
#include "engine/screen.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"

namespace engine {

void UIAnchor::OnUpdate()
{
    const UIScreen& screen = ScreenOf(*this);
    Rect place = screen.Bounds();
    if (container) {
        const auto* panel = container->Get<UIPanel>();
        const Transform& space = container->transform;
        const Rect own = panel ? panel->LocalRect() : WidgetBounds(*container, space);
        const Vec3 low = space.WorldPoint({own.left, own.bottom, 0}), high = space.WorldPoint({own.right, own.top, 0});
        place = {low.x, low.y, high.x, high.y};
    } else if (camera) {
        const Vec4 part = camera->viewport;
        // The viewport holds a corner and a size as shares: (0.5, 0, 0.5, 1) is the right half.
        const Vec2 low = place.At({part.x, part.y}), high = place.At({part.x + part.z, part.y + part.w});
        place = {low.x, low.y, high.x, high.y};
    }
    const Vec2 at = place.At(ShareOf(side)) + Vec2(relativeOffset) * place.Size() + Vec2(pixelOffset);
    // Keeps z, so that anchoring doesn't change the depth.
    transform.SetPosition({at, transform.Position().z});
    if (runOnlyOnce) SetEnabled(false);
}

void UIViewport::OnLateUpdate()
{
    auto* own = object.Get<Camera>();
    if (!own || !topLeft || !bottomRight) return;
    const UIScreen& screen = ScreenOf(*this);
    const Vec2 upper = screen.ToPixels(Vec2(topLeft->Position())),
               lower = screen.ToPixels(Vec2(bottomRight->Position()));
    const Vec2 whole = ScreenSize();
    own->viewport =
        Vec4(upper.x / whole.x, lower.y / whole.y, (lower.x - upper.x) / whole.x, (upper.y - lower.y) / whole.y);
    // Scales with the rectangle: at half the screen's height, a `fullSize` of 2 gives 1, and
    // things keep their size on screen.
    const float height = own->viewport.w * fullSize;
    if (own->orthographic && height > 0) own->orthographicSize = height;
}

} // namespace engine
