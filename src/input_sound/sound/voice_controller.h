#pragma once
#include "core/yondel_behaviour.h"
#include "engine/sound/audio_source.h"

namespace yondel {

/// Plays one voice at the position of its speaker. Its object is active only while the voice plays.
class VoiceController : public YondelBehaviour {
public:
    Field<Ref<AudioSource>> Source{"Source"};

    void Setup(int id);
    int VoiceID() const { return voiceID; }
    const Ref<SceneObject>& LinkObject() const { return linkObject; }
    /// Without a speaker the voice is placed at the world's origin.
    void SetLinkObject(SceneObject* speaker);
    bool Play(float volume);
    bool Stop();
    bool IsPlaying() const { return Source && Source->Playing(); }
    void Delete();

    void OnLateUpdate() override;

private:
    int voiceID = 0;
    Ref<SceneObject> linkObject;
};

} // namespace yondel
