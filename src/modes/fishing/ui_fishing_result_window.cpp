/*
 * Plays the outcome of a cast and shows the catch. Setup clears what an earlier result left and
 * starts one of two routines. For a catch, PlayResult loads the fish's model, pulls it up along a
 * curve and swaps to the data view behind a white fade; without a model it goes straight to the
 * data. SetupUI fills in the data from result, which must be stored before. Closing takes the
 * gains out of result and shows the rewards, then a new level, before the window goes.
 */
#include "modes/fishing/ui_fishing_result_window.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_display.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/motion_controller.h"
#include "core/object_helpers.h"
#include "engine/camera.h"
#include "engine/scene.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "masterdata/helpers/person_table_helper.h"
#include "menus/achievements/ui_field_achievement_notification.h"
#include "modes/fishing/fishing_display.h"
#include "modes/fishing/fishing_level_windows.h"
#include "modes/fishing/fishing_mode.h"
#include "ui/widgets.h"
#include "ui/window/window_routines.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// A quadratic Bézier curve: it starts and ends at the given points and is merely drawn towards
// control. With both ends at 0 and a control of 10, the middle is at 5.
Vec3 SampleCurve(Vec3 start, Vec3 end, Vec3 control, float t)
{
    return Lerp(Lerp(start, control, t), Lerp(control, end, t), t);
}

// Merges stacks of the same item, in the order in which the items first appear: (7, 2), (9, 1),
// (7, 3) become (7, 5), (9, 1).
UISimpleGetItemWindow::Items AddedUp(const std::vector<stack_item_struct>& rewards)
{
    UISimpleGetItemWindow::Items items;
    for (const auto& [code, count] : rewards) {
        const auto known = std::ranges::find(items, code, &UISimpleGetItemWindow::Items::value_type::first);
        (known != items.end() ? *known : items.emplace_back(code, 0)).second += count;
    }
    return items;
}

} // namespace

UIFishingResultWindow::UIFishingResultWindow() = default;

void UIFishingResultWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::FishingWindow});
    fishAchievementNotification->Reset();
}

void UIFishingResultWindow::OnDisappear()
{
    resultEffect.Release();
    pullUpEffect.Release();
    if (avatarLoader) avatarLoader->UnloadAvatar();
}

void UIFishingResultWindow::Setup(const A2C_fishing_result& newResult)
{
    // Stopped before anything else, so an earlier animation can't go on with the avatar that is
    // unloaded next.
    playing.Stop();
    avatarLoader->UnloadAvatar();
    SetActive(mainContainer, false);
    SetActive(centerCloseButton, false);
    SetActive(tweenAlpha, false);
    const auto fish = newResult.result == 0 ? FishingTableHelper::GetFishData(newResult.new_fish.fish_code) : nullptr;
    // An empty result after a failure leaves closing with no rewards and no new level to show.
    result = newResult.result == 0 ? newResult : A2C_fishing_result{};
    playing = StartRoutine(fish ? PlayResult(fish) : PlayFailedResult());
}

Routine UIFishingResultWindow::PlayFailedResult()
{
    SoundManager::OneShotSE(Sound::SEID::PhaseFailed);
    co_await Seconds(fialedSeWaitSecond);
    ShowEffect(resultEffect, EffectID::ItemSynthesisFailedEffect);
    SetActive(centerCloseButton, true);
}

Routine UIFishingResultWindow::PlayResult(Row<FishData> fish)
{
    if (!co_await LoadCharacterAvatar(fish)) {
        avatarLoader->UnloadAvatar();
        co_return SetupUI(*fish);
    }
    const Ref<SceneObject> model = avatarLoader->Model();
    avatarLoader->ActiveInput(false);
    PlayMotion(fish->resultMotionId, false);
    co_await FishPullUp(model, avatarLoader->View()->ViewCamera());
    co_await Seconds(standByTime);

    // The new pose, viewport and motion are set while the white layer covers the screen;
    // Fade(false) uncovers them when loadUITime has passed.
    co_await Fade(true);
    pullUpEffect.Release();
    model->transform.SetRotation(TurnAbout(upAxis, fish->resultModelAngle));
    model->transform.SetLocalPosition(Vec3(0));
    SetupUI(*fish);
    PlayMotion(fish->resultIdleMotionId, true);
    co_await Seconds(loadUITime);
    co_await Fade(false);
    avatarLoader->ActiveInput(true);
}

