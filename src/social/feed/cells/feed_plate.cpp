/*
 * Narrows a plate toward its fixed left edge and moves its right end along, while the parts that a
 * narrower state has no room for are switched off at once.
 */
#include "social/feed/cells/feed_plate.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

void FeedPlate::OnCreate()
{
    if (backgroundSprite) backgroundSprite->SetPivot(Pivot::Left);
    // Folds are measured from this open place, so they don't add up: with the default widths,
    // closing shifts the end by 75 - 425 = -350.
    if (rightEnd) openRightEnd = rightEnd->transform.LocalPosition();
}

void FeedPlate::Fold(eFeedOpenState state, bool isAnimated)
{
    using enum eFeedOpenState;
    const float width = state == Open ? openWidth : state == Middle ? middleWidth : closeWidth;
    const float seconds = isAnimated && object.Active() ? foldSeconds : 0;
    UIUtility::SetActiveObjects(HideOnMiddleList, state == Open);
    UIUtility::SetActiveObjects(HideOnClosedList, state != Close);
    if (backgroundSprite) TweenWidth::Begin(backgroundSprite->object, seconds, width);
    // A hidden end doesn't move by itself.
    if (rightEnd)
        TweenPosition::Begin(*rightEnd, rightEnd->Active() ? seconds : 0, openRightEnd + Vec3(width - openWidth, 0, 0));
}

} // namespace yondel
