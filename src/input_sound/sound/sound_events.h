#pragma once
#include "core/objects/animation_event_receiver.h"
#include "input_sound/sound/sound_manager.h"

namespace yondel {

/// Plays a sound effect each time its object is activated, such as the ambient sounds of a place.
class SEGenerator : public YondelBehaviour {
public:
    Field<int> id{"m_id"}; // the effect's base id and its variant
    Field<int> variant{"m_prefabValue"};
    Field<float> volume{"m_volume", 1};
    Field<float> pitch{"m_pitch", 1};
    Field<float> delayTime{"m_delayTime"}; // seconds
    Field<bool> isLoop{"m_isLoop"};        // a loop, which ends when the object is deactivated
    Field<bool> enableListener{"enableListener", true};
    Field<SoundManager::SoundKind> soundKind{"soundKind"};

    void Play();
    void OnEnable() override { workTime = delayTime; }
    void OnStart() override { workTime = delayTime; } // the code that adds the component sets delayTime after OnEnable
    void OnUpdate() override;

private:
    float workTime = 0;
};

/// Plays the sounds that the clips of an animated model request. When the model is deactivated, the music from before
/// returns.
class SoundAnimationEventReceiver : public AnimationEventReceiver {
public:
    void PlaySE(std::string parameter);    // "id,volume,pitch"
    void FadeOutSE(std::string parameter); // "id"
    void PauseBGM();
    void PlayBGM(int id);
    void OnDisable() override;

private:
    void HoldBGM();
    struct SeEventParam {
        Ref<SEController> ctrl;
        int id = 0;
    };
    std::vector<SeEventParam> seEventParamList;
    std::optional<int> saveBgm;
    Handler<&SoundAnimationEventReceiver::PlaySE> playSE{"PlaySE"};
    Handler<&SoundAnimationEventReceiver::FadeOutSE> fadeOutSE{"FadeOutSE"};
    Handler<&SoundAnimationEventReceiver::PauseBGM> pauseBGM{"PauseBGM"};
    Handler<&SoundAnimationEventReceiver::PlayBGM> playBGM{"PlayBGM"};
};

/// An area with acoustics of its own: changes the mixer's snapshot when the player enters it.
class AudioMixerSnapshotControl : public Component {
public:
    Field<float> changeTime{"changeTime", 1}; // seconds
    Field<std::string> changeSnapshotName{"changeSnapshotName", "Default"};
    Field<std::string> onTriggerEnterGameObjTag{"onTriggerEnterGameObjTag", "Player"};

    void ChangeSnapshot() { SoundManager::ChangeMixerSnapshot(changeSnapshotName, changeTime); }
    void OnContactEnter(Collider& other) override;
};

/// The parents of a scene's own sounds.
class SoundResourceManagerRoot : public Component {
public:
    Field<Ref<Transform>> BGM_Root{"m_BGM_Root"}, SE_Root{"m_SE_Root"}, VoiceRoot{"m_VoiceRoot"},
        AudioListenerTransform{"m_AudioListenerTransform"};
};

} // namespace yondel
