/*
 * Drives the AudioSource of one piece of music and fades it by moving `level` between 0 and 1.
 * Setters and fades store factors and call Apply, which writes their product to the source;
 * OnUpdate moves level toward targetLevel and destroys the object after a fade-out that asks for
 * it. Setup has to come first and only once, as it takes the base volume from the source, which
 * Apply overwrites later.
 */
#include "input_sound/sound/bgm_controller.h"

#include "engine/scene.h"

#include <limits>

namespace yondel {

void BGMController::Setup(int id, std::shared_ptr<const void> held)
{
    bgmId = id;
    content = std::move(held);
    if (!loopSource) loopSource = object.FirstBelow<AudioSource>();
    if (!loopSource) return;
    // Play refuses a source that is already playing, so it has to be stopped here for the later
    // start and its delay to take effect.
    loopSource->Stop();
    baseVolume = loopSource->volume;
}

void BGMController::SetTableVolume(float volume)
{
    tableVolume = volume;
    Apply();
}

void BGMController::SetMasterVolume(float volume)
{
    masterVolume = volume;
    Apply();
}

void BGMController::Apply()
{
    if (loopSource) loopSource->volume = Volume() * level;
}

bool BGMController::Play(float delay)
{
    if (!loopSource || loopSource->Playing()) return false;
    Apply();
    loopSource->Play(delay);
    return true;
}

bool BGMController::Pause()
{
    if (!IsPlaying()) return false;
    loopSource->Pause();
    return true;
}

bool BGMController::Stop()
{
    if (!IsPlaying()) return false;
    loopSource->Stop();
    return true;
}

void BGMController::UnPause(bool isfade)
{
    if (loopSource) loopSource->Resume();
    if (isfade)
        FadeIn(true, 1);
    else
        Fade(1, 0, 0);
}

void BGMController::FadeIn(bool isPaused, float fadeSecond, float delay)
{
    // Set before Play, which applies the volume, so that the music doesn't begin at the old level.
    level = 0;
    if (!isPaused) Play(delay);
    deleteAtEnd = false;
    Fade(1, fadeSecond, delay);
}

void BGMController::FadeOut(bool is_delete, float fadeSecond)
{
    deleteAtEnd = is_delete;
    Fade(0, fadeSecond, 0);
}

void BGMController::Fade(float target, float fadeSecond, float delay)
{
    targetLevel = target;
    // A fade takes its full time from any level: from 0.5 to 0 in 2 seconds is 0.25 per second.
    // Without a duration, the next step covers the whole range.
    fadeSpeed = fadeSecond > 0 ? std::abs(target - level) / fadeSecond : std::numeric_limits<float>::max();
    delaySecond = delay;
    Apply();
}

void BGMController::OnUpdate()
{
    // A piece that is already silent still has to get past this line when it is to be destroyed.
    if (level == targetLevel && !deleteAtEnd) return;
    // Real time, since the music isn't affected by the time scale either.
    const float seconds = object.GetScene().time.realDelta;
    if (delaySecond > 0) {
        delaySecond -= seconds;
        return;
    }
    const float step = std::min(fadeSpeed * seconds, 1.0f);
    level = level < targetLevel ? std::min(level + step, targetLevel) : std::max(level - step, targetLevel);
    Apply();
    if (level == targetLevel && deleteAtEnd) DestroyBGM();
}

void BGMController::WakeUp(int watchFrameCount)
{
    if (IsPlaying()) StartRoutine(Watch(watchFrameCount));
}

Routine BGMController::Watch(int frames)
{
    const double begun = object.GetScene().time.realNow;
    const int firstSample = loopSource->PlaybackSample();
    while (frames-- > 0) {
        co_await NextFrame();
        if (!loopSource || !loopSource->clip) co_return;
        if (loopSource->Playing()) continue;
        const AudioClip& clip = *loopSource->clip;
        const double passed = (object.GetScene().time.realNow - begun) * clip.SampleRate();
        // Sample 48000 at 44100 samples per second becomes 70050 after 0.5 seconds. A position
        // beyond the end becomes the last sample.
        loopSource->SetPlaybackSample(TruncateTo<int>(std::clamp(firstSample + passed, 0.0, clip.SampleCount() - 1.0)));
        loopSource->Play();
        co_return;
    }
}

void BGMController::DestroyBGM()
{
    if (loopSource) loopSource->Stop();
    object.SetActive(false);
    object.GetScene().Destroy(&object);
}

} // namespace yondel
