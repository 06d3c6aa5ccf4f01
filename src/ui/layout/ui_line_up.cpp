/*
 * Computes the positions of items in rows or columns from their stored sizes, not from what they
 * draw. A layout filters and sorts the items, walks through them line by line, shifts the result
 * if it is to be centred, and then reports the total size. An item linked to an inner line-up
 * receives that report as its own size, which is how nested line-ups work. Layouts run on start,
 * on a direct call, or in the next update after a request.
 */
#include "ui/layout/ui_line_up.h"

#include "core/common.h"
#include "engine/enum_names.h"

#include <algorithm>

namespace yondel {

using Arrangement = UILineUp::Arrangement;
constexpr EnumName<Arrangement> arrangementNames[] = {{Arrangement::Right_Down, "Right_Down"},
    {Arrangement::Right_Up, "Right_Up"}, {Arrangement::Left_Down, "Left_Down"}, {Arrangement::Left_Up, "Left_Up"},
    {Arrangement::Down_Right, "Down_Right"}, {Arrangement::Down_Left, "Down_Left"}, {Arrangement::Up_Right, "Up_Right"},
    {Arrangement::Up_Left, "Up_Left"}};
bool ReadName(std::string_view name, Arrangement& arrangement) { return FindName(arrangementNames, name, arrangement); }

void UILineUpItem::SetUp(int w, int h, int list_index, int target_index)
{
    width = w;
    height = h;
    listIndex = list_index;
    targetIndex = target_index;
}
// Changes only z: depth 3 gives z = -3. `Place` keeps z, so a depth set here survives later
// layouts.
void UILineUpItem::SetDepth(int depth)
{
    const Vec3 at = transform.LocalPosition();
    transform.SetLocalPosition({at.x, at.y, static_cast<float>(-depth)});
}
void UILineUpItem::OnCreate()
{
    if (linkLineUp) linkLineUp->notify.Add<&UILineUpItem::UILineUp_NotifySizeChange>(*this);
}
// Only stores the size. The line-up that holds this item uses it from its own next layout on.
void UILineUpItem::_UILineUp_NotifySizeChange(int newWidth, int newHeight)
{
    width = newWidth;
    height = newHeight;
}

// Several requests before the next update lead to one layout, and the last callback replaces the
// earlier ones, even if it is empty.
void UILineUp::RequestReposition(std::function<void(UILineUp&)> onRepositionEnd)
{
    repositionNow = true;
    OnRepositionEnd = std::move(onRepositionEnd);
}

void UILineUp::OnUpdate()
{
    // The flag is cleared before the layout, so a request made by a callback during the layout is
    // kept for the next update.
    if (std::exchange(repositionNow, false)) Reposition();
}

// Uses the totals of the last layout, so lay the items out first. At scale 1, a width of 200 and a
// centre of x = 50 give x = -50.
void UILineUp::Centering(Vec3 center)
{
    const Vec3 scale = transform.LocalScale();
    transform.SetLocalPosition(
        {center.x - scale.x * 0.5f * totalWidth, center.y - scale.y * 0.5f * totalHeight, center.z});
}

void UILineUp::Place(bool reverse)
{
    std::vector<UILineUpItem*> items = GetFindLineUpItem();
    // Items with another target index, and hidden ones if `hideInactive` is set, keep their
    // positions and take up no room.
    std::erase_if(items, [&](const UILineUpItem* item) {
        return item->targetIndex != itemTargetIndex || (hideInactive && !item->object.Active());
    });
    const int count = static_cast<int>(items.size());
    int space = itemSpaceX;
    // The gap is added after each item, the last one too, so the missing width is divided by
    // `count`. Three items of 120 in a sprite of 300 get (300 - 360) / 3 = -20 and take up 100
    // each. A total other than 0 also means that `count` is not 0.
    if (maxPerLine == 0 && targetSprite && autoAdjustToFit) {
        int total = 0;
        for (const UILineUpItem* item : items) total += item->width;
        if (total != 0 && targetSprite->Width() < total + itemSpaceX * (count - 1))
            space = (targetSprite->Width() - total) / count;
    }
    // Items with equal `listIndex` stay in the order in which they were found; the reversal turns
    // them round too.
    std::ranges::stable_sort(items, {}, [](const UILineUpItem* item) { return int(item->listIndex); });
    if (reverse) std::ranges::reverse(items);

    // `along` is the position within a line, `across` that of the line. The signs tell in which direction each grows.
    const bool horizontal = arrangement <= Arrangement::Left_Up;
    // The signs rest on the order of the enumerators: the first four are horizontal. Left_Down is
    // 2, which gives -1 for both directions. A reordered enum would need new conditions here.
    const int number = static_cast<int>(static_cast<Arrangement>(arrangement));
    const int rightOrLeft = horizontal ? (number < 2 ? 1 : -1) : (number % 2 == 0 ? 1 : -1);
    const int upOrDown = horizontal ? (number % 2 == 0 ? -1 : 1) : (number < 6 ? -1 : 1);
    const int alongSign = horizontal ? rightOrLeft : upOrDown, acrossSign = horizontal ? upOrDown : rightOrLeft;
    const bool centered = horizontal ? centeringY : centeringX; // items stand in the middle of their line
    int along = 0, across = 0, longest = 0, thickest = 0, inLine = 0;
    for (int i = 0; i < count; ++i) {
        const UILineUpItem& item = *items[static_cast<std::size_t>(i)];
        const int width = item.width + space, height = item.height + itemSpaceY;
        const int length = horizontal ? width : height, thickness = horizontal ? height : width;
        thickest = std::max(thickest, thickness);
        // With items 100 long and no gap, growing to the right, the positions are 50 and 150, or 0
        // and 100 if `isBasePointCenter` is set.
        const int alongAt = along + (item.isBasePointCenter ? 0 : alongSign * (length >> 1));
        const int acrossAt = across + (centered ? acrossSign * (thickness >> 1) : 0);
        Transform& place = items[static_cast<std::size_t>(i)]->transform;
        place.SetLocalPosition(horizontal ? Vec3(alongAt, acrossAt, place.LocalPosition().z)
                                          : Vec3(acrossAt, alongAt, place.LocalPosition().z));
        along += alongSign * length;
        // With `maxPerLine` 0 no line is ever full, so the last item alone closes the line.
        const bool full = maxPerLine >= 1 && ++inLine >= maxPerLine;
        if (!full && i + 1 < count) continue;
        across += acrossSign * thickest;
        longest = std::max(longest, std::abs(along));
        along = thickest = inLine = 0;
    }
    totalWidth = static_cast<float>(horizontal ? longest : std::abs(across));
    totalHeight = static_cast<float>(horizontal ? std::abs(across) : longest);
    // For Right_Down with a total of 200 x 100 and both flags set, the offset is (100, -50), so
    // items move 100 to the left and 50 up.
    if (centeringX || centeringY) {
        const Vec3 offset(centeringX ? 0.5f * totalWidth * static_cast<float>(rightOrLeft) : 0,
            centeringY ? 0.5f * totalHeight * static_cast<float>(upOrDown) : 0, 0);
        for (UILineUpItem* item : items) item->transform.SetLocalPosition(item->transform.LocalPosition() - offset);
    }
    // The totals are already stored here, so listeners can read `Width()` and `Height()`. Without
    // items, both are 0 and the calls still happen.
    notify(static_cast<int>(totalWidth), static_cast<int>(totalHeight));
    SafeInvoke(OnRepositionEnd, *this);
}

} // namespace yondel
