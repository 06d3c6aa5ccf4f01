/*
 * Runs sequences of animation clips and shakes objects, with routines that are resumed frame by
 * frame. A sequence starts a clip number on its animators, then waits until none of them reports
 * that it is playing or until a tap sets `isTouch`. The animators find the end of a clip by
 * themselves in their late update. Finish events are emptied before they are called, so that
 * handlers can start the next sequence and register anew.
 */
#include "ui/motion/presentation.h"

#include "core/ui_utility.h"

#include "engine/scene.h"
#include "engine/text.h"

#include <algorithm>

namespace yondel {

void UIProductionAnimController::Play(int index)
{
    const std::string clip = Format(baseClipNamePath, index);
    // If the clip can't be played, the previous clip's name and `isPlay` stay as they were.
    if (!anim || !anim->Play(clip)) return;
    playing = clip;
    isPlay = true;
}

// Leaves `isPlay` set, so the next `UpdateProduction` sees the end and calls the finish handlers
// as usual.
void UIProductionAnimController::Stop()
{
    AnimationState* state = anim && !playing.empty() ? anim->State(playing) : nullptr;
    if (state) {
        state->time = state->Length();
        anim->Sample();
    }
}

void UIProductionAnimController::UpdateProduction()
{
    if (!isPlay) return;
    const AnimationState* state = anim ? anim->State(playing) : nullptr;
    // A missing animator, a missing state or a disabled state counts as the end too, so waiting
    // routines are not held up.
    if (state && state->enabled && state->time < state->Length()) return;
    isPlay = false;
    const Event<UIProductionAnimController&> finished = std::exchange(OnAnimFinish, {});
    finished(*this);
}

void UIProductionController::PlayProductionCommon()
{
    isPlay = isTouch = false;
    Hide(false);
}
Routine UIProductionController::WaitAnimation()
{
    while (IsPlayingAnimation() && !isTouch) co_await NextFrame();
}
Routine UIProductionController::WaitAnimationOnly()
{
    while (IsPlayingAnimation()) co_await NextFrame();
}
Routine UIProductionController::WaitTouch()
{
    while (!isTouch) co_await NextFrame();
}

void UICommonProductionController::PlayProduction()
{
    if (playIndexs.empty()) return;
    PlayProductionCommon();
    StartRoutine(Play());
}
void UICommonProductionController::PlayAnim(int index)
{
    for (const auto& animator : {objAnimation, cameraAnimation, effectAnimation})
        if (animator) animator->Play(index);
}
bool UICommonProductionController::IsPlayingAnimation() const
{
    return std::ranges::any_of(
        std::initializer_list<Ref<UIProductionAnimController>>{objAnimation, cameraAnimation, effectAnimation},
        [](const auto& animator) { return animator && animator->IsPlay(); });
}
Routine UICommonProductionController::Play()
{
    isPlay = true;
    // The routine walks a copy, as the field could change while it is suspended.
    const std::vector<int> indexes = playIndexs;
    for (const int index : indexes) {
        PlayAnim(index);
        // `isTouch` is not reset between clips. With clips 1, 2 and 3, a tap during 1 starts 2 and
        // 3 without waiting for either to end.
        co_await WaitAnimation();
    }
    if (finishLoopIndex != 0) PlayAnim(finishLoopIndex);
    isPlay = false;
    const Event<UICommonProductionController&> finished = std::exchange(OnFinish, {});
    finished(*this);
}

void UILoopProductionController::OnEnable()
{
    if (autoPlay) PlayProduction();
}
void UILoopProductionController::PlayProduction()
{
    if (playIndexs.empty()) return;
    PlayProductionCommon();
    // Ends the earlier loop first, otherwise two of them would start clips on the same animators.
    playing.Stop();
    playing = StartRoutine(Play());
}
void UILoopProductionController::PlayAnim(int index)
{
    for (const auto& animator : animationList)
        if (animator) animator->Play(index);
}
bool UILoopProductionController::IsPlayingAnimation() const
{
    return std::ranges::any_of(animationList, [](const auto& animator) { return animator && animator->IsPlay(); });
}
Routine UILoopProductionController::Play()
{
    isPlay = true;
    // Read only between passes through the list, so clearing `isPlay` does not cut a pass short by
    // itself.
    while (isPlay) {
        const std::vector<int> indexes = playIndexs;
        for (const int index : indexes) {
            PlayAnim(index);
            // Waits at least one frame per clip: if all clips were missing, this loop would never end.
            co_await NextFrame();
            co_await WaitAnimation();
            isTouch = false; // each tap skips only one clip
        }
    }
}

void UIObjectShakeController::Shake(float duration, float magnitude)
{
    strength = magnitude;
    // A running shake must not record `place` again, because the object is displaced at that
    // moment and would come to rest there.
    if (!shaking.Done()) {
        timeLeft += duration;
        return;
    }
    timeLeft = duration;
    place = transform.LocalPosition();
    shaking = StartRoutine(Shaking());
}
Routine UIObjectShakeController::Shaking()
{
    while (timeLeft > 0) {
        timeLeft = std::max(timeLeft - object.GetScene().time.delta, 0.0f);
        // The reach shrinks with the remaining time: strength 0.1 with 0.25 left allows at most
        // 0.025 on each axis, and the last step allows 0.
        const auto away = [&] { return UIUtility::Random(-1.0f, 1.0f) * strength * timeLeft; };
        transform.SetLocalPosition(place + Vec3(away(), away(), 0));
        co_await NextFrame();
    }
    transform.SetLocalPosition(place);
}
// A stopped routine never reaches its last line, so the resting place is restored here.
void UIObjectShakeController::OnDisable()
{
    if (shaking.Done()) return;
    shaking.Stop();
    timeLeft = 0;
    transform.SetLocalPosition(place);
}

} // namespace yondel
