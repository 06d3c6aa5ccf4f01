#pragma once
#include "core/common.h"

#include <optional>

namespace engine {
class SceneObject;
}

namespace yondel {

/// A common interface for the two kinds of effects: particle systems with animation clips, and instances of the effect
/// runtime.
class EffectSystem {
public:
    virtual ~EffectSystem() = default;
    /// Makes the system that the object's skTime component names, and adds that component if it is missing. Null for an
    /// unknown system.
    static std::unique_ptr<EffectSystem> Of(SceneObject& object);

    virtual void RecycleInitialize(bool loop, float playSpeed) = 0;
    virtual void Pause(bool pause) = 0;
    virtual void OnDormancy() = 0;
    /// Ends a loop: the effect plays its finish.
    virtual void OnFinish() = 0;
    virtual void SetLoop(bool loop) = 0;
    virtual bool IsLoop() const = 0;
    virtual bool IsPlaying() const = 0;
    /// `param` is one of GlimraInstance's disable flags.
    virtual bool IsEnabled(int param) const = 0;
    virtual void SetEnable(bool enable, int param) = 0;
    virtual void SetPlaySpeed(float playSpeed) = 0;
    /// Stops the animation clips at this time.
    virtual void UpdateTime(float) {}
    virtual void KickTrigger(int) {}
    virtual bool HasFinishTrigger() const { return false; }
    virtual void SetFinishKickTrigger(std::optional<int>) {}
    bool IsFinishAction() const { return IsLoop() && HasFinishTrigger(); }
};

} // namespace yondel
