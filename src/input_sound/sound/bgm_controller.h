#pragma once
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "engine/sound/audio_source.h"

namespace yondel {

/// Plays one piece of music. A fade is a factor of its volume, so muting and volume settings also take effect during a
/// fade.
class BGMController : public YondelBehaviour {
public:
    Field<Ref<AudioSource>> loopSource{"loopSource"};

    /// The volume of the source becomes the base volume. `content` is kept until the music ends.
    void Setup(int id, std::shared_ptr<const void> content);
    int BgmId() const { return bgmId; }
    void SetTableVolume(float volume);
    void SetMasterVolume(float volume);
    float Volume() const { return masterVolume * baseVolume * tableVolume; }

    /// These functions return false when there was nothing to do.
    bool Play(float delaySecond = 0);
    bool Pause();
    bool Stop();
    bool IsPlaying() const { return loopSource && loopSource->Playing(); }
    void UnPause(bool isfade);
    void FadeIn(bool isPaused, float fadeSecond, float delay = 0);
    void FadeOut(bool is_delete, float fadeSecond);
    /// If the source stops during the next frames, it is started again at the position that it would have reached.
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
