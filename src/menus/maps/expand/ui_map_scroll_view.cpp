/*
 * Lets a map be dragged freely and, when a drag ends, pulls it back by an offset worked out from
 * its bounds and the panel.
 */
#include "menus/maps/expand/ui_map_scroll_view.h"

#include "ui/widgets.h"

namespace yondel {

void UIMapScrollView::OnCreate()
{
    UIScrollView::OnCreate();
    movement = Movement::Unrestricted;
    dragsWhenFits = true;
    restrictsWithinPanel = hasMomentum = false;
    scrollWheelFactor = 0; // the wheel zooms instead of scrolling
    horizontalScrollBar = verticalScrollBar = nullptr;
    onDragFinished.Add<&UIMapScrollView::ExpandRestrictWithinBounds>(*this);
}

void UIMapScrollView::ExpandRestrictWithinBounds()
{
    InvalidateBounds();
    const Rect content = Bounds();
    if (content.Empty()) return;
    MoveRelative(CalculateConstrainOffset(content.At(Vec2(0)), content.At(Vec2(1))));
}

Vec2 UIMapScrollView::CalculateConstrainOffset(Vec2 min, Vec2 max) const
{
    const Rect view = Panel().FinalRegion();
    const Vec2 low = view.At(Vec2(0.25f)), high = view.At(Vec2(0.75f));
    // Content wider than half the view may overhang by the excess. With a view of 0 to 100 and
    // content from 40 to 240, slack is 150 and the result -15, so the left edge returns to 25.
    const Vec2 slack = glm::max((max - min) - (high - low), Vec2(0));
    return glm::max(low - slack - min, Vec2(0)) - glm::max(max - high - slack, Vec2(0));
}

void UIMapScrollView::CenterOn(Vec2 point)
{
    StopMoving();
    MoveRelative(Panel().FinalRegion().Center() - point);
}

} // namespace yondel
