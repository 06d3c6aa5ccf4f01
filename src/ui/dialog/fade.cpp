/*
 * Runs the screen fade as a small state machine: Start enters a moving state and plays the tween,
 * and OnTweenFinish settles it and raises the event. The manager creates its fade hidden, and
 * waits for it by polling once a frame.
 */
#include "ui/dialog/fade.h"

#include "core/ui_utility.h"

#include "engine/ui/plain_template.h"

namespace yondel {

bool UIFade::Start(FadeState done, FadeState during)
{
    if (state == done || state == during) return false;
    state = during;
    object.SetActive(true);
    if (tweenAlpha)
        tweenAlpha->Play(during == FadeState::DuringFadeOut);
    else
        OnTweenFinish();
    return true;
}

bool UIFade::FadeOut() { return Start(FadeState::FadeOut, FadeState::DuringFadeOut); }
bool UIFade::FadeIn() { return Start(FadeState::FadeIn, FadeState::DuringFadeIn); }

void UIFade::OnTweenFinish()
{
    if (state == FadeState::DuringFadeIn) {
        state = FadeState::FadeIn;
        OnFadeIn(*this);
        // A handler of OnFadeIn may have started a fade-out already, which hiding would switch
        // off.
        if (state == FadeState::FadeIn) Hide(true);
    } else if (state == FadeState::DuringFadeOut) {
        state = FadeState::FadeOut;
        OnFadeOut(*this);
    }
}

UIFade& FadeManager::Fade()
{
    if (!fade) {
        fade = UIUtility::InstantiateGetComponent(
            &object, fadePrefab ? Template<UIFade>(fadePrefab) : Template<UIFade>(PlainTemplate<UIFade>()));
        fade->Hide(true);
    }
    return *fade;
}

Routine FadeManager::FadeAndWait(bool out)
{
    if (!GetInstance()) co_return;
    co_await NextFrame();
    // A refused start still waits if that same fade is running; otherwise the screen is already as
    // wanted.
    if (!(out ? FadeOut() : FadeIn()) && !isFade()) co_return;
    do co_await NextFrame();
    while (isFade());
}

void FadeManager::OnDestroy()
{
    RemoveInstance(*this);
    if (fade) fade->DeleteThisObject();
}

} // namespace yondel
