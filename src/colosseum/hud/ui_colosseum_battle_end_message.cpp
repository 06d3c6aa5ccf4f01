/*
 * Plays the end of a battle, from the end effect to the request that finishes it. CountDownStart
 * fills the window with the values from before the gain and starts UpdateCountDown, which runs the
 * tie-break, the result, the retry offer, the counting of points and the last countdown in that
 * order. The buttons send the same request as the end of the countdown, so the player needn't wait
 * for it. The battle's Result has to be set before all this, since its value is read without a
 * test.
 */
#include "colosseum/hud/ui_colosseum_battle_end_message.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/colosseum_manager.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "social/talk/real_time_talk_manager.h"
#include "social/talk/talk_kind.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

namespace {

namespace Kind = enum_colosseum_type;
using Self = UIColosseumBattleEndMessage;

// Dereferenced without a test, so the manager has to exist for as long as the message runs.
ColosseumManager& Manager() { return *ColosseumManager::GetInstance(); }
bool IsColosseumSeason(Kind::type type) { return type == Kind::colosseum || type == Kind::colosseum_event; }
bool IsDuelSeason(Kind::type type) { return type == Kind::duel || type == Kind::duel_event; }
// Read as a signed 32-bit number, so that a stored 4294967291 counts as -5.
std::int64_t AddHonor() { return static_cast<std::int32_t>(Manager().IDAndFlag.Result.value().addhonor); }

/// The factor by which a campaign raises the points; 0 without a campaign.
std::int64_t CampaignMultiplier(Kind::type type)
{
    if (!IsColosseumSeason(type) && !IsDuelSeason(type)) return 0;
    // Whole factors only: a rate of 250 gives 2, and a rate below 100 gives 0, the same as no
    // campaign.
    return OrEmpty(
               CampaignModel::Get().GetNowFirstData(IsDuelSeason(type) ? CampaignType::Duel : CampaignType::Colosseum))
               .Rate /
           100;
}

bool IsRankUp(const ColosseumIDAndFlag& state, std::int64_t score)
{
    // The score must not be negative here, or it would wrap to a huge one; CountPoints sees to
    // that.
    const auto points = static_cast<std::uint32_t>(score);
    // Only the plain colosseum and duel types have a rank table here. For the others the rank is
    // null and there is no rank-up.
    const auto rank = state.ColosseumType() == Kind::colosseum ? ColosseumRankingTableHelper::GetRankData(points)
                      : state.ColosseumType() == Kind::duel    ? DuelRankingTableHelper::GetRankData(points)
                                                               : nullptr;
    // Relies on the ids growing with the rank.
    return !state.isEventBattle && rank && rank->id > state.PlayerInfo.highest_rank;
}

void ShowNumber(const Ref<UILabel>& label, std::int64_t number)
{
    UIUtility::SetLabelText(label, std::to_string(number));
}

void ShowRatio(const Ref<UILabel>& label, const Ref<UISprite>& sprite, float percent)
{
    // The label drops the fraction, but the sprite keeps it: 45.5 reads 45 and fills 0.455.
    SetTextKey(label, "DIC_CMN_FORMAT_PERCENTAGE", static_cast<int>(percent));
    if (sprite) sprite->SetFillAmount(percent / 100);
}

} // namespace

Self::UIColosseumBattleEndMessage() = default;

void Self::EndColosseum() { Manager().OnRequestFinishingColosseum(false); }
void Self::ShareColosseum() { Manager().OnRequestFinishingColosseum(true); }

void Self::RetryColosseum()
{
    // Set before the request, whose only argument tells whether to share.
    Manager().IDAndFlag.RetryFlag = true;
    EndColosseum();
}

