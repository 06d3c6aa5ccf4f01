#pragma once
#include "engine/scene.h"
#include "engine/sound/audio_output.h"

#include <optional>

namespace engine {

class AudioListener;
class AudioSource;

/// Plays the sources of a scene, into memory unless told to use the speakers.
class AudioSystem : public SceneService, public Tracked {
public:
    explicit AudioSystem(Scene& scene);
    ~AudioSystem() override;

    void UseSpeakers();
    /// All that plays goes on with a new output.
    void ChangeOutput(AudioOutput::Target target);
    AudioOutput& Output();
    /// None before a listener has been enabled.
    AudioListener* Listener() const { return listener.Get(); }

private:
    friend class AudioListener;
    friend class AudioSource;
    void EndFrame();
    void FindLostSpeakers();

    Scene& scene;
    std::optional<AudioOutput> output;
    Ref<AudioListener> listener;
    std::vector<AudioSource*> busy; // sources that play or are paused
    bool followsSpeakers = false, hasSpeakers = false;
    float untilNextSearch = 0, searchPause = 0; // seconds
};

} // namespace engine
