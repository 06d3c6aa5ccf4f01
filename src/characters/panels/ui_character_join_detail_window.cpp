/*
 * Stages the arrival of a character: the model appears, with an effect if one is configured, plays
 * its greeting, and then the panel with its details slides in. SetupCharacterDelayWithEffect picks
 * the character and starts the Join routine, which runs these steps in order and waits between
 * them. Reset undoes whatever stage was reached. OnAppear calls Reset as well, so a set-up made
 * before the window appears would be stopped. Closing the panel either closes the window or first
 * shows a dialog about a mercenary the player already has.
 */
#include "characters/panels/ui_character_join_detail_window.h"

#include "battle/formations/battle_power_notification_model.h"
#include "characters/character_display.h"
#include "characters/character_model.h"
#include "characters/growth/ui_recycle_result_dialog.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/action_id.h"
#include "characters/panels/character_params.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/yondel_object_data.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

void UICharacterJoinDetailWindow::OnCreate()
{
    characterParamsView->OnClickCloseAction.Add<&UICharacterJoinDetailWindow::OnPanelClosed>(*this);
}

void UICharacterJoinDetailWindow::OnAppear()
{
    using enum WindowIndex;
    BlurWhileOpen();
    // Like the blur, this lasts as long as the window is open, so Close has no matching call to
    // bring the windows back.
    HideWhileOpen({FieldMenu, GameMenu, CharacterWindow, ChatWindow, InventoryWindow});
    Reset();
}

void UICharacterJoinDetailWindow::Reset()
{
    // The routine is stopped first, as it could otherwise go on to show the model, message or
    // panel that the lines below put away.
    joining.Stop();
    backgroundEffect.Release();
    delayEffect.Release();
    UIUtility::SetActive(characterParamsView, false);
    UIUtility::SetActive(messageObject, false);
    avatarDisplay->UnloadAvatar();
    avatarDisplay->UpdateCameraShift(cameraShiftFrom);
}

void UICharacterJoinDetailWindow::Close()
{
    // Closed along with this window, so that skill details don't stay on the screen without it.
    WindowManager::Close(WindowIndex::SkillDetailWindow);
    Reset();
    WindowBase::Close();
    ClearAction();
}

void UICharacterJoinDetailWindow::SetupCharacterDelayWithEffect(std::optional<std::uint32_t> playCode,
    std::uint64_t characterCode, std::uint32_t gender, bool openFX, bool messageEnabled, bool forceMercenary,
    const Character& characterInfo)
{
    // Must come before `character` is replaced: a Join still running holds references to the old
    // character's data.
    Reset();
    isForceMercenary = forceMercenary;
    character = characterInfo;
    if (!character) {
        character = MakeDummyCharacterInfo(characterCode, gender);
        // The list is cloned before two of its slots are overwritten, so the avatars the dummy
        // came with stay unchanged.
        character->Avatars = character->CloneAvatars();
        character->Avatars[enum_avatar_index::slot1] = OrEmpty(character->Data()).defaultSlot1EquipItem;
        character->Avatars[enum_avatar_index::slot2] = OrEmpty(character->Data()).defaultSlot2EquipItem;
    }
    std::optional<PlayEffectSetting> setting;
    // The first setting with a matching code wins. Without a `playCode` the comparison is false
    // throughout, so the character joins without a delay effect.
    for (const PlayEffectSetting& each : playEffectSettingList)
        if (!setting && playCode == std::uint32_t{each.code}) setting = each;
    joining = StartRoutine(Join(setting, openFX, messageEnabled));
}

void UICharacterJoinDetailWindow::PlayAt(Transform& modelRoot, EffectHandle& handle, const EffectRequest& request)
{
    if (auto* effects = EffectRootController::FindEffectRoot())
        effects->CreateEffectToController(
            request, handle.Expect([place = modelRoot.Position()](EffectController& effect) {
                effect.transform.SetPosition(place);
                SetLayerRecursively(effect.object, LayerUtility::UiModel.Layer);
            }));
}

