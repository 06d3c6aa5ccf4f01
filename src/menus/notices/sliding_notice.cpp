/*
 * Plays one sliding notice at a time and calls its finish function when it ends. Play first stops
 * a notice that still runs, then keeps the new finish function and starts the routine. The end of
 * the routine, Stop and another Play all lead to End.
 */
#include "menus/notices/sliding_notice.h"

#include "core/ui_utility.h"
#include "engine/ui/tween.h"

namespace yondel {
namespace {

constexpr float slideSeconds = 0.3f, slideWay = 120;

Routine SlideTo(Ref<SceneObject> notice, float x, float alpha)
{
    TweenPosition::Begin(*notice, slideSeconds, {x, 0, 0}).easing = Easing::EaseOut;
    TweenAlpha::Begin(*notice, slideSeconds, alpha);
    co_await Seconds(slideSeconds);
}

} // namespace

Routine SlideInAndOut(Ref<SceneObject> notice, float seconds)
{
    notice->SetActive(true);
    notice->transform.SetLocalPosition({slideWay, 0, 0});
    notice->Need<TweenAlpha>().SetValue(0);
    co_await SlideTo(notice, 0, 1);
    co_await Seconds(seconds);
    co_await SlideTo(notice, -slideWay, 0);
    notice->SetActive(false);
}

void SlidingNotice::Play(UINotificationManager::Finish finish)
{
    Stop();
    if (!object.Active() || !notice) return SafeInvoke(finish);
    finishNotice = std::move(finish);
    sliding = StartRoutine(Slide());
    OnPlayAnimation();
}

void SlidingNotice::Stop()
{
    sliding.Stop();
    UIUtility::SetActive(notice, false);
    End();
}

void SlidingNotice::End()
{
    // Emptied before the call, so a second End, even one reached from within finish, does nothing.
    const auto finish = std::exchange(finishNotice, {});
    if (!finish) return;
    finish();
    OnFinishAnimation();
}

Routine SlidingNotice::Slide()
{
    co_await SlideInAndOut(notice, holdSeconds);
    // Stop would stop the very routine that runs this line.
    End();
}

} // namespace yondel
