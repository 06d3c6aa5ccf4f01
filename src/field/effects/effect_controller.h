#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_request.h"
#include "field/effects/effect_system.h"

#include "engine/event.h"

namespace yondel {

class EffectTargetController;
class EffectTransformController;
class skTime;

/// The handle on one effect. A cached effect that ends goes to sleep under its default parent, until the next request
/// for its id wakes it; any other is destroyed.
class EffectController final : public YondelBehaviour {
public:
    int EffectId = 0;
    /// Whether it ends when it no longer plays.
    bool isSelfDestruct = true;
    bool IsCashe = false;
    Ref<EffectTransformController> myTransformCtrl;
    Ref<EffectTargetController> myTargetCtrl;
    Ref<Transform> defaultParentTransform;
    /// Told when it is ended, for this use of the effect only.
    Event<EffectController&> OnFinished;

    /// Sets a new effect going.
    void Initialize(const EffectRequest& request);
    /// Wakes it and plays it from the start.
    void RecycleInitialize(const EffectRequest& request);
    /// The usual way to end an effect. One that loops may play its finish first.
    void OnDormancy();
    void RequestForceDormancy();
    void RequestDelete();
    /// A further effect like this one, under its default parent.
    EffectController& Clone() const;

    /// Its object goes at the end of the frame.
    bool IsDeleted() const { return state == State::Deleted; }
    bool IsDormancy() const { return state == State::Dormant; }
    /// Ended, and still playing its finish.
    bool IsDormancyRequest() const { return state == State::Finishing; }
    std::uint64_t DormancyStartTime() const { return dormancyStartTime; }
    /// Milliseconds that it is kept asleep.
    std::uint64_t DormancyLimitTime() const { return dormancyLimitTime; }
    int RecycleCount() const { return recycleCount; }

    void SetLoop(bool loop);
    void SetPlaySpeed(float playSpeed);
    void SetTriggerNumber(int number) { triggerNumber = number; }
    bool IsSetTriggerNumber() const { return triggerNumber > 0; }
    /// Seconds from now until the trigger is kicked.
    void SetSK_Time(float time);
    void KickTrigger(int trigger);
    /// What ends a loop; with none it is cut off.
    void SetFinishKickTrigger(std::optional<int> trigger);
    bool IsEffectEnabled(int param = 0) const { return effectSystem && effectSystem->IsEnabled(param); }
    void SetEffectEnable(bool enable, int param = 0);
    void Pause() { SetPaused(true); }
    void Restart() { SetPaused(false); }

    /// One that loops plays until it is ended.
    bool IsPlaying() const { return effectSystem && state < State::Dormant && (loops || effectSystem->IsPlaying()); }
    bool IsPlay() const { return effectSystem && effectSystem->IsPlaying(); }
    bool IsFinish() const { return effectSystem && effectSystem->IsFinishAction(); }

    static std::unique_ptr<EffectSystem> InitEffectSystem(SceneObject& object) { return EffectSystem::Of(object); }
    /// The first of the scene with an object of this name, asleep or not.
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
    std::vector<int> layers; // as its template has them, like the scale
    Vec3 scale{1};
    State state = State::Playing;
    float untilTrigger = 0;
    int triggerNumber = 0;
    int recycleCount = 0;
    std::uint64_t dormancyStartTime = 0, dormancyLimitTime = 0;
    bool isTriggerInvocation = false, loops = false, isPause = false;
};

} // namespace yondel
