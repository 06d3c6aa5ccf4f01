#pragma once
#include "engine/component.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_mixer.h"
#include "engine/sound/hearing.h"

namespace engine {

class AudioSystem;
class AudioVoice;

/// Plays one clip at its object's place. Deactivating the object stops it; a disabled source plays on in silence.
/// What is set takes effect at the end of the frame, when the frame's sound is mixed.
class AudioSource final : public Component {
public:
    Field<std::shared_ptr<AudioClip>> clip{"clip"};
    Field<float> volume{"volume", 1};
    Field<float> pitch{"pitch", 1};
    Field<bool> loop{"loop"};
    Field<bool> playOnAwake{"playOnAwake", true}; // each time the object is activated
    Field<int> priority{"priority", 128};         // 0 highest to 256 lowest
    Field<float> stereoPan{"stereoPan"};
    Field<float> spatialBlend{"spatialBlend"};
    Field<float> spread{"spread"};
    Field<float> dopplerLevel{"dopplerLevel", 1};
    Field<float> reverbZoneMix{"reverbZoneMix", 1}; // kept for scenes with reverb zones, of which there are none yet
    Field<Rolloff> rolloff{"rolloff"};
    Field<float> minDistance{"minDistance", 1};
    Field<float> maxDistance{"maxDistance", 500};
    float distanceScale = 1; // multiplies `maxDistance`, for large places
    Field<std::shared_ptr<AudioMixer>> mixer{"mixer"};
    Field<std::string> mixerGroup{"mixerGroup"}; // looked up when a sound begins

    AudioSource();
    ~AudioSource() override;

    /// Starts at the position that was set before, or resumes after a pause; a source that is playing starts anew. It
    /// counts as playing during the delay, too.
    void Play(float delaySeconds = 0);
    void Pause();
    void Resume();
    void Stop();
    bool Playing() const;

    float PlaybackSeconds() const;
    void SetPlaybackSeconds(float seconds);
    int PlaybackSample() const;
    void SetPlaybackSample(int sample);

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Stop(); }

private:
    friend class AudioSystem;
    enum class State { Stopped, Playing, Paused };
    void Advance(AudioSystem& system, float seconds);

    State state = State::Stopped;
    std::unique_ptr<AudioVoice> voice; // made at the end of the frame in which the play begins
    float delay = 0;
    int startSample = 0;
    int group = -1;
    Vec3 fromListener{0};
    bool placeKnown = false;
};

/// The ears of the player. Without a listener, sounds have neither direction nor distance.
class AudioListener final : public Component {
public:
    void OnEnable() override;
};

} // namespace engine
