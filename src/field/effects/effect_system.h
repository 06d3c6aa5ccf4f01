#pragma once
#include "core/common.h"

#include <optional>

namespace engine {
class SceneObject;
}

namespace yondel {

/// What an effect is made of, behind one interface: the engine's particle systems with clips, or an instance of the
/// effects runtime.
class EffectSystem {
public:
    virtual ~EffectSystem() = default;
    /// By the object's skTime, which is added when it has none. None when that names no system.
    static std::unique_ptr<EffectSystem> Of(SceneObject& object);

    virtual void RecycleInitialize(bool loop, float playSpeed) = 0;
    virtual void Pause(bool pause) = 0;
    virtual void OnDormancy() = 0;
    /// Lets it die down.
    virtual void OnFinish() = 0;
    virtual void SetLoop(bool loop) = 0;
    virtual bool IsLoop() const = 0;
    virtual bool IsPlaying() const = 0;
    /// `param` is one of GlimraInstance's reasons for hiding.
    virtual bool IsEnabled(int param) const = 0;
    virtual void SetEnable(bool enable, int param) = 0;
    virtual void SetPlaySpeed(float playSpeed) = 0;
    /// Holds its clips still at this time.
    virtual void UpdateTime(float) {}
    virtual void KickTrigger(int) {}
    virtual bool HasFinishTrigger() const { return false; }
    virtual void SetFinishKickTrigger(std::optional<int>) {}
    bool IsFinishAction() const { return IsLoop() && HasFinishTrigger(); }
};

} // namespace yondel
