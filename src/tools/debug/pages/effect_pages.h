/*
 * Declares two debug pages that turn typed input into an effect or a sound. On the effect page,
 * ReadInputs gathers the inputs into one Typed value, and OnCreated takes the new controller
 * together with that value. References to controllers are held in EffectList, which outlasts a
 * single click. On the sound page, the volumes and the sounds to play have separate inputs but
 * share one handler list.
 */
#pragma once
#include "field/effects/effect_request.h"
#include "tools/ui_prepro_debug.h"

namespace yondel {

/// Plays any effect, in the world or over the screen.
class UIDebugEffect final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnClickCreateEffect();
    void OnClickCreateUIEffect();
    void OnClickDeleteEffect();
    void OnClickEffectSelfPosition();
    void OnClickOneShotFullScreenEffect();
    // Holds one reading of the inputs, so later steps work on the same values even if the text is
    // changed meanwhile.
    struct Typed {
        EffectRequest request;
        Vec3 position;
        float angle;
    };
    // The optional is empty when there is no usable reading, so a caller must test it before use.
    std::optional<Typed> ReadInputs() const;
    void OnCreated(EffectController* effect, const Typed& typed, bool turns);

    Field<Ref<UIInput>> EffectIdInput{"EffectIdInput"}, EffectPositionXInput{"EffectPositionXInput"},
        EffectPositionYInput{"EffectPositionYInput"}, EffectPositionZInput{"EffectPositionZInput"},
        EffectAngleInput{"EffectAngleInput"};
    Field<Ref<UIButton>> EffectCreateButton{"EffectCreateButton"}, UIEffectCreateButton{"UIEffectCreateButton"};
    using Self = UIDebugEffect;
    Handlers<&Self::OnClickCreateEffect, &Self::OnClickCreateUIEffect, &Self::OnClickDeleteEffect,
        &Self::OnClickEffectSelfPosition, &Self::OnClickOneShotFullScreenEffect>
        handlers;
    std::vector<Ref<EffectController>> EffectList;
};

/// Changes the sound settings, and plays any sound.
class UIDebugSound final : public UIDebugPageBase {
public:
    void OnOpen() override;

private:
    void OnSaveSoundConfig();
    void OnClickSoundMute();
    void OnClickPlayBgm();
    void OnClickPlaySe();
    void OnClickPlayVoice();

    Field<Ref<UIInput>> BgmVolumeInput{"BgmVolumeInput"}, SeVolumeInput{"SeVolumeInput"},
        VoiceVolumeInput{"VoiceVolumeInput"}, SoundInvalidDistanceInput{"SoundInvalidDistanceInput"},
        PlayBgmInput{"PlayBgmInput"}, PlaySeInput{"PlaySeInput"}, PlayVoiceInput{"PlayVoiceInput"};
    Field<Ref<UILabel>> SoundMuteLabel{"SoundMuteLabel"};
    using Self = UIDebugSound;
    Handlers<&Self::OnSaveSoundConfig, &Self::OnClickSoundMute, &Self::OnClickPlayBgm, &Self::OnClickPlaySe,
        &Self::OnClickPlayVoice>
        handlers;
};

} // namespace yondel
