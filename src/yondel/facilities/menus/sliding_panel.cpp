/*
 * Moves a panel between its place in the layout and a point outside: SlideIn and SlideOut only
 * choose the goal, Update moves `shown` towards it, and Show turns that into a position.
 */
#include "yondel/facilities/menus/sliding_panel.h"

#include "engine/ui/touch.h"

namespace yondel {

void SlidingPanel::SlideIn(const Ref<SceneObject>& object)
{
    if (!object) return;
    // Only the first panel's position is read, since later calls may find it halfway through a
    // slide.
    if (!std::exchange(panel, object)) home = panel->transform.LocalPosition();
    isOutside = false;
    Show(shown);
}

void SlidingPanel::SlideOut()
{
    if (!std::exchange(isOutside, true) && panel) TouchInput::Get().IgnoreQuickTaps(*panel);
}

void SlidingPanel::SnapOut()
{
    isOutside = true;
    Show(0);
}

void SlidingPanel::Update(float seconds)
{
    constexpr float slideTime = 0.2f;
    const float goal = isOutside ? 0 : 1;
    if (shown != goal || (isOutside && panel && panel->ActiveSelf()))
        Show(MoveTowards(shown, goal, seconds / slideTime));
}

void SlidingPanel::Show(float newShown)
{
    shown = newShown;
    if (!panel) return;
    // The square slows the panel as it arrives: with an offset of -420 and `shown` at 0.5, -105
    // remains.
    panel->transform.SetLocalPosition(home + outside * (1 - shown) * (1 - shown));
    panel->SetActive(!isOutside || shown > 0);
}

} // namespace yondel
