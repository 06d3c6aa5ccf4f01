#pragma once
#include "engine/effects/particles.h"

namespace engine {

/// Something that the game does at a moment of an effect, such as playing a sound.
struct EffectEvent : Record {
    Field<int> trigger{"trigger"}; // as of an emitter: 0 counts from the start, others from the kick of this trigger
    Field<float> time{"time"};
    Field<std::string> kind{"kind"};
    Field<int> IntParam1{"IntParam1"}, IntParam2{"IntParam2"};
    Field<float> FloatParam1{"FloatParam1"}, FloatParam2{"FloatParam2"};
};

/// The file of an effect: JSON with these members.
struct EffectFile : Asset, Record {
    Field<float> length{"length", 1};      // seconds of one round; its particles live on after it
    Field<float> radialBlur{"radialBlur"}; // of the camera's picture at the start of a round, fading to none at its end
    Field<std::vector<ParticleEmitter>> emitters{"emitters"};
    Field<std::vector<EffectEvent>> events{"events"};
};

} // namespace engine
