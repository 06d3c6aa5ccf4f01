#pragma once
#include "engine/scene_object.h"
#include "engine/event.h"

namespace engine {

/// One running visual effect. Callers free it when it no longer plays.
class EffectInstance final : public Component {
public:
    Field<std::string> effect{"effect"}; // path of its data
    Field<bool> loop{"loop"};
    Field<float> speed{"speed", 1};
    void Play();
    void Stop();
    /// Starts a numbered phase of the effect.
    void Kick(int trigger);
    bool Playing() const;

    /// Sounds and camera shakes of effects, at their time.
    struct Happening {
        Ref<EffectInstance> effect;
        std::string kind;
        int value = 0;
    };
    static Event<const Happening&> happened;
};

} // namespace engine