RoutineOf<bool> UIFishingResultWindow::LoadCharacterAvatar(Row<FishData> fish)
{
    constexpr float longestLoad = 5;
    const auto npc = FieldNpcTableHelper::GetFieldNpcData(fish->fishNpcCode);
    if (!npc || !npc->personData) co_return false;
    avatarLoader->UpdateViewportRect(defaultCharacterViewportRect);
    avatarLoader->BuildNpcCharacter({.CharacterCode = npc->code, .PersonData = npc->personData},
        WhileAlive(*this, [this, fish, person = npc->personData](Transform& root) {
            avatarLoader->View()->UsePostEffect(false);
            avatarLoader->Model()->transform.SetLocalScale(Vec3(fish->resultModelScale));
            avatarLoader->PutCharacterInCamera(root, person->height * person->modelScale, fish->radiusPhysique);
        }));
    co_await WaitAtMost(longestLoad, [this] { return avatarLoader->Model() || !avatarLoader->View(); });
    // The wait ends with a model, with the view gone or after longestLoad seconds, so what is
    // there must be checked again.
    co_return avatarLoader->Model() && avatarLoader->View()->ViewCamera();
}

Routine UIFishingResultWindow::FishPullUp(Ref<SceneObject> model, Ref<Camera> camera)
{
    for (float t = 0; t < 1;) {
        // The rate goes from 1 at both ends to 1 + 2 * 0.25 = 1.5 at t = 0.5.
        const float rate = 1 + 2 * t * (1 - t); // fastest in the middle
        t = std::min(t + object.GetScene().time.delta * pullUpCurveBaseSpeed * rate, 1.0f);
        model->transform.SetLocalPosition(
            SampleCurve(pullUpCurveStartPos, pullUpCurveEndPos, pullUpCurveControlPos, t));
        model->transform.SetLocalAngles(SampleCurve(pullUpRotCurveStart, pullUpRotCurveEnd, pullUpRotCurveControl, t));
        co_await NextFrame();
    }
    const float fieldOfView = camera->fieldOfView;
    ShowEffect(pullUpEffect, EffectID::FishingPullUp);
    // Half a sine wave: the field of view shrinks by up to sinCurveSize and widens again, for
    // example 60, 55, 60 with a size of 5.
    for (float x = 0; x < 3.14f;) {
        x += object.GetScene().time.delta * sinCurveIncreaseTime;
        camera->fieldOfView = fieldOfView - std::sin(x) * sinCurveSize;
        co_await NextFrame();
    }
    // The last step may overshoot the half wave, where the sine isn't 0, so the starting value is
    // put back.
    camera->fieldOfView = fieldOfView;
    camera->transform.SetLocalAngles(Vec3(0));
}

// Leaves the layer active after fading to white, so that it still covers the screen, and hides it
// after fading back.
Routine UIFishingResultWindow::Fade(bool toWhite)
{
    SetActive(tweenAlpha, true);
    if (toWhite)
        tweenAlpha->PlayForward();
    else
        tweenAlpha->PlayReverse();
    co_await Seconds(tweenAlpha->duration);
    SetActive(tweenAlpha, toWhite);
}

void UIFishingResultWindow::PlayMotion(std::uint32_t motionId, bool loops)
{
    const auto id = static_cast<MOTION_ID>(motionId);
    const auto& motion = avatarLoader->BuildedAvatarModel()->MotionController;
    if (!motion || !motion->RequestRegisterMotion(id)) return;
    motion->SetLoop(id, loops);
    motion->RequestMotion(id);
}

