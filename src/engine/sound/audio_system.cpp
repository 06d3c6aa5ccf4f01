#include "engine/sound/audio_system.h"

#include "engine/platform/platform.h"
#include "engine/sound/audio_source.h"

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
    if (!output) output.emplace(AudioOutput::Target::Speakers);
}

AudioOutput& AudioSystem::Output()
{
    if (!output) output.emplace(AudioOutput::Target::Memory);
    return *output;
}

void AudioSystem::EndFrame()
{
    const std::vector<AudioSource*> playing = busy;
    for (AudioSource* source : playing) source->Advance(*this, scene.time.realDelta);
    if (output) output->Advance(scene.time.realDelta);
}

} // namespace engine
