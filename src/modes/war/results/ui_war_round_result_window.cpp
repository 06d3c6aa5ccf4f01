/*
 * Plays the state of a round as a gauge whose bound moves to the allies' share of the survivors.
 * PlayProduction copies the result, resets the view and starts Steps, which reads the copy over
 * the following seconds. ShowEnd then brings the view to its final state and adds the message,
 * also when the player skips. The outcome, the share and the ranking are computed by
 * WarRoundResult from its data alone.
 */
#include "modes/war/results/ui_war_round_result_window.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/war_models.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using UIUtility::SetActive;

struct Message {
    int effect;
    std::string_view key;
};
// One message for each WarRoundResult::Outcome.
constexpr Message interimMessages[] = {{EffectID::WarRoundResultSuperiority, "DIC_WAR_RESULT_SUPERIORITY"},
    {EffectID::WarRoundResultInferiority, "DIC_WAR_RESULT_INFERIORITY"},
    {EffectID::WarRoundResultEquilibrium, "DIC_WAR_RESULT_EQUILIBRIUM"}};
constexpr Message finalMessages[] = {{EffectID::WarRoundResultWin, "DIC_WAR_RESULT_WIN"},
    {EffectID::WarRoundResultLose, "DIC_WAR_RESULT_LOSE"}, {EffectID::WarRoundResultDraw, "DIC_WAR_RESULT_DRAW"}};

void ShowCounts(const war_group_information_struct& group, const Ref<UILabel>& score, const Ref<UILabel>& survivors)
{
    score->SetText(std::to_string(group.score));
    SetTextKey(survivors, "DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT_2", group.live_character_count,
        group.total_character_count);
}

} // namespace

WarRoundResult::Outcome WarRoundResult::GetOutcome() const
{
    // Pairs compare their first members first, so 10 survivors with 500 points beat 9 with 900.
    // Points decide only when the numbers of survivors are equal.
    const auto order = std::pair(allyInfo.live_character_count, allyInfo.score) <=>
                       std::pair(enemyInfo.live_character_count, enemyInfo.score);
    return order > 0 ? Outcome::Win : order < 0 ? Outcome::Lose : Outcome::Draw;
}

float WarRoundResult::AllyShare() const
{
    const float own = float(allyInfo.live_character_count), all = own + float(enemyInfo.live_character_count);
    // 30 allies and 10 enemies give 0.75. With no survivors at all, the middle is used instead of
    // dividing by zero.
    return all > 0 ? own / all : 0.5f;
}

RankingRows WarRoundResult::ScoreRanking() const
{
    const RankingRow self = RankingRow::Unranked();
    // The player's own row goes in first, and the stable sort below keeps it ahead of equal
    // scores.
    RankingRows rows{{.Name = self.Name, .Score = selfScore, .AccountId = self.AccountId}};
    for (const auto& other : otherPlayer) rows.push_back({.Name = other.name, .Score = other.score});
    std::ranges::stable_sort(rows, std::greater(), &RankingRow::Score);
    // Equal scores still get different ranks: 500, 300 and 300 become 1, 2 and 3.
    for (std::uint32_t place = 0; RankingRow & row : rows) row.Rank = ++place;
    return rows;
}

void UIWarRoundResultWindow::PlayProduction(const WarRoundResult& newResult, bool isIntermediate)
{
    result = newResult;
    isIntermediateMode = isIntermediate;
    SetActive(intermediateTitle, isIntermediateMode);
    SetActive(resultTitle, !isIntermediateMode);
    SetActive(rankingButtonObject, !isIntermediateMode);
    ShowRanking(false);
    allyBanner->Show(WarGroupInfo::Of(result.allyInfo));
    enemyBanner->Show(WarGroupInfo::Of(result.enemyInfo));
    selfScoreLabel->SetText(std::to_string(result.selfScore));
    messageLabel->SetText("");
    // The counts stay hidden and the bound stays in the middle until ReflectBoundPosition shows
    // the real values.
    SetActive(counts, false);
    MoveBound(0.5f);
    Play(Steps());
}

Routine UIWarRoundResultWindow::Steps()
{
    ShowEffect(EffectID::WarRoundResultGaugeCenter, gaugeBound);
    co_await Seconds(1);
    ShowEffect(EffectID::WarRoundResultFlash, flashEffectRoot);
    co_await Seconds(0.5f);
    ReflectBoundPosition();
    co_await Seconds(1);
}

void UIWarRoundResultWindow::MoveBound(float share)
{
    UIUtility::SetProgressBarValue(gauge, share);
    // With a width of 1000, a share of 0.75 puts the bound at x 250, and a share of 0.5 puts it at
    // 0.
    gaugeBound->transform.SetLocalPosition({(share - 0.5f) * gaugeWidth, gaugeBound->transform.LocalPosition().y, 0});
}

// Runs in Steps and again in ShowEnd, so it must give the same view when repeated. After an early
// skip, the call in ShowEnd is the only one.
void UIWarRoundResultWindow::ReflectBoundPosition()
{
    constexpr int cGaugeBoundEffectLoopTrigger = 2;
    SetActive(counts, true);
    ShowCounts(result.allyInfo, allyScoreLabel, allyCharaCountLabel);
    ShowCounts(result.enemyInfo, enemyScoreLabel, enemyCharaCountLabel);
    MoveBound(result.AllyShare());
    EffectAt(flashEffectRoot).Release();
    // The effect was placed at the bound's earlier position, so it is moved along here. It may be
    // missing, and the rest of the view does not depend on it.
    if (EffectController* effect = EffectAt(gaugeBound).Get()) {
        effect->transform.SetPosition(gaugeBound->transform.Position());
        effect->KickTrigger(cGaugeBoundEffectLoopTrigger);
    }
}

void UIWarRoundResultWindow::ShowEnd()
{
    ReflectBoundPosition();
    // Both tables are indexed by Outcome, so their entries must stay in the order Win, Lose, Draw.
    const Message& message = (isIntermediateMode ? interimMessages : finalMessages)[std::size_t(result.GetOutcome())];
    SetTextKey(messageLabel, message.key);
    ShowEffect(message.effect, messageEffectRoot);
}

void UIWarRoundResultWindow::ShowRanking(bool show)
{
    // The standing and the ranking take turns on the screen. The rows are computed anew each time
    // the ranking opens.
    SetActive(standing, !show);
    SetActive(rankingWindow, show);
    if (show)
        rankingWindow->Show(
            result.ScoreRanking(), {.rankKey = "DIC_WAR_MENU_RANKING_FORMAT", .score = "{0}", .honoursFirst = true});
}

void UIWarRoundResultWindow::OnClickRanking() { ShowRanking(!rankingWindow->object.Active()); }

void UIWarRoundResultWindow::OnCLickFieldSituation()
{
    ShowRanking(false);
    WarModel::RequestWarSituationWIndow();
}

} // namespace yondel