void UIFishingResultWindow::SetupUI(const FishData& fish)
{
    const fishing_fish_struct &caught = result.new_fish, &record = result.old_fish;
    // No earlier fish means a first catch, which never counts as a record. Against an old size of
    // 40, 41 is a record and 40 isn't.
    const bool isFirst = record.fish_code == 0, isRecord = !isFirst && caught.fish_size > record.fish_size;
    SetActive(mainContainer, true);
    avatarLoader->UpdateViewportRect(viewCharacterViewportRect);
    SetActive(expRootObj, result.after_exp > result.before_exp);
    SetTextKey(expLabel, "DIC_CMN_FORMAT_ADDITION", result.after_exp - result.before_exp);
    // Each OrEmpty covers one missing link, so a fish without an NPC, a person or an icon still
    // gets its data shown.
    fishIcon->Set(OrEmpty(OrEmpty(OrEmpty(FieldNpcTableHelper::GetFieldNpcData(fish.fishNpcCode)).personData).icon));
    fishNameLabel->SetText(std::string(fish.name));
    weightLabel->SetText(ConvertWeighttoString(caught.fish_weight));
    ShowStars(rarityObjArray, rarityTable, fish.grade);

    SetActive(newBadge, isFirst);
    SetActive(newRecordContainer, isRecord);
    // On a record the old and the new length have labels of their own, so this one is emptied.
    normalLengthLabel->SetText(isRecord ? "" : ConvertSizetoString(caught.fish_size));
    beforeLenghtLabel->SetText(ConvertSizetoString(record.fish_size));
    newLengthLabel->SetText(ConvertSizetoString(caught.fish_size));
    SetTextKey(descriptionLabel, isRecord ? "DIC_FISHING_RESULT_NEW_RECORD" : "DIC_FISHING_RESULT_SUCESS");
    ShowEffect(resultEffect, EffectID::ItemSynthesisSuccessEffect);

    SetActive(newAchivmentObj, !result.avchievements.empty());
    // Of several achievements just the highest value is looked up and shown; max needs a list that
    // isn't empty.
    if (!result.avchievements.empty())
        fishAchievementNotification->Play(
            1, Find(Master().PartialData->FishAchievementTable, std::ranges::max(result.avchievements)));
    SetActive(lastAchievementUnLockedObjRoot,
        FishingTableHelper::IsLastCrownAchievementCleared(fish.baseCode, caught.fish_size));
    FishingMode::UpdateFishExp();
}

void UIFishingResultWindow::ShowEffect(EffectHandle& handle, int id)
{
    EffectRootController::CreateOneShotUIEffect({.id = id}, handle.Expect([this](EffectController& effect) {
        EffectRootController::PlaceInInterface(effect, &transform);
    }));
}

void UIFishingResultWindow::OnClickClose()
{
    // The back key doesn't interrupt the animation.
    if (!playing.Done() && !mainContainer->Active()) return;
    // exchange empties the member, so a further tap finds no gains and can't show the rewards
    // twice.
    StartRoutine(ShowGainsAndClose(std::exchange(result, {})));
}

// Takes gains by value because the routine goes on after its caller has returned.
Routine UIFishingResultWindow::ShowGainsAndClose(A2C_fishing_result gains)
{
    if (!gains.reward.empty()) {
        if (const auto window = co_await MakeWindow<UISimpleGetItemWindow>()) {
            SoundManager::OneShotSE(Sound::SEID::GetRewardSingle);
            window->Play(AddedUp(gains.reward), TextOf("DIC_FISHING_RESULT_FISH_BONUS_FIX"),
                TextOf("DIC_FISHING_RESULT_FISH_BONUS_DESCRIPTION"));
            co_await WaitForClose(window);
        }
    }
    const auto before = FishingTableHelper::GetFishExpData(gains.before_exp);
    const auto after = FishingTableHelper::GetFishExpData(gains.after_exp);
    // One window covers a jump of several levels: from 4 to 6 it gets the rows of both.
    if (before && after && after->level > before->level)
        co_await ShowUntilClosed<UIFishingLevelUpWindow>([=](auto& window) { window.Setup(*before, after); });
    Close();
}

} // namespace yondel
