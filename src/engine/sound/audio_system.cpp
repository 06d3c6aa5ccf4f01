#include "engine/sound/audio_system.h"

#include "engine/log.h"
#include "engine/platform/platform.h"
#include "engine/sound/audio_source.h"

#include <algorithm>
#include <utility>

namespace engine {

AudioSystem::AudioSystem(Scene& scene) : scene(scene)
{
    scene.AddStep(FrameStep::End, [this] { EndFrame(); });
    Platform::Current().onPause.Add(*this, [this](bool paused) {
        if (output) output->SetSuspended(paused);
    });
}
AudioSystem::~AudioSystem() = default;

void AudioSystem::UseSpeakers()
{
    if (output) return;
    output.emplace(AudioOutput::Target::Speakers);
    followsSpeakers = hasSpeakers = output->HasSpeakers();
    if (!hasSpeakers) Log(LogKind::Warning, "no sound device: playing in silence");
}

void AudioSystem::ChangeOutput(AudioOutput::Target target)
{
    const bool suspended = Output().Suspended();
    // A source without a voice gets one from the next output.
    for (AudioSource* source : busy)
        if (const auto voice = std::exchange(source->voice, nullptr)) source->startSample = voice->Sample();
    output.emplace(target);
    output->SetSuspended(suspended);
}

/// A headset may be unplugged, and the system's sound server may restart. The sound libraries write errors for each
/// search that finds nothing, so searches become rarer.
void AudioSystem::FindLostSpeakers()
{
    constexpr float shortestPause = 3, longestPause = 60; // seconds
    if (!followsSpeakers) return;
    untilNextSearch -= scene.time.realDelta;
    const bool hadSpeakers = std::exchange(hasSpeakers, output->HasSpeakers());
    if (hasSpeakers) {
        searchPause = 0;
        untilNextSearch = std::min(untilNextSearch, shortestPause);
    } else if (untilNextSearch <= 0) {
        untilNextSearch = searchPause = std::clamp(searchPause * 2, shortestPause, longestPause);
        ChangeOutput(AudioOutput::Target::Speakers);
        hasSpeakers = output->HasSpeakers();
    } else if (hadSpeakers) {
        ChangeOutput(AudioOutput::Target::Memory); // on a lost device, all that plays would end
    }
}

AudioOutput& AudioSystem::Output()
{
    if (!output) output.emplace(AudioOutput::Target::Memory);
    return *output;
}

void AudioSystem::EndFrame()
{
    FindLostSpeakers();
    const std::vector<AudioSource*> playing = busy;
    for (AudioSource* source : playing) source->Advance(*this, scene.time.realDelta);
    if (output) output->Advance(scene.time.realDelta);
}

} // namespace engine