void Self::CountDownStart()
{
    // A second call does nothing, so the effects and the countdown can't run twice.
    if (std::exchange(hasStarted, true)) return;
    const ColosseumIDAndFlag& state = Manager().IDAndFlag;
    const Kind::type type = state.ColosseumType();
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::ColosseumBattleEnd});
    SoundManager::PauseBGM(true, bgmFadeSecounds);

    scoreContainer->SetActive(type != Kind::npcbattle);
    eventMessageObject->SetActive(type == Kind::colosseum_event || type == Kind::duel_event);
    shareButtonObject->SetActive(
        Manager().DoRecord(type) && !Manager().IsShowingReplay() && !Manager().IsForceShareAfterDuel);
    const std::int64_t multiplier = CampaignMultiplier(type);
    // The gain is first shown without the campaign's factor: 300 at a factor of 3 starts as 100,
    // and CountPoints raises it to 300. The lower bound of 1 avoids a division by zero when there
    // is no campaign.
    addHonorLabelNum = AddHonor() / std::max<std::int64_t>(multiplier, 1);
    honorPoint = Manager().GetHonorPoint(type);
    // A guild battle shows the contribution in place of the score.
    score = type == Kind::guild ? state.PlayerInfo.contribute : state.PlayerInfo.score;
    UIUtility::SetLabelText(
        honorPointMagnificationLabel, multiplier > 0 ? TextOf("DIC_CAMPAIGN_MAGNIFICATION", multiplier) : "");
    UIUtility::SetLabelText(honorPointNameLabel, Manager().GetPointName(type));
    UIUtility::SetLabelText(scoreNameLabel, Manager().GetScoreName(type));
    ShowNumber(honorPointResultLabel, addHonorLabelNum);
    ShowNumber(colosseumScoreResultLabel, state.Result.value().addpoint);
    ShowNumber(totalHonorPointResultLabel, honorPoint);
    ShowNumber(totalColosseumScoreResultLabel, score);
    StartRoutine(UpdateCountDown());
}

Routine Self::UpdateCountDown()
{
    co_await Seconds(endMessageSecond);
    if (Manager().IDAndFlag.ShouldShowTieBreakMenu()) co_await ShowTieBreak();
    ShowResult();
    OfferRetry();
    co_await Seconds(effectEndWaitSecounds);
    // The countdown waits for the counting, so the player sees the final numbers before the window
    // closes by itself.
    co_await CountPoints();
    for (int left = countDownSecond; left > 0; --left) {
        ShowNumber(countDownLabel, left);
        co_await Seconds(1);
    }
    // The loop stops after showing 1, so the 0 is written here.
    ShowNumber(countDownLabel, 0);
    EndColosseum();
}

// Neither side is shown below 1. That alone would make 0 against 1 look like a draw, so this pair
// becomes 1 against 2. Others keep their order: 0 against 5 becomes 1 against 5, and 0 against 0
// becomes 1 against 1.
std::pair<std::uint32_t, std::uint32_t> Self::ShownRatios(std::uint32_t own, std::uint32_t opponent)
{
    if (own == 0 && opponent == 1) return {1, 2};
    if (own == 1 && opponent == 0) return {2, 1};
    return {std::max(own, 1u), std::max(opponent, 1u)};
}

Routine Self::ShowTieBreak()
{
    const auto ratios = ShownRatios(Manager().IDAndFlag.SelfTowerHpRatio(), Manager().IDAndFlag.OpponentTowerHpRatio());
    tieBreakMenuRoot->SetActive(true);
    // Ends when the time is up or as soon as the flag to close the menu is set, which is looked at
    // once a frame.
    for (float shown = 0; shown < tieBreakCountDownSecond && !shouldCloseTieBreakMenu;
        shown += object.GetScene().time.delta) {
        // Both ratios grow from 0 to their full value and then hold: halfway through, 40 reads 20.
        // If the update time is 0, the test fails at once and nothing is divided by it.
        const float share = shown < tieBreakRatioUpdateSecond ? shown / tieBreakRatioUpdateSecond : 1;
        ShowRatio(selfRemainingHpRatioLabel, selfRemainingHpRatioSprite, share * static_cast<float>(ratios.first));
        ShowRatio(
            opponentRemainingHpRatioLabel, opponentRemainingHpRatioSprite, share * static_cast<float>(ratios.second));
        co_await NextFrame();
    }
    tieBreakMenuRoot->SetActive(false);
}

