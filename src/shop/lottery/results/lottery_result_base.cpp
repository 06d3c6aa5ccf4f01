/*
 * Runs the treasure box effect and the waits for the player that the prize windows build on. A
 * derived window loads an effect with SetupEffectFromEffectID, waits in WaitForTap and passes the
 * trigger from StartTriggerOf to PlayOpening. Input comes back through two flags: taps set isTap,
 * the skip button sets isAllSkip, and the waiting routines poll both. Both waits clear isTap
 * first, so an earlier tap doesn't count for them, while isAllSkip stays set until the derived
 * window clears it.
 */
#include "shop/lottery/results/lottery_result_base.h"

#include "characters/panels/screenshot_sharing.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/field_manager.h"
#include "ui/widgets.h"

#include "engine/effects/effect_instance.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

namespace {

using enum LotteryResultBase::EffectTrigger;
namespace Token = enum_item_code_token;

EffectInstance* InstanceOf(const EffectHandle& effect)
{
    return effect ? effect->object.Get<EffectInstance>() : nullptr;
}

} // namespace

LotteryResultBase::EffectTrigger LotteryResultBase::StartTriggerOf(
    std::int32_t rarity, DataUtility::ItemKind token, bool isPickUp)
{
    // Anima open like normal items whatever their rarity. For items isPickUp makes no difference.
    if (token == Token::anima) return NormalItemOpen;
    if (token != Token::character) return rarity == 6 ? HighRareItemOpen : rarity == 5 ? RareItemOpen : NormalItemOpen;
    if (rarity == 6) return isPickUp ? PickUpHighRareCharacterOpen : HighRareCharacterOpen;
    if (rarity == 5) return isPickUp ? PickUpRareCharacterOpen : RareCharacterOpen;
    return NormalCharacterOpen;
}

LotteryResultBase::EffectTrigger LotteryResultBase::ResultTriggerOf(EffectTrigger start)
{
    // An opening has its result five numbers later: RareCharacterOpen is 3 and RareCharacterResult
    // is 8, HighRareItemOpen is 14 and HighRareItemResult is 19. A trigger that isn't an opening
    // gives End. Changes to EffectTrigger must keep this distance.
    constexpr int fromOpenToResult = 5;
    const bool opens = (start >= NormalCharacterOpen && start <= PickUpHighRareCharacterOpen) ||
                       (start >= NormalItemOpen && start <= HighRareItemOpen);
    return opens ? static_cast<EffectTrigger>(static_cast<int>(start) + fromOpenToResult) : End;
}

void LotteryResultBase::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen(
        {WindowIndex::FieldMenu, WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::ChatWindow});
    FieldManager::ForceSelfMoveStop(false);
    UIUtility::SetActive(tapHint, false);
    Hear(object.GetScene().Service<TouchInput>().clicked, [this] { isTap = isTap || sharing.Done(); });
}

void LotteryResultBase::OnClickAllSkipButton()
{
    isAllSkip = true;
    UIUtility::SetActive(allSkipButton, false);
}

Routine LotteryResultBase::SetupEffectFromEffectID(int effectID)
{
    constexpr float longestLoad = 5;
    ClearAll();
    EffectRootController::CreateOneShotUIEffect(
        {.id = effectID, .loop = true}, treasureBoxEffect.Expect([this](EffectController& effect) {
            EffectRootController::PlaceInInterface(
                effect, effectRootObject ? &effectRootObject->transform : &transform);
        }));
    co_await WaitAtMost(longestLoad, [this] { return !treasureBoxEffect.IsLoading(); });
}

void LotteryResultBase::ClearAll()
{
    // Has to come before Release, after which the handle no longer leads to the effect.
    if (treasureBoxEffect) treasureBoxEffect->RequestDelete();
    treasureBoxEffect.Release();
}

void LotteryResultBase::Kick(EffectTrigger trigger)
{
    if (treasureBoxEffect) treasureBoxEffect->KickTrigger(static_cast<int>(trigger));
}

Routine LotteryResultBase::WaitForTap()
{
    isTap = false;
    UIUtility::SetActive(tapHint, true);
    // The guard copies the Ref instead of capturing `this`, so it can hide the hint even if the
    // routine is destroyed along with the window.
    const ScopeExit hide([hint = Ref<SceneObject>(tapHint)] { UIUtility::SetActive(hint, false); });
    co_await Until([this] { return isTap || isAllSkip; });
}

Routine LotteryResultBase::PlayOpening(EffectTrigger start)
{
    Kick(start);
    isTap = false;
    const EffectInstance* effect = InstanceOf(treasureBoxEffect);
    // Without an effect the length is 0, so the loop is passed over and the prize appears without
    // an opening.
    const float length = effect ? effect->LengthOf(static_cast<int>(start)) : 0;
    for (float played = 0; played < length && !isTap && !isAllSkip; played += object.GetScene().time.delta)
        co_await NextFrame();
    // The tap that cuts the opening short stays in isTap, but WaitForTap clears it, so it doesn't
    // dismiss the prize as well.
    if (isTap || isAllSkip) Kick(ResultTriggerOf(start));
    co_await NextFrame();
}

void LotteryResultBase::IconShowRarityDirection(std::int32_t rarity, DataUtility::ItemKind token)
{
    constexpr std::int32_t mostStars = 7;
    // A rarity of 5 gives 22 + 5 - 1 = 26, the trigger for five stars.
    if (token != Token::anima && rarity >= 1 && rarity <= mostStars)
        Kick(static_cast<EffectTrigger>(static_cast<int>(Star1) + rarity - 1));
}

void LotteryResultBase::Share(SnsType type)
{
    if (!sharing.Done()) return;
    sharing = StartRoutine(Sharing(ScreenshotSharing::ToSns({twitterObject, facebookObject, fellaryObject}, type,
        TextOf("DIC_SNS_SHARE_GET_TITLE_GACHA"), TextOf("DIC_SNS_SHARE_GET_TEXT_GACHA", snsName))));
}

void LotteryResultBase::OnClickFellary()
{
    if (sharing.Done())
        sharing = StartRoutine(Sharing(ScreenshotSharing::ToFellary({twitterObject, facebookObject, fellaryObject})));
}

Routine LotteryResultBase::Sharing(Routine dialog)
{
    isTap = false; // the tap on the button that shares the result doesn't count as a tap on the screen
    co_await dialog;
}

} // namespace yondel
