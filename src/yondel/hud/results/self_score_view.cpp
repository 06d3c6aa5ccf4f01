/*
 * Plays the player's score screen as a coroutine. Each entry gets a cell that stands alone for a
 * second and then joins the grid, while the total grows; after that the experience counts up for
 * three seconds. Starting again and disabling both go through DeleteAll, which ends the routine
 * and removes its cells. A skip only cuts the waiting, so the final cells and numbers are the
 * same.
 */
#include "yondel/hud/results/self_score_view.h"

#include "core/ui_utility.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/enums.h"
#include "ui/widgets.h"
#include "yondel/lobby/battle_level.h"

namespace yondel {
namespace {

constexpr float waitScoreUpdateTime = 1, waitExpInCreaseTime = 3; // seconds

// An entry refused here is missing from the running total as well as from the list.
bool IsShown(const yondelbattle_personalscore_struct& entry)
{
    using Type = enum_yondelbattle_personalscore_type::type;
    return entry.score != 0 && entry.scoretype != Type::destroyed && entry.scoretype != Type::streak &&
           entry.scoretype != Type::damage_boss && entry.scoretype != Type::end;
}

} // namespace

UIYondelBattleSelfScoreListCell::UIYondelBattleSelfScoreListCell() = default;

void UIYondelBattleSelfScoreListCell::Setup(const yondelbattle_personalscore_struct& info)
{
    // The text key ends in the number of the score type, so each type that is shown needs its own
    // entry in the string table.
    scoreNameLabel->SetText(TextOf("DIC_Qvx_PLYAER_SCORE_TYPE_LABEL_" + std::to_string(info.scoretype)));
    scoreCountlabel->SetText(std::to_string(info.count));
    scoreTotalLabel->SetText(std::to_string(info.score));
}

using Self = UIYondelBattleResultSelfScoreView;

Self::UIYondelBattleResultSelfScoreView() = default;

void Self::StartScoreView(
    std::uint64_t before_exp, std::uint64_t reward_exp, const yondelbattle_team_member_result_struct& self_result)
{
    DeleteAll();
    isInSkip = false;
    // The routine takes the scores by value and so does not depend on self_result after this call
    // has returned.
    selfPlayerScoreShowRoutine = StartRoutine(ShowSelfScore(self_result.scores, before_exp, reward_exp));
}

void Self::DeleteAll()
{
    // The routine is stopped first, so that it cannot go on to use a cell that is deleted below.
    selfPlayerScoreShowRoutine.Stop();
    for (const auto& cell : std::exchange(displayingCell, {}))
        if (cell) cell->DeleteThisObject();
    UIUtility::SetActive(expRootObj, false);
}

/// Shows each score entry alone for a moment before it joins the list.
Routine Self::ShowSelfScore(
    std::vector<yondelbattle_personalscore_struct> scores, std::uint64_t experience, std::uint64_t won)
{
    std::uint64_t total = 0;
    battleScoreTotalLabel->SetText("0");
    for (const yondelbattle_personalscore_struct& entry : scores) {
        if (!IsShown(entry)) continue;
        const Ref cell = UIUtility::InstantiateGetComponent(cellComingRoot, cellTemplate);
        displayingCell.emplace_back(cell);
        cell->object.SetActive(true);
        cell->Setup(entry);
        total += entry.score;
        battleScoreTotalLabel->SetText(std::to_string(total));
        // The flag is tested before each frame. Once it is set, the remaining cells are added
        // without waiting for another frame.
        for (float left = waitScoreUpdateTime; left > 0 && !isInSkip; left -= object.GetScene().time.delta)
            co_await NextFrame();
        cell->transform.SetParent(&cellGrid->transform, false);
        cellGrid->Reposition();
    }

    UIUtility::SetActive(expRootObj, true);
    for (float passed = 0; passed < waitExpInCreaseTime && !isInSkip; passed += object.GetScene().time.delta) {
        // The gain is cut to whole points: with 500 won, 1.5 of the 3 seconds add 250.
        ShowExperience(
            experience + static_cast<std::uint64_t>(static_cast<double>(won) * passed / waitExpInCreaseTime));
        co_await NextFrame();
    }
    // The loop ends short of the full gain, or early on a skip, so the exact sum is set here.
    ShowExperience(experience + won);
}

void Self::ShowExperience(std::uint64_t experience)
{
    const YondelBattleLevel level(experience);
    playerExpTotalLabel->SetText(std::to_string(experience));
    playerNowLvLabel->SetText(std::to_string(level.Current.code));
    // expNeed is a total, not a step: with 1000 needed and 400 reached, 600 are left. Without a
    // next level there is nothing to count down to.
    nextLvLeftLabel->SetText(level.Next ? std::to_string(level.Next->expNeed - experience) : "--");
    expProgressBar->SetValue(level.Progress());
}

} // namespace yondel