void Self::ShowResult()
{
    struct Outcome {
        const char* text;
        int music, effect;
        std::uint32_t talk;
    };
    static constexpr Outcome win{"DIC_COLOSSEUM_WIN", 120, EffectID::ColosseumWin, TalkKind::ColosseumWin},
        lose{"DIC_COLOSSEUM_LOSE", 340, EffectID::ColosseumLose, TalkKind::ColosseumLose},
        draw{"DIC_COLOSSEUM_DRAW", 140, EffectID::ColosseumDraw, TalkKind::ColosseumDraw};
    const std::uint32_t result = Manager().IDAndFlag.Result.value().state;
    // Any state other than win or lose takes the draw entry.
    const Outcome& outcome = result == enum_colosseum_result_state::win    ? win
                             : result == enum_colosseum_result_state::lose ? lose
                                                                           : draw;
    resultWindowObject->SetActive(true);
    RealTimeTalkManager::Request(outcome.talk);
    // A blank result still opens the window and requests the talk for a draw, but gets no text,
    // music or effect.
    if (result == enum_colosseum_result_state::blank) return;
    SetTextKey(resultLabel, outcome.text);
    SoundManager::PlayBGM(outcome.music);
    ColosseumEffectController::PlayOver(outcome.effect, resultEffectPos->transform, winLoseEffect);
}

void Self::OfferRetry()
{
    ColosseumIDAndFlag& state = Manager().IDAndFlag;
    // Offered only for a season with a retry, outside replays, and for the colosseum and duel
    // types, events included.
    const bool isOffered = state.RetrySeasonId != 0 && !Manager().IsShowingReplay() &&
                           (IsColosseumSeason(state.ColosseumType()) || IsDuelSeason(state.ColosseumType()));
    retryButtonObject->SetActive(isOffered);
    if (!isOffered) return;
    // Lowers the count in the shared state, not just on the label, so this must run once per
    // battle; the guard in CountDownStart sees to it. With 3 left of 5, the label gets 2 and 5,
    // and the count never drops below 0.
    state.RetryStamina = std::max(state.RetryStamina - 1, 0);
    SetTextKey(retryButtonCountLabel, "DIC_CMN_FRACTION_FORMAT2", state.RetryStamina, state.RetryMaxStamina);
}

Routine Self::CountPoints()
{
    // A loss can't take the total below 0, which IsRankUp depends on.
    const std::int64_t totalScore = std::max<std::int64_t>(score + Manager().IDAndFlag.Result.value().addpoint, 0);
    co_await Count(honorPointResultLabel, addHonorLabelNum, AddHonor(), 0.05f);
    // Started without waiting, so that both totals count at the same time.
    const Running honor = StartRoutine(Count(totalHonorPointResultLabel, honorPoint, honorPoint + AddHonor(), 0.1f));
    co_await Count(totalColosseumScoreResultLabel, score, totalScore, 0.1f);
    // Either total may take longer, so the rank-up waits for this one as well.
    co_await Until([honor] { return honor.Done(); });
    if (!IsRankUp(Manager().IDAndFlag, totalScore)) co_return;
    rankUpObject->SetActive(true);
    co_await EffectRootController::CreateAndPlayEndEffect(EffectID::ColosseumSeasonRewardRankUp);
}

/// Counts the label up in about ten steps.
Routine Self::Count(Ref<UILabel> label, std::int64_t from, std::int64_t to, float stepSeconds)
{
    // A tenth of the distance, but at least 1, or a short distance would never be covered. From 0
    // to 95 the step is 9, which takes ten steps and an eleventh of 5.
    const std::int64_t step = std::max<std::int64_t>(std::abs(to - from) / 10, 1);
    EffectHandle sparkle;
    if (from != to) ColosseumEffectController::PlayOver(EffectID::ColosseumElixirUp, label->transform, sparkle);
    while (from != to) {
        co_await Seconds(stepSeconds);
        // The clamp works in both directions and shortens the last step, so the value lands
        // exactly on the target and the loop can end.
        from += std::clamp(to - from, -step, step);
        ShowNumber(label, from);
    }
}

} // namespace yondel
