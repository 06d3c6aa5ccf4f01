#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/sound/audio_source.h"

namespace yondel {

/// One piece of music. A fade is a factor on its volume, so that muting and settings act during it as well.
class BGMController : public YondelBehaviour {
public:
    Field<Ref<AudioSource>> loopSource{"loopSource"};

    /// Takes the volume that the source was made with as the music's own, and holds on to its content.
    void Setup(int id, std::shared_ptr<const void> content);
    int BgmId() const { return bgmId; }
    void SetTableVolume(float volume);
    void SetMasterVolume(float volume);
    float Volume() const { return masterVolume * baseVolume * tableVolume; }

    /// These answer false when there was nothing to do.
    bool Play(float delaySecond = 0);
    bool Pause();
    bool Stop();
    bool IsPlaying() const { return loopSource && loopSource->Playing(); }
    void UnPause(bool isfade);
    void FadeIn(bool isPaused, float fadeSecond, float delay = 0);
    void FadeOut(bool is_delete, float fadeSecond);
    /// Should the source stop during the next frames, it goes on where it would be by then.
    void WakeUp(int watchFrameCount = 10);
    void DestroyBGM();

    void OnUpdate() override;

private:
    void Fade(float target, float fadeSecond, float delay);
    void Apply();
    Routine Watch(int frames);

    float tableVolume = 1, masterVolume = 1, baseVolume = 1;
    int bgmId = 0;
    std::shared_ptr<const void> content;
    float level = 1, targetLevel = 1, fadeSpeed = 0, delaySecond = 0;
    bool deleteAtEnd = false;
};

} // namespace yondel
