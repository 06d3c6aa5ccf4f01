/*
 * Maps between pixels and interface units, keeps the panels in drawing order, and answers what is
 * drawn and what a touch hits. Layout runs as a frame step and updates the rects that registered
 * through Follow. Layers then turns the sorted panels into clipped layers, and LayersUpTo counts
 * within the result of the last Layers call, so it needs that call first. Hit doesn't use the
 * layers, but ranks panels by the same rule, Covers, so that touches agree with what is seen on
 * top.
 */
#include "engine/ui/ui_screen.h"

#include "engine/physics/physics.h"
#include "engine/screen.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_widget.h"

#include <algorithm>
#include <tuple>

namespace engine {
namespace {

/// Whether `a` comes after `b` in a walk through the tree: parents first, then children in their order.
bool LaterInTree(const Transform& a, const Transform& b)
{
    const auto path = [](const Transform* at) {
        std::vector<const Transform*> steps;
        for (; at; at = at->Parent()) steps.push_back(at);
        std::ranges::reverse(steps);
        return steps;
    };
    const auto first = path(&a), second = path(&b);
    const auto [x, y] = std::ranges::mismatch(first, second);
    // The whole path of `a` is contained in that of `b`, so `a` is the same object or a parent of
    // it and doesn't come later. Otherwise the first differing step decides by its place among its
    // siblings.
    if (x == first.end()) return false;
    return y == second.end() || (*x)->Index() > (*y)->Index();
}

/// Whether the first is drawn over the second.
bool Covers(const UIPanel& a, const UIPanel& b)
{
    const auto place = [](const UIPanel& panel) { return std::pair(panel.object.layer, panel.Depth()); };
    return place(a) != place(b) ? place(a) > place(b) : LaterInTree(a.transform, b.transform);
}

/// Widgets with less opacity can't be touched.
constexpr float leastAlpha = 0.001f;

} // namespace

void UIRoot::SetHeight(int units)
{
    height = units;
    // An inactive root leaves the screen alone; its height takes effect in OnEnable.
    if (ActiveAndEnabled()) ScreenOf(*this).SetHeight(static_cast<float>(height));
}
void UIRoot::OnEnable() { ScreenOf(*this).SetHeight(static_cast<float>(height)); }

UIScreen::UIScreen(Scene& scene) : scene(scene)
{
    scene.AddStep(FrameStep::Layout, [this] { UpdateAnchors(); });
}

Rect UIScreen::Bounds() const
{
    const Vec2 size = ScreenSize() * UnitsPerPixel();
    return Rect::At(size * -0.5f, size);
}
// With a height of 1080 units, a screen 2160 pixels high gives 0.5. The minimum of 1 avoids a
// division by zero when the screen has no height.
float UIScreen::UnitsPerPixel() const { return height / std::max(ScreenSize().y, 1.0f); }
Vec2 UIScreen::ToUnits(Vec2 pixels) const { return (pixels - ScreenSize() * 0.5f) * UnitsPerPixel(); }
Vec2 UIScreen::ToPixels(Vec2 units) const { return units / UnitsPerPixel() + ScreenSize() * 0.5f; }

void UIScreen::Follow(UIRect& rect)
{
    // The flag keeps a rect from being listed twice without a search. It must be cleared wherever
    // the rect leaves the list.
    if (rect.followed) return;
    rect.followed = true;
    followed.emplace_back(&rect);
}

void UIScreen::UpdateAnchors()
{
    const std::uint64_t frame = scene.time.frame + 1;
    // Goes by index and reads the size anew each time, since updating a rect may register more and
    // move the vector's storage.
    for (std::size_t i = 0; i < followed.size(); ++i) {
        UIRect* rect = followed[i].Get();
        if (!rect || !rect->ActiveAndEnabled()) continue;
        // A rect that follows every frame may already have been placed in this one, as the target
        // of another. The other modes wait for a stamp of 0.
        const bool due =
            rect->anchorUpdate == AnchorUpdate::EveryFrame ? rect->anchoredFrame != frame : rect->anchoredFrame == 0;
        if (due) rect->UpdateAnchors();
    }
    // A disabled rect comes back through OnEnable, and one that gets anchors again through
    // ResetAnchors.
    std::erase_if(followed, [](const Ref<UIRect>& rect) {
        if (rect && rect->ActiveAndEnabled() && rect->Anchored()) return false;
        if (rect) rect->followed = false;
        return true;
    });
}

void UIScreen::Add(UIPanel& panel)
{
    panels.push_back(&panel);
    ordered = false;
}
void UIScreen::Remove(UIPanel& panel) { std::erase(panels, &panel); }

const std::vector<UIPanel*>& UIScreen::Panels()
{
    const auto place = [](const UIPanel* panel) { return std::pair(panel->object.layer, panel->Depth()); };
    // The sort check notices changed layers and depths by itself. A changed order in the tree
    // among equals shows in the flag alone.
    if (!ordered || !std::ranges::is_sorted(panels, {}, place)) {
        ordered = true;
        std::ranges::sort(panels, [](const UIPanel* a, const UIPanel* b) { return Covers(*b, *a); });
    }
    return panels;
}

std::span<const Layer> UIScreen::Layers()
{
    // The span returned by the last call looks into this vector, so it holds only until the next
    // call.
    layers.clear();
    layerPanels.clear();
    for (UIPanel* panel : Panels()) {
        const float alpha = panel->FinalAlpha();
        if (alpha < leastAlpha) continue;
        const Mat4& world = panel->transform.ToWorld();
        const float scale = glm::length(Vec2(world[1]));
        // Asks for the picture at the number of pixels per panel unit: scale 1 at 0.5 units per
        // pixel gives 2.
        const DrawList* list = panel->Picture(scale / UnitsPerPixel());
        if (!list) continue;
        Layer& layer = layers.emplace_back();
        layer.list = list;
        layer.alpha = alpha;
        layer.order = {panel->object.layer, panel->Depth()};
        layer.placement = {Vec2(world[3]), Vec2(world[0]), Vec2(world[1])};
        // All panels around this one clip it, too.
        for (const UIPanel* at = panel; at; at = at->Outer()) {
            if (at->Clipping() != Clipping::None) {
                const Rect region = at->FinalRegion();
                const Vec3 low = at->transform.WorldPoint({region.left, region.bottom, 0}),
                           high = at->transform.WorldPoint({region.right, region.top, 0});
                // A mirrored panel swaps its corners, so they are sorted again.
                const Rect seen{
                    std::min(low.x, high.x), std::min(low.y, high.y), std::max(low.x, high.x), std::max(low.y, high.y)};
                // The innermost clipping panel sets the softness; those around it just narrow the
                // region. From 0 to 100 within 50 to 200 leaves 50 to 100.
                if (layer.clip)
                    layer.clip->region = layer.clip->region.Overlap(seen);
                else
                    layer.clip = Clip{seen, at->Clipping() == Clipping::Soft ? at->Softness() * scale : Vec2(0)};
            }
        }
        // The panel is noted only for a layer that stays, which keeps both lists at the same
        // index.
        if (layer.clip && layer.clip->region.Empty())
            layers.pop_back();
        else
            layerPanels.push_back(&panel->transform);
    }
    return layers;
}

std::size_t UIScreen::LayersUpTo(std::pair<int, int> order, const Transform* window) const
{
    // If the last three layers have exactly this order and the middle one is in `window`, the loop
    // steps back over the third and leaves it out. Without a match, all three count.
    const auto all = std::size_t(std::ranges::upper_bound(layers, order, {}, &Layer::order) - layers.begin());
    for (std::size_t count = all; window && count > 0 && layers[count - 1].order == order; --count)
        if (layerPanels[count - 1]->IsBelow(*window)) return count;
    return all;
}

SceneObject* UIScreen::Hit(Vec2 pixels)
{
    const Vec3 point(ToUnits(pixels), 0);
    struct Candidate {
        SceneObject* object = nullptr;
        const UIPanel* panel = nullptr;
        int depth = 0; // depth of the widget that was hit
    } best;
    const auto covers = [](const Candidate& a, const Candidate& b) {
        // The panel decides first: a widget of depth 100 loses to one of depth 0 in a panel that
        // covers its own.
        if (a.panel != b.panel) return Covers(*a.panel, *b.panel);
        return a.depth != b.depth ? a.depth > b.depth : LaterInTree(a.object->transform, b.object->transform);
    };
    for (const BoxCollider* area : touchAreas) {
        // Checks in two dimensions first, which rules out most areas.
        const Mat4& place = area->transform.ToWorld();
        const Vec2 right(place[0]), up(place[1]), way = Vec2(point) - Vec2(place[3]);
        // The determinant of the area's two axes, used to solve for the point in the area's own
        // coordinates. With both axes scaled by 2 it is 4, and an offset of (6, 2) becomes (12, 4)
        // / 4 = (3, 1).
        const float extent = right.x * up.y - right.y * up.x;
        const Vec2 inside =
            Vec2(way.x * up.y - way.y * up.x, way.y * right.x - way.x * right.y) / extent - Vec2(Vec3(area->center));
        const Vec2 half = Vec2(Vec3(area->size)) * 0.5f;
        // Written as a negated test so that NaN, which an area scaled to zero can yield, counts as
        // a miss.
        if (!(std::abs(inside.x) <= half.x && std::abs(inside.y) <= half.y)) continue;
        SceneObject& object = area->object;
        const UIPanel* panel = object.Above<UIPanel>();
        const UIRect* rect = object.Above<UIRect>();
        // A panel is itself a rect, so once one is found `rect` can't be null. Hidden rects have a
        // final alpha of 0 and drop out here.
        if (!panel || !panel->ActiveAndEnabled() || rect->FinalAlpha() < leastAlpha || !panel->Shows(point)) continue;
        int depth = 0;
        if (const auto* widget = object.Get<UIWidget>()) {
            depth = widget->Depth();
        } else if (const auto* below = object.FirstBelow<UIWidget>()) {
            depth = below->Depth();
        }
        // The areas come in no useful order, so each hit is compared with the best so far.
        if (const Candidate found{&object, panel, depth}; !best.object || covers(found, best)) best = found;
    }
    return best.object;
}

} // namespace engine
