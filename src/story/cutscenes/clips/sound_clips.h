#pragma once
#include "engine/sound/audio_source.h"
#include "story/cutscenes/cutscene_data.h"

namespace yondel {
class SEController;
}

namespace yondel::CutsceneData {

/// Plays a sound of the cutscene at its actor. The sound plays to its end, whatever the clip's length.
class ClipData_Sound final : public ClipBase {
    void OnAwake() override;
    void OnEnter(float frame) override;

    Field<std::shared_ptr<AudioClip>> Clip{"Clip"};
    Ref<AudioSource> Source;
};

class ClipData_PlayBGM final : public ClipBase {
    void OnEnter(float frame) override;

    Field<int> TableId{"TableId"}; // 0 stops the music
    Field<bool> IsCrossFade{"IsCrossFade"};
    Field<float> FadeTime{"FadeTime", 0.1f};
};

class ClipData_PlaySE final : public ClipBase {
public:
    Field<int> TableId{"TableId"};

private:
    void OnEnter(float frame) override;
    void OnLeave(float frame) override;

    Field<float> Volume{"Volume", 1}, Pitch{"Pitch", 1};
    Field<bool> Loop{"Loop"};
    Field<float> FadeTime{"FadeTime", 1}; // the time in which a looped sound fades out after the clip
    Ref<SEController> m_Controller;
};

class ClipData_ChangeAudioMixer final : public ClipBase {
public:
    void OnEnter(float frame) override;

private:
    Field<std::string> Snapshot{"Snapshot"};
    Field<float> ReachTime{"ReachTime", 1};
};

} // namespace yondel::CutsceneData
