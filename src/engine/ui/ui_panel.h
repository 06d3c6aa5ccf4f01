#pragma once
#include "engine/graphics/draw_list.h"
#include "engine/ui/ui_rect.h"

#include <optional>

namespace engine {

class UIWidget;

enum class Clipping { None, Hard, Soft };
bool ReadName(std::string_view name, Clipping& clipping);

/// Shows the widgets below it, up to the next panel, as one layer. Switched off, it shows nothing.
class UIPanel : public UIRect {
public:
    /// Within a layer, panels of higher depth cover those of lower depth.
    int Depth() const { return depth; }
    void SetDepth(int newDepth) { depth = newDepth; }
    float Alpha() const override { return alpha; }
    void SetAlpha(float newAlpha) override { alpha = newAlpha; }

    engine::Clipping Clipping() const { return clipping; }
    void SetClipping(engine::Clipping newClipping) { clipping = newClipping; }
    /// Centre and size of the region that is seen, without the offset.
    Vec4 BaseRegion() const { return region; }
    void SetBaseRegion(Vec4 newRegion);
    /// To scroll, the panel's object moves one way and this offset the other.
    Vec2 ClipOffset() const { return clipOffset; }
    void SetClipOffset(Vec2 offset);
    Vec2 Softness() const { return softness; }
    /// What is seen, in the object's own coordinates: the region with its offset, or the screen when nothing is
    /// clipped.
    Rect FinalRegion() const;
    Vec2 ViewSize() const { return FinalRegion().Size(); }
    Rect LocalRect() const override { return FinalRegion(); }
    /// How far a rectangle in the panel's coordinates must move to lie inside the visible region, or to fill it when
    /// the rectangle is larger.
    Vec2 WayInside(const Rect& rect) const;
    /// Whether nothing clips this point of the world away, here or in the panels above.
    bool Shows(Vec3 world) const;

    /// The next panel above this one.
    UIPanel* Outer() const;
    /// The widgets that the panel shows, in the order of the tree.
    const std::vector<UIWidget*>& Widgets();

    void MarkChanged() override { changed = true; }
    void MarkMembersChanged() { changed = membersChanged = true; }
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnTreeChange() override;

protected:
    void SetRect(const Rect& rect) override;

private:
    friend class UIScreen;
    /// None when there is nothing to show.
    const DrawList* Picture(float pixelsPerUnit);

    Field<int> depth{"depth"};
    Field<float> alpha{"alpha", 1};
    Field<engine::Clipping> clipping{"clipping", engine::Clipping::None};
    Field<Vec4> region{"region", Vec4(0, 0, 300, 200)};
    Field<Vec2> clipOffset{"clipOffset", Vec2(0)};
    Field<Vec2> softness{"softness", Vec2(4)};
    std::vector<UIWidget*> widgets;
    std::optional<DrawList> list;
    bool changed = true, membersChanged = true;
};

} // namespace engine