Routine UICharacterJoinDetailWindow::Join(std::optional<PlayEffectSetting> setting, bool openFX, bool messageEnabled)
{
    constexpr std::uint32_t talkKind = 1012, greeting = ACTION_ID::B_CHARACTER_JOIN_ST,
                            standing = ACTION_ID::B_CHARACTER_JOIN_LP;
    const CharacterData& data = OrEmpty(character->Data());
    const PersonTableData& person = OrEmpty(data.personData);
    // The result may be null. The later steps test for that, so the sounds, message and panel
    // still follow when there is no model.
    const Ref<Transform> root = co_await BuildModel(avatarDisplay, AvatarModelOf(*character, JoinActionPath));
    if (root) {
        if (auto* figure = root->object.FirstBelow<YondelObjectData>(true)) figure->FxScale = person.fxScale;
        PlaceModel(*avatarDisplay, *root, person, data.radiusPhysique);
        // Added to the position that PlaceModel has set, so it has to follow that call. It also
        // has to precede PlayAt, which takes the effect's place from the model.
        root->SetLocalPosition(
            root->LocalPosition() +
            Vec3(person.characterJoinViewWidth, person.characterJoinViewHeight, person.characterJoinViewDepth));
        if (openFX) PlayAt(*root, backgroundEffect, {.id = EffectID::EvolutionEffect, .loop = true});
        // With a setting the model stays hidden while its actions load and the effect plays, and
        // is shown after the play time. Without one it is visible straight away.
        root->object.SetActive(!setting);
    }
    const auto actions = co_await LoadActions(root, {greeting, standing});
    if (setting) {
        if (root) PlayAt(*root, delayEffect, {.id = static_cast<int>(setting->effectCode)});
        // The wait has a limit, so an effect that doesn't finish loading can't hold up the
        // arrival. The play time below starts to count after it, so loading doesn't use it up.
        co_await WaitAtMost(5, [this] { return !delayEffect.IsLoading(); });
        if (setting->effectPlayTime > 0) co_await Seconds(setting->effectPlayTime);
        if (root) root->object.SetActive(true);
    }

    if (actions) actions->StartAction(greeting);
    RealTimeTalkManager::RequestForced(person.series, talkKind);
    SoundManager::OneShotSE(Sound::SEID::MonsterJoin);
    co_await ActionEnd(actions);
    // A character without its own standing action for this scene falls back to the idle one.
    if (actions) actions->StartAction(actions->ExistAction(standing) ? standing : ACTION_ID::F_IDLE);
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    if (messageEnabled) co_await ShowMessage();
    co_await SlideIn();
}

Routine UICharacterJoinDetailWindow::ShowMessage()
{
    UIUtility::SetActive(messageObject, true);
    SetTextKey(messageLabel, "DIC_BATTLE_CHARACTER_JOIN_MESSAGE_FORMAT1", OrEmpty(character->Data()).name);
    Answer<SceneObject*> tap;
    // The routine sleeps until the next click that TouchInput reports, wherever it lands, so the
    // message has no button of its own.
    Hear(TouchInput::Get().clicked, tap.Callback());
    co_await tap;
    UIUtility::SetActive(messageObject, false);
}

Routine UICharacterJoinDetailWindow::SlideIn()
{
    constexpr float way = 1500;
    characterParamsView->object.SetActive(true);
    characterParamsView->SetUp(character);
    // Remembered once, because the loop below moves the panel. If a slide is stopped halfway,
    // reading the position again would take that halfway point for the resting place.
    if (!panelPlace) panelPlace = characterParamsView->transform.LocalPosition();
    for (float time = 0;; time += object.GetScene().time.delta) {
        // The lower bound keeps the two edges apart, as smoothstep is undefined when they are
        // equal. With `charaMoveSec` at 0.5, a time of 0.25 gives a share of 0.5: the camera is
        // halfway and the panel is 750 from its place.
        const float share = glm::smoothstep(0.0f, std::max<float>(charaMoveSec, 0.01f), time);
        avatarDisplay->UpdateCameraShift(glm::mix(Vec2(cameraShiftFrom), Vec2(cameraShiftTo), share));
        characterParamsView->transform.SetLocalPosition(*panelPlace + Vec3(way * (1 - share), 0, 0));
        // Tested after the move, so the last pass leaves the panel exactly at its place. Waiting
        // comes after that, so the first frame already has the panel 1500 away.
        if (share >= 1) break;
        co_await NextFrame();
    }
}

void UICharacterJoinDetailWindow::OnBackButtonEvent()
{
    // OnPanelClosed reads `character`, so it may run only once one is set. Going back during the
    // arrival therefore ends the same way as closing the panel.
    if (character)
        OnPanelClosed();
    else
        Close();
}

void UICharacterJoinDetailWindow::OnPanelClosed()
{
    const CharacterInfos owned = ItemInventoryModel::Get().FindCharacters(character->ItemCode);
    // The dialog concerns a character already owned as a mercenary. If the arrival is forced to be
    // a mercenary, or the first match is missing or isn't one, the window just closes after the
    // battle power update.
    if (isForceMercenary || owned.empty() || !owned.front()->IsMercenary()) {
        BattlePowerNotificationModel::Instance().UpdateEntityWaitForBattleFormationUpdate();
        return Close();
    }
    const auto data = character->Data();
    // Without a conversion rate for this rarity there is nothing to report, so the dialog is
    // skipped.
    if (!LotteryAnimaConvRateTableHelper::GetLotteryAnimaConvRateData(static_cast<std::uint32_t>(OrEmpty(data).rarity)))
        return Close();
    // The panel behind the dialog now shows the character the player owns instead of the one that
    // arrived.
    characterParamsView->SetUp(owned.front());
    WindowManager::CreateAndOpen<UIRecycleResultDialog>(
        WhileAlive(WhileOpen(), [this, data](UIRecycleResultDialog& dialog) {
            dialog.SetUp(IYondelItemData(data).Icon, TextOf("DIC_CHARACTER_JOIN_INHERITANCE"));
            // This window stays open beneath the dialog and closes after it. The callback is tied
            // to this window being open, so it doesn't act on one that has closed in the meantime.
            dialog.ActionOnClosed.SetOnly(WhileOpen(), [this](WindowBase&) { Close(); });
        }));
}

} // namespace yondel
