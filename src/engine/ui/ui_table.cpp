/*
 * Places the children of an object in a table with fitted columns and rows, or in a grid of equal
 * cells. Reposition collects the children, filtered and perhaps sorted, hands them to the Place of
 * the subclass and then reports through onReposition. It runs at the start, when called, and at
 * the update after a request. Both Place methods count from the top left, shift the whole to suit
 * the pivot and leave z alone.
 */
#include "engine/ui/ui_table.h"

#include "engine/enum_names.h"
#include "engine/scene_object.h"

#include <algorithm>

namespace engine {

using Arrangement = UIGrid::Arrangement;
constexpr EnumName<Arrangement> arrangementNames[] = {
    {Arrangement::Horizontal, "Horizontal"}, {Arrangement::Vertical, "Vertical"}};
bool ReadName(std::string_view name, Arrangement& arrangement) { return FindName(arrangementNames, name, arrangement); }

std::vector<Transform*> UILayout::GetChildList() const
{
    std::vector<Transform*> children = transform.Children();
    std::erase_if(children, [&](const Transform* child) { return hideInactive && !child->object.ActiveSelf(); });
    // Stable, so children with equal names keep their order.
    if (sortsByName)
        std::ranges::stable_sort(
            children, {}, [](const Transform* child) -> const std::string& { return child->object.name; });
    return children;
}

void UILayout::Reposition()
{
    // Cleared first, so a request made while placing or by a handler holds for the next update.
    requested = false;
    Place(GetChildList());
    onReposition();
}

void UILayout::OnUpdate()
{
    if (requested) Reposition();
}

void UITable::Place(const std::vector<Transform*>& children)
{
    const std::size_t perRow =
        columns > 0 ? static_cast<std::size_t>(columns) : std::max<std::size_t>(children.size(), 1);
    // Rounds up: 7 children in rows of 3 need 3 rows.
    const std::size_t rows = (children.size() + perRow - 1) / perRow;
    std::vector<Rect> bounds; // each child's bounds, relative to its own origin
    std::vector<float> widths(perRow), heights(rows);
    for (std::size_t i = 0; i < children.size(); ++i) {
        const Vec3 scale = children[i]->LocalScale();
        const Rect own = WidgetBounds(children[i]->object, *children[i], measuresDescendants);
        const Rect& scaled =
            bounds.emplace_back(own.left * scale.x, own.bottom * scale.y, own.right * scale.x, own.top * scale.y);
        widths[i % perRow] = std::max(widths[i % perRow], scaled.Width());
        heights[i / perRow] = std::max(heights[i / perRow], scaled.Height());
    }
    const Vec2 space = padding;
    float x = 0, y = 0, widest = 0;
    std::vector<Vec2> places(children.size());
    for (std::size_t i = 0; i < children.size(); ++i) {
        // Subtracting the child's own left and top edges puts its corner at the padded corner of
        // the cell, wherever its origin lies: with a left edge at -50 and a padding of 10, the
        // first child goes to x = 60.
        places[i] = {x + space.x - bounds[i].left, y - space.y - bounds[i].top};
        x += widths[i % perRow] + 2 * space.x;
        widest = std::max(widest, x);
        if ((i + 1) % perRow == 0 || i + 1 == children.size()) {
            x = 0;
            y -= heights[i / perRow] + 2 * space.y;
        }
    }
    // By now y is minus the table's height. For a table of 300 by 200, shares of 0.5 give a shift
    // of (-150, 100).
    const Vec2 share = ShareOf(pivot), shift(-share.x * widest, (1 - share.y) * -y);
    for (std::size_t i = 0; i < children.size(); ++i)
        children[i]->SetLocalPosition({places[i] + shift, children[i]->LocalPosition().z});
}

void UIGrid::Place(const std::vector<Transform*>& children)
{
    const int count = static_cast<int>(children.size()),
              perLine = maxPerLine > 0 ? static_cast<int>(maxPerLine) : std::max(count, 1);
    const bool horizontal = arrangement == Arrangement::Horizontal;
    const Vec2 share = ShareOf(pivot);
    const int along = std::min(count, perLine) - 1, across = (count + perLine - 1) / perLine - 1;
    const Vec2 last = horizontal ? Vec2(along, across) : Vec2(across, along); // column and row of the farthest cell
    // Measured between cell centres, so 3 columns of 200 at a share of 0.5 move left by 200, not
    // 300.
    const Vec2 shift(-share.x * last.x * cellWidth, (1 - share.y) * last.y * cellHeight);
    for (int i = 0; i < count; ++i) {
        const Vec2 cell = horizontal ? Vec2(i % perLine, i / perLine) : Vec2(i / perLine, i % perLine);
        Transform& child = *children[static_cast<std::size_t>(i)];
        child.SetLocalPosition({Vec2(cell.x * cellWidth, -cell.y * cellHeight) + shift, child.LocalPosition().z});
    }
}

} // namespace engine
