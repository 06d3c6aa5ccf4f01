/*
 * Runs the window at the end of a battle as a series of timed phases. Setup stores the results,
 * picks the outcome and starts with ResultEffect, while SetupSimple has no results and goes to
 * SimpleFinish. RequestChangePhase does the work of entering a phase, and OnUpdate moves on when
 * its time is up, as far as PlayerPerformance. A second timer spans the whole window and closes it
 * at the end.
 */
#include "yondel/hud/results/yondel_battle_result_window.h"

#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/hud/results/self_score_view.h"
#include "yondel/hud/results/yondel_battle_team_result_window.h"
#include "yondel/lobby/award_view.h"
#include "yondel/lobby/game_views.h"

namespace yondel {

using Self = YondelBattleResultWindow;

// Each outcome joins a text key, an effect and the music to play.
const Self::Outcome Self::win{"DIC_COLOSSEUM_WIN", EffectID::ColosseumWin, 120};
const Self::Outcome Self::lost{"DIC_COLOSSEUM_LOSE", EffectID::ColosseumLose, 340};
const Self::Outcome Self::draw{"DIC_COLOSSEUM_DRAW", EffectID::ColosseumDraw, 140};

Self::YondelBattleResultWindow() = default;

void Self::Setup(std::uint32_t gamecode, std::uint32_t selfId, std::uint32_t experience, std::uint32_t won,
    const std::vector<yondelbattle_award_struct>& newAwards,
    const std::vector<yondelbattle_team_member_result_struct>& memberscores,
    const std::vector<stack_item_struct>& newRewards)
{
    // Begin empties resultList and sets gameData, so it must come before the loop that fills the
    // list and before OutcomeOf, which reads the game mode.
    Begin(YondelBattleTableHelper::GetYondebBattleGameData(gamecode));
    before_exp = experience;
    reward_exp = won;
    awards = newAwards;
    rewards = newRewards;
    // Reset, so that a member list without selfId, as a visitor may get, does not leave the scores
    // of an earlier battle.
    selfScores = {};
    const auto& battle = YondelBattleManager::GetInstance();
    for (const auto& member : memberscores) {
        const std::uint32_t account = member.playerdata.accountid;
        if (account == selfId) selfScores = member;
        resultList.emplace_back(member, battle ? battle->FindFieldPlayer(account).teamid : 0);
    }
    // The pointer refers to one of the three constants above and so stays valid after Setup.
    outcome = &OutcomeOf(memberscores);
    // The window lasts for its four phases and 3 seconds more. A phase that is cut short leaves
    // its time to PlayerPerformance, which has no timer of its own.
    returnToRoomTimeLeft = static_cast<float>(
        effectTimeLimit + playerScoreTimeLimit + playerScoreResultTimeLimit + playerPerformanceTimeLimit + 3);
    RequestChangePhase(ResultPahse::ResultEffect);
}

void Self::Begin(Row<YondelBattleGameData> game)
{
    WindowManager::Close({WindowIndex::YondelBattleFieldMenu, WindowIndex::YondelBattleOptionMenu,
        WindowIndex::YondelBattleTeamResultWindow});
    CommonDialogManager::ForceClose(); // closes questions that are still open: giving up, leaving, saving
    UIUtility::SetActive(selfScoreView, false);
    UIUtility::SetActive(awardView, false);
    gameData = game;
    resultList.clear();
    // The game can be null here, for instance when SetupSimple runs without a battle, hence
    // OrEmpty.
    gameTitleLabel->SetText(OrEmpty(gameData).GameName());
    difficultyIcon->Setup(OrEmpty(gameData));
}

void Self::SetupSimple()
{
    const auto& battle = YondelBattleManager::GetInstance();
    Begin(battle ? battle->CurrentGameData : nullptr);
    returnToRoomTimeLeft = static_cast<float>(simpleFinishTimeLimit);
    RequestChangePhase(ResultPahse::SimpleFinish);
}

const Self::Outcome& Self::OutcomeOf(const std::vector<yondelbattle_team_member_result_struct>& memberscores) const
{
    const YondelBattleGameData& game = OrEmpty(gameData);
    if (game.gameMode == YondelBattleGameMode::Boss) {
        // A boss battle is won when any member has a destruction_boss entry with a score other
        // than 0; the team scores play no part.
        const bool isDestroyed = std::ranges::any_of(memberscores, [](const auto& member) {
            return std::ranges::any_of(member.scores, [](const yondelbattle_personalscore_struct& entry) {
                return entry.scoretype == enum_yondelbattle_personalscore_type::destruction_boss && entry.score != 0;
            });
        });
        return isDestroyed ? win : lost;
    }
    const auto& battle = YondelBattleManager::GetInstance();
    // Modes that are neither Boss nor PvP count as lost, and so does PvP when there is no battle
    // to ask for the scores.
    if (game.gameType != YondelBattleGameType::PvP || !battle) return lost;
    const std::uint32_t own = battle->SelfTeamScore(), others = battle->EnemyTeamScore();
    return own > others ? win : own == others ? draw : lost;
}

void Self::Show(const Outcome& shown)
{
    SoundManager::PlayBGM(shown.music);
    // The effect loops, so it does not end by itself: resultEffect is released on entering
    // PlayerScore and in Close.
    EffectRootController::CreateOneShotUIEffect(
        {.id = shown.effect, .loop = true}, resultEffect.Expect([this](EffectController& effect) {
            EffectRootController::PlaceInInterface(effect, &transform);
            effect.transform.SetLocalPosition(resultEffectOffset);
        }));
}

void Self::ShowButtons(bool canSkip)
{
    UIUtility::SetActive(skipButtonRootObj, canSkip);
    UIUtility::SetActive(closeButtonRootObj, !canSkip);
}

void Self::RequestChangePhase(ResultPahse next)
{
    phase = next;
    // Cleared on every change; ResultEffect is the one phase that sets a text again.
    outcomeLabel->SetText("");
    const auto& battle = YondelBattleManager::GetInstance();
    switch (phase) {
    case ResultPahse::None:
        return;
    case ResultPahse::ResultEffect:
        currentTimeLeft = static_cast<float>(effectTimeLimit);
        ShowButtons(true);
        // A visitor has no scores of their own to see. The nested call replaces the phase and
        // skips the outcome text, its music and the score view.
        if (battle && battle->IsVisitor) return RequestChangePhase(ResultPahse::PlayerPerformance);
        SetTextKey(outcomeLabel, outcome->text);
        return Show(*outcome);
    case ResultPahse::PlayerScore:
        resultEffect.Release(); // the effect would cover the scores
        currentTimeLeft = static_cast<float>(playerScoreTimeLimit);
        UIUtility::SetActive(selfScoreView, true);
        return selfScoreView->StartScoreView(before_exp, reward_exp, selfScores);
    case ResultPahse::PlayerScoreResult:
        currentTimeLeft = static_cast<float>(playerScoreResultTimeLimit);
        // Ends the counting at once, so that the finished scores stay in view for the time of this
        // phase.
        return selfScoreView->RequestSkip();
    case ResultPahse::PlayerPerformance:
        UIUtility::SetActive(selfScoreView, false);
        // The view appears only if there is an award or a reward to show.
        UIUtility::SetActive(awardView, !awards.empty() || !rewards.empty());
        awardView->Setup(awards, rewards, OrEmpty(gameData));
        // This is the last phase, so the skip button gives way to the close button.
        return ShowButtons(false);
    case ResultPahse::SimpleFinish:
        // There is no outcome in the simple form, so the effect and music of a draw are used,
        // without its text.
        Show(draw);
        return ShowButtons(false);
    }
}

void Self::OnUpdate()
{
    if (phase == ResultPahse::None) return;
    const float seconds = object.GetScene().time.delta;
    // The next phase is the next value of the enum, so the values up to PlayerPerformance must
    // stand in the order of play. SimpleFinish has to come after them, or this timer would move it
    // on.
    if (phase < ResultPahse::PlayerPerformance) {
        currentTimeLeft -= seconds;
        if (currentTimeLeft < 0) RequestChangePhase(ResultPahse(int(phase) + 1));
    }
    returnToRoomTimeLeft -= seconds;
    // The fraction is cut off, so 2.9 seconds are shown as 2.
    returnToRoomTimeLeftLabel->SetText(std::to_string(TruncateTo<std::uint32_t>(returnToRoomTimeLeft)));
    // Closing sets the phase to None, and the test at the top then keeps later updates from
    // closing again.
    if (returnToRoomTimeLeft <= 0) OnClickClose();
}

void Self::OnClickTeamResultDetail()
{
    WindowManager::CreateAndOpen<&YondelBattleTeamResultWindow::SetupAsResult>(resultList);
}

// Reached by the button and by the timer. The battle is told here that the result is over; Close
// alone does not do so.
void Self::OnClickClose()
{
    Close();
    UIUtility::SetActive(selfScoreView, false);
    UIUtility::SetActive(awardView, false);
    if (const auto& battle = YondelBattleManager::GetInstance()) battle->C2T_yondelbattle_end_result();
}

void Self::Close()
{
    // None stops both timers in OnUpdate.
    phase = ResultPahse::None;
    resultEffect.Release();
    // The team details are opened from this window and must not stay behind when it closes.
    if (WindowManager::IsActiveWindow(WindowIndex::YondelBattleTeamResultWindow))
        WindowManager::Close(WindowIndex::YondelBattleTeamResultWindow);
    WindowBase::Close();
}

} // namespace yondel
