/*
 * Runs a reusable sound effect as a small state machine. Each use begins in Start, which resets
 * what the previous one left behind and activates the object; OnLateUpdate then acts on `step`
 * until the effect ends by deactivating the object. OnDisable returns it to idle, whoever
 * deactivated it, and the inactive object is what marks the player as free. SetSource has to come
 * before the first use.
 */
#include "input_sound/sound/se_controller.h"

#include "engine/scene.h"

namespace yondel {

void SEController::SetSource(AudioSource& newSource)
{
    source = &newSource;
    // Kept apart, because VolumeUpdate overwrites the volume of the source.
    sourceVolume = newSource.volume;
}

void SEController::Start(PlayStep next, bool loop, float volume, float pitch, SoundManager::SoundKind startedKind)
{
    step = next;
    kind = startedKind;
    requestVolume = volume;
    level = 1;
    // Reset for each use, so a caller has to set it after the start.
    IsLinkToHide = false;
    linkObject = nullptr;
    if (source) {
        // SelectLoops may have disabled it.
        source->SetEnabled(true);
        source->loop = loop;
        source->pitch = pitch;
    }
    object.SetActive(true);
    VolumeUpdate();
    UpdateDeleteTime();
}

void SEController::OneShot(float volume, float pitch, Vec3 position, SoundManager::SoundKind startedKind)
{
    Start(PlayStep::OneShot, false, volume, pitch, startedKind);
    transform.SetLocalPosition(position);
}

void SEController::Loop(SceneObject& obj, float volume, float pitch, SoundManager::SoundKind startedKind)
{
    Start(PlayStep::Loop, true, volume, pitch, startedKind);
    linkObject = &obj;
    transform.SetPosition(obj.transform.Position());
}

// OnLateUpdate does nothing in this step, so the sound goes on until FadeOut is called or the
// object is deactivated.
void SEController::CustomerLoop(float volume, float pitch, SoundManager::SoundKind startedKind)
{
    Start(PlayStep::CustomerLoop, true, volume, pitch, startedKind);
}

void SEController::FadeOut(float fadeSpeed)
{
    if (!object.Active()) return;
    step = PlayStep::FadeOut;
    fadeOutSpeed = fadeSpeed;
}

void SEController::VolumeUpdate()
{
    if (!source) return;
    const auto& manager = SoundManager::GetInstance();
    // While sound effects are off, loops start silently. They are heard once effects are switched on again.
    const bool heard = !manager || manager->ShouldPlayConfigVolume(SoundManager::SoundSourceType::SE);
    // Halfway through a fade, 0.8 * 0.5 * 1 * 0.5 gives 0.2.
    source->volume = heard ? sourceVolume * requestVolume * (manager ? manager->SeVolumeRate() : 1) * level : 0;
}

void SEController::UpdateDeleteTime(double seconds) { deleteTime = object.GetScene().time.realNow + seconds; }

float SEController::SqrDistance(Vec3 target) const
{
    const Vec3 way = target - transform.Position();
    return glm::dot(way, way);
}

void SEController::OnLateUpdate()
{
    switch (step) {
    case PlayStep::OneShot:
        if (!source || !source->Playing()) object.SetActive(false);
        break;
    case PlayStep::Loop:
        Follow();
        break;
    case PlayStep::FadeOut:
        level -= object.GetScene().time.realDelta * fadeOutSpeed;
        if (level <= 0)
            object.SetActive(false);
        else
            VolumeUpdate();
        break;
    default:
        break;
    }
}

void SEController::Follow()
{
    const bool there = linkObject && linkObject->Active();
    if (there) {
        transform.SetPosition(linkObject->transform.Position());
    } else if (!source || IsLinkToHide) {
        object.SetActive(false);
    } else {
        // The time set by Start has already passed if the loop ran for more than 30 seconds.
        // Without a new one, the player could be destroyed as soon as its fade ends.
        UpdateDeleteTime();
        FadeOut(1);
    }
}

void SEController::OnDisable()
{
    step = PlayStep::None;
    // A disabled source isn't notified by the engine, so it is stopped here.
    if (source) source->Stop();
}

} // namespace yondel
