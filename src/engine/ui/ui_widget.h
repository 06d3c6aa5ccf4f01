#pragma once
#include "engine/graphics/draw_list.h"
#include "engine/ui/ui_rect.h"

namespace engine {

/// The point of a widget that lies at its object.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
bool ReadName(std::string_view name, Pivot& pivot);
/// The pivot's position as a share of width and height, from the lower left.
Vec2 ShareOf(Pivot pivot);

/// Which side keeps its length when a widget keeps its proportions.
enum class AspectSource { None, Width, Height };

/// Something shown in a panel. Alone it is an empty area with a size: for layouts, touches and anchors.
class UIWidget : public UIRect {
public:
    int Width() const { return width; }
    int Height() const { return height; }
    virtual void SetSize(int newWidth, int newHeight);
    void SetWidth(int newWidth) { SetSize(newWidth, height); }
    void SetHeight(int newHeight) { SetSize(width, newHeight); }
    engine::Pivot Pivot() const { return pivot; }
    /// Keeps the widget where it is on the screen.
    void SetPivot(engine::Pivot newPivot);
    /// Within a panel, widgets of higher depth cover those of lower depth. At equal depth the later child is on top.
    int Depth() const { return depth; }
    void SetDepth(int newDepth) { Change(depth, newDepth); }
    const engine::Color& Color() const { return color; }
    void SetColor(const engine::Color& newColor) { Change(color, newColor); }
    float Alpha() const override { return color.a; }
    void SetAlpha(float alpha) override { SetColor(color.WithAlpha(alpha)); }
    /// The proportion is width divided by height. When the size changes, the side that `source` names determines the
    /// other.
    void SetAspect(float newAspect, AspectSource source);
    /// Takes the size that shows each pixel of its picture as one unit; does nothing for widgets without a picture.
    virtual void MakePixelPerfect() {}

    Rect LocalRect() const override;
    /// Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;
    /// Shows only this part of the area, given as left, bottom, right and top shares. The size stays.
    void SetDrawRegion(const Rect& shares) { Change(drawRegion, shares); }
    /// The collider of the same object has the widget's size, now and after each change of it.
    void SetFitsCollider(bool fits);
    void FitCollider();

    void MarkChanged() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnTreeChange() override;
    void OnAnimate() override;

protected:
    friend class UIPanel;
    /// Adds the widget's picture to the list. The brush's placement leads from the widget to the panel; `tint` has the
    /// opacity of all rects above.
    virtual void Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const;
    void SetRect(const Rect& rect) override;
    Rect DrawRect() const;

    Field<int> width{"width", 100}, height{"height", 100}, depth{"depth"};
    Field<engine::Color> color{"color"};
    Field<engine::Pivot> pivot{"pivot", engine::Pivot::Center};
    Field<float> aspect{"aspect", 1};
    Field<AspectSource> aspectSource{"aspectSource", AspectSource::None};
    Field<bool> fitsCollider{"fitsCollider"};

private:
    Ref<UIPanel> shownBy; // the panel whose list contains this widget
    Rect drawRegion{0, 0, 1, 1};
    std::uint32_t drawnMoves = 0;
    Placement drawnAt;
};

/// What the active widgets on an object and below it cover, as another object sees it; empty without any. What lies in
/// a clipping panel counts as far as it is seen.
Rect WidgetBounds(const SceneObject& root, const Transform& space, bool withDescendants = true);

} // namespace engine
