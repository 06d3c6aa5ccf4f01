#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_request.h"
#include "field/effects/effect_system.h"

#include "engine/event.h"

namespace yondel {

class EffectTargetController;
class EffectTransformController;
class skTime;

/// Controls one effect. A cached effect becomes dormant when it ends, and the next request for its id reuses it. Other
/// effects are destroyed.
class EffectController final : public YondelBehaviour {
public:
    int EffectId = 0;
    /// Whether the effect ends by itself after playing.
    bool isSelfDestruct = true;
    bool IsCashe = false;
    Ref<EffectTransformController> myTransformCtrl;
    Ref<EffectTargetController> myTargetCtrl;
    Ref<Transform> defaultParentTransform;
    /// Fired by OnDormancy: the effect has ended, or a looping one begins its finish. The subscriptions only last for
    /// one use of the effect.
    Event<EffectController&> OnFinished;

    /// Starts a new effect.
    void Initialize(const EffectRequest& request);
    /// Restarts a cached effect.
    void RecycleInitialize(const EffectRequest& request);
    /// Ends the effect, as most callers should do it. A looping effect may play its finish first.
    void OnDormancy();
    void RequestForceDormancy();
    void RequestDelete();
    /// Makes a copy of this effect under its default parent.
    EffectController& Clone() const;

    /// Whether the effect is to be destroyed, which happens at the end of the frame.
    bool IsDeleted() const { return state == State::Deleted; }
    bool IsDormancy() const { return state == State::Dormant; }
    /// True while an effect that was ended still plays its finish.
    bool IsDormancyRequest() const { return state == State::Finishing; }
    std::uint64_t DormancyStartTime() const { return dormancyStartTime; }
    /// Milliseconds for which a dormant effect is kept.
    std::uint64_t DormancyLimitTime() const { return dormancyLimitTime; }
    int RecycleCount() const { return recycleCount; }

    void SetLoop(bool loop);
    void SetPlaySpeed(float playSpeed);
    void SetTriggerNumber(int number) { triggerNumber = number; }
    bool IsSetTriggerNumber() const { return triggerNumber > 0; }
    /// Sets how many seconds from now the trigger fires. It never fires if the time is 0.1 or less.
    void SetSK_Time(float time);
    void KickTrigger(int trigger);
    /// Sets the trigger that ends a loop. Without one the effect stops at once.
    void SetFinishKickTrigger(std::optional<int> trigger);
    bool IsEffectEnabled(int param = 0) const { return effectSystem && effectSystem->IsEnabled(param); }
    void SetEffectEnable(bool enable, int param = 0);
    void Pause() { SetPaused(true); }
    void Restart() { SetPaused(false); }

    /// A looping effect counts as playing until its finish has played.
    bool IsPlaying() const { return effectSystem && state < State::Dormant && (loops || effectSystem->IsPlaying()); }
    bool IsPlay() const { return effectSystem && effectSystem->IsPlaying(); }
    bool IsFinish() const { return effectSystem && effectSystem->IsFinishAction(); }

    static std::unique_ptr<EffectSystem> InitEffectSystem(SceneObject& object) { return EffectSystem::Of(object); }
    /// Returns the first effect in the scene whose object has this name, including dormant ones.
    static EffectController* Find(std::string_view name);
    static EffectController* Find(const SceneObject& object) { return object.Get<EffectController>(); }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    enum class State { Playing, Finishing, Dormant, Deleted };
    void Dormancy();
    void SetPaused(bool pause);
    void UpdateTrigger();
    void RestoreLook();

    std::unique_ptr<EffectSystem> effectSystem;
    Ref<skTime> playSkTime;
    std::vector<int> layers; // the layers of its objects, which are restored before the effect is reused
    Vec3 scale{1};
    State state = State::Playing;
    float untilTrigger = 0;
    int triggerNumber = 0;
    int recycleCount = 0;
    std::uint64_t dormancyStartTime = 0, dormancyLimitTime = 0;
    bool isTriggerInvocation = false, loops = false, isPause = false;
};

} // namespace yondel
