/*
 * Plays a voice through one AudioSource and switches its object off once the sound ends, which
 * SoundManager takes as the sign that the voice is over.
 */
#include "input_sound/sound/voice_controller.h"

#include "engine/scene.h"

namespace yondel {

void VoiceController::Setup(int id)
{
    voiceID = id;
    // A source that is already set is kept. If none is found, Source stays empty and PlayVoice
    // discards the object.
    if (!Source) Source = object.FirstBelow<AudioSource>(true);
}

void VoiceController::SetLinkObject(SceneObject* speaker)
{
    linkObject = speaker;
    transform.SetPosition(speaker ? speaker->transform.Position() : Vec3(0));
}

bool VoiceController::Play(float volume)
{
    if (!Source) return false;
    object.SetActive(true);
    Source->volume = volume;
    Source->Play();
    return true;
}

bool VoiceController::Stop()
{
    if (Source) Source->Stop();
    object.SetActive(false);
    return true;
}

void VoiceController::Delete() { object.GetScene().Destroy(&object); }

void VoiceController::OnLateUpdate()
{
    if (!IsPlaying())
        object.SetActive(false);
    else if (linkObject)
        transform.SetPosition(linkObject->transform.Position());
}

} // namespace yondel
