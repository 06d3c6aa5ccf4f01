#pragma once
#include "core/yondel_behaviour.h"

#include "engine/animation/animation_player.h"
#include "engine/event.h"

namespace yondel {

/// Plays the numbered clips of one animation player and reports the end of each.
class UIProductionAnimController : public YondelBehaviour {
public:
    Event<UIProductionAnimController&> OnAnimFinish; // handlers are called once, then removed
    void Play(int index);
    /// Jumps to the end of the clip.
    void Stop();
    bool IsPlay() const { return isPlay; }
    void OnLateUpdate() override { UpdateProduction(); }

protected:
    virtual void UpdateProduction();

private:
    Field<Ref<AnimationPlayer>> anim{"anim"};
    Field<std::string> baseClipNamePath{"baseClipNamePath"}; // {0} is the clip's number
    std::string playing;
    bool isPlay = false;
};

/// Base of animated sequences that consist of several clips. The player can skip them with a tap.
class UIProductionController : public YondelBehaviour {
public:
    bool IsPlay() const { return isPlay; }
    virtual bool IsPlayingAnimation() const = 0;
    virtual void PlayAnim(int index) = 0;
    virtual void Hide(bool hide) { object.SetActive(!hide); }
    void OnTouch() { isTouch = true; }
    void DeleteProduction() { DeleteThisObject(); }

protected:
    void PlayProductionCommon();
    /// Waits until the clips have ended or the player taps.
    Routine WaitAnimation();
    Routine WaitAnimationOnly();
    Routine WaitTouch();
    bool isPlay = false, isTouch = false;

private:
    Handler<&UIProductionController::OnTouch> touch{"OnTouch"};
};

/// Plays its clips once, one after the other. A tap skips all the rest.
class UICommonProductionController : public UIProductionController {
public:
    Event<UICommonProductionController&> OnFinish; // handlers are called once, then removed
    void PlayProduction();
    void NotifyProductionSkip() { isTouch = true; }
    bool IsPlayingAnimation() const override;
    void PlayAnim(int index) override;

private:
    Routine Play();
    Field<Ref<UIProductionAnimController>> objAnimation{"objAnimation"}, cameraAnimation{"cameraAnimation"},
        effectAnimation{"effectAnimation"};
    Field<std::vector<int>> playIndexs{"playIndexs"};
    Field<int> finishLoopIndex{"finishLoopIndex"}; // the clip that plays after the others; 0: none
};

/// Plays its clips again and again.
class UILoopProductionController : public UIProductionController {
public:
    void PlayProduction();
    bool IsPlayingAnimation() const override;
    void PlayAnim(int index) override;
    void OnEnable() override;
    void OnDisable() override { isPlay = false; }

private:
    Routine Play();
    Field<std::vector<Ref<UIProductionAnimController>>> animationList{"animationList"};
    Field<std::vector<int>> playIndexs{"playIndexs"};
    Field<bool> autoPlay{"autoPlay"};
    Running playing;
};

/// Shakes its object, less and less.
class UIObjectShakeController : public Component {
public:
    /// During a shake, changes its strength and adds `duration` to the remaining time.
    void Shake(float duration, float magnitude);
    void DebugExcute() { Shake(0.25f, 0.1f); }
    float CurrentShakeTimeLeft() const { return timeLeft; }
    void OnDisable() override;

private:
    Routine Shaking();
    Vec3 place{0};
    float timeLeft = 0, strength = 0;
    Running shaking;
};

} // namespace yondel
