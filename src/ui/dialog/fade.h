#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/ui/tween.h"

namespace yondel {

/// Fades the screen out and in. Starting one fade during the other reverses it.
class UIFade : public YondelBehaviour {
public:
    enum class FadeState { FadeIn, DuringFadeIn, FadeOut, DuringFadeOut };
    Event<UIFade&> OnFadeIn, OnFadeOut; // called when the fade has finished

    /// Returns false if the screen is covered already, or is being covered.
    bool FadeOut();
    bool FadeIn();
    FadeState State() const { return state; }
    bool IsPlayFade() const { return state == FadeState::DuringFadeIn || state == FadeState::DuringFadeOut; }
    bool IsFadeOut() const { return state == FadeState::FadeOut; }
    void Hide(bool hide) { object.SetActive(!hide); }
    void OnTweenFinish();

private:
    bool Start(FadeState done, FadeState during);
    Field<Ref<TweenAlpha>> tweenAlpha{"tweenAlpha"}; // covers the screen when played forward
    Handler<&UIFade::OnTweenFinish> tweenFinish{"OnTweenFinish"};
    FadeState state = FadeState::FadeIn;
};

/// The screen's fade. Without a manager in the scene, FadeOut and FadeIn return false and the routines end at once.
class FadeManager : public YondelBehaviour, public MonoInstance<FadeManager> {
public:
    static bool FadeOut() { return GetInstance() && GetInstance()->Fade().FadeOut(); }
    static bool FadeIn() { return GetInstance() && GetInstance()->Fade().FadeIn(); }
    static bool isFade() { return GetInstance() && GetInstance()->isPlayingFade(); }
    static Routine FadeOutAndWait() { return FadeAndWait(true); }
    static Routine FadeInAndWait() { return FadeAndWait(false); }

    /// Created on first use.
    UIFade& Fade();
    bool isPlayingFade() { return Fade().IsPlayFade(); }
    bool isPlayingFadeOut() { return Fade().IsFadeOut(); }
    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override;

private:
    static Routine FadeAndWait(bool out);
    Field<Template<UIFade>> fadePrefab{"fadePrefab"};
    Ref<UIFade> fade;
};

} // namespace yondel
