/*
 * Two developer pages: one creates and deletes effects from typed numbers, the other plays sounds
 * and edits the sound settings. Creating an effect parses all inputs, disables the button and
 * sends a request; the callback enables the button again, places the effect and remembers it in
 * EffectList for deletion. The sound page reads its values when it opens and writes them back only
 * on saving, except for mute, which changes at once. Input that can't be parsed makes a click do
 * nothing.
 */
#include "tools/debug/pages/effect_pages.h"

#include "core/settings/game_config.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/ui_effects.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

std::string Text(float number) { return Format("{0}", number); }

// Null while there is no own player, so callers must check it.
const Transform* OwnAvatar()
{
    auto* self = OwnPlayer();
    return self ? &self->transform : nullptr;
}

} // namespace

// Also enables both create buttons, in case a request from an earlier visit left one disabled.
void UIDebugEffect::OnOpen()
{
    EffectIdInput->SetValue("70000011");
    for (const auto& input :
        {Ref(EffectPositionXInput), Ref(EffectPositionYInput), Ref(EffectPositionZInput), Ref(EffectAngleInput)})
        input->SetValue("0");
    EffectCreateButton->SetEnabled(true);
    UIEffectCreateButton->SetEnabled(true);
}

// All or nothing: one unreadable field gives an empty result, even for the UI effect, which
// doesn't use the angle.
std::optional<UIDebugEffect::Typed> UIDebugEffect::ReadInputs() const
{
    const auto id = Parse<int>(EffectIdInput->Value());
    const auto x = Parse<float>(EffectPositionXInput->Value()), y = Parse<float>(EffectPositionYInput->Value()),
               z = Parse<float>(EffectPositionZInput->Value()), angle = Parse<float>(EffectAngleInput->Value());
    if (!id || !x || !y || !z || !angle) return {};
    return Typed{{.id = *id}, {*x, *y, *z}, *angle};
}

// Shared end of both create paths. The position is local to the effect's parent, and `turns` says
// whether the typed angle is applied, as a rotation about the Y axis.
void UIDebugEffect::OnCreated(EffectController* effect, const Typed& typed, bool turns)
{
    // A null effect is neither placed nor remembered. The callers have already enabled their
    // button by then, so another try is possible.
    if (!effect) return;
    effect->transform.SetLocalPosition(typed.position);
    if (turns) effect->transform.SetLocalRotation(Turn(Vec3(0, typed.angle, 0)));
    EffectList.emplace_back(effect);
}

void UIDebugEffect::OnClickCreateEffect()
{
    const auto typed = ReadInputs();
    auto* root = EffectRootController::FindEffectRoot();
    if (!typed || !root) return;
    // Disabled before the request: if the callback ran at once, disabling afterwards would leave
    // the button off. The callback owns a copy of the typed values because it may outlive this
    // call.
    EffectCreateButton->SetEnabled(false);
    root->CreateEffectToController(typed->request, {*this, [this, typed = *typed](EffectController* effect) {
                                                        EffectCreateButton->SetEnabled(true);
                                                        OnCreated(effect, typed, true);
                                                    }});
}

// Needs no effect root, unlike the method above, and leaves the rotation alone.
void UIDebugEffect::OnClickCreateUIEffect()
{
    const auto typed = ReadInputs();
    if (!typed) return;
    UIEffectCreateButton->SetEnabled(false);
    EffectRootController::CreateOneShotUIEffect(
        typed->request, EffectLoadNotification(*this, [this, typed = *typed](EffectController* effect) {
            UIEffectCreateButton->SetEnabled(true);
            OnCreated(effect, typed, false);
        }));
}

void UIDebugEffect::OnClickDeleteEffect()
{
    // The list is emptied before the first deletion, so a second click can't delete the same
    // effects again. Entries that are null by now are skipped.
    for (const auto& effect : std::exchange(EffectList, {}))
        if (effect) effect->DeleteThisObject();
}

// Copies the avatar's local position and its turn about the Y axis into the inputs, so that the
// next effect appears there. Nothing is created yet.
void UIDebugEffect::OnClickEffectSelfPosition()
{
    const Transform* avatar = OwnAvatar();
    if (!avatar) return;
    const Vec3 position = avatar->LocalPosition();
    EffectPositionXInput->SetValue(Text(position.x));
    EffectPositionYInput->SetValue(Text(position.y));
    EffectPositionZInput->SetValue(Text(position.z));
    EffectAngleInput->SetValue(Text(Angles(avatar->LocalRotation()).y));
}

void UIDebugEffect::OnClickOneShotFullScreenEffect()
{
    constexpr int specialRaidStart = 60'001'581;
    UIOneShotFullScreenEffectWindow::Play(specialRaidStart, true);
    // The developers' window is closed so that it doesn't cover the full screen effect.
    WindowManager::Close(WindowIndex::PreproDebug);
}

void UIDebugSound::OnOpen()
{
    const auto& sound = SoundManager::GetInstance();
    // Comes from the game config, so it is filled in even without a sound manager.
    SoundInvalidDistanceInput->SetValue(Text(Config::GetGameConfig().SoundInvalidDistance));
    if (!sound) return;
    BgmVolumeInput->SetValue(Text(sound->BgmVolumeRate()));
    SeVolumeInput->SetValue(Text(sound->SeVolumeRate()));
    VoiceVolumeInput->SetValue(Text(sound->VoiceVolumeRate()));
    SoundMuteLabel->SetText(sound->MuteAtConfig() ? "On" : "Off");
}

void UIDebugSound::OnSaveSoundConfig()
{
    const auto bgm = Parse<float>(BgmVolumeInput->Value()), se = Parse<float>(SeVolumeInput->Value()),
               voice = Parse<float>(VoiceVolumeInput->Value()),
               distance = Parse<float>(SoundInvalidDistanceInput->Value());
    const auto& sound = SoundManager::GetInstance();
    // Checked before the first write, so a bad field can't leave the settings half changed.
    if (!bgm || !se || !voice || !distance || !sound) return;
    sound->SetBgmVolumeRate(*bgm);
    sound->SetSeVolumeRate(*se);
    sound->SetVoiceVolumeRate(*voice);
    Config::GetGameConfig().SoundInvalidDistance = *distance;
}

void UIDebugSound::OnClickSoundMute()
{
    const auto& sound = SoundManager::GetInstance();
    if (!sound) return;
    sound->SetMuteAtConfig(!sound->MuteAtConfig());
    // Reads the state back instead of assuming it, so the label shows what the manager holds.
    SoundMuteLabel->SetText(sound->MuteAtConfig() ? "On" : "Off");
}

void UIDebugSound::OnClickPlayBgm()
{
    if (const auto id = Parse<int>(PlayBgmInput->Value())) SoundManager::PlayBGM(*id);
}
// Plays at the avatar's world position, or at the origin if there is no own player.
void UIDebugSound::OnClickPlaySe()
{
    const Transform* avatar = OwnAvatar();
    if (const auto id = Parse<int>(PlaySeInput->Value()))
        SoundManager::OneShotSE(*id, avatar ? avatar->Position() : Vec3(0));
}
// Voices go through the instance, so both a readable number and an existing manager are needed.
void UIDebugSound::OnClickPlayVoice()
{
    const auto& sound = SoundManager::GetInstance();
    if (const auto id = Parse<int>(PlayVoiceInput->Value()); id && sound) sound->PlayVoice(*id);
}

} // namespace yondel
