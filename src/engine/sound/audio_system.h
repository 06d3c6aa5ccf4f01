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
    AudioOutput& Output();
    /// None before a listener has been enabled.
    AudioListener* Listener() const { return listener.Get(); }

private:
    friend class AudioListener;
    friend class AudioSource;
    void EndFrame();

    Scene& scene;
    std::optional<AudioOutput> output;
    Ref<AudioListener> listener;
    std::vector<AudioSource*> busy; // sources that play or are paused
};

} // namespace engine
