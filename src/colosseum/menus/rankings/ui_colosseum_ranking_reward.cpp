/*
 * Lists a season's rewards by place, by rank class or by achieved score. InitializeOpen stores the
 * season and the type of battle, shows the player's scores and selects a category; ChangeCategory
 * then turns the season's reward code for it into the steps of the ladder. When the manager
 * reports ranking data, the window compares the scores with those it showed last, and redraws both
 * scores and ladder if they differ.
 */
#include "colosseum/menus/rankings/ui_colosseum_ranking_reward.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/menus/rank_class_view.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

using Steps = std::vector<RewardStep>;

template <class Reward> RewardItems ItemsOf(const Reward& reward)
{
    RewardItems items;
    for (const auto& item : reward.rewardItems) items.push_back({.code = item.itemCode, .count = item.count});
    return items;
}

Steps RankSteps(std::uint32_t rewardCode, bool isDuel, std::uint32_t best)
{
    auto classes = isDuel ? DuelRankingTableHelper::GetAll() : ColosseumRankingTableHelper::GetAll();
    // Highest `reward` first; classes with equal values keep the table's order because the sort is
    // stable.
    std::ranges::stable_sort(classes, std::greater(), [](const auto& row) { return row->reward; });
    Steps steps;
    for (const auto& row : classes) {
        RewardStep& step = steps.emplace_back(std::string(row->name));
        // The upper limit is exclusive. With a requiredPoint of 1000 and a nextPoint of 1200, a
        // best score of 1199 marks this class, but 1200 doesn't.
        step.isCurrent = row->requiredPoint <= best && best < row->nextPoint;
        const auto reward = NewDuelRankRewardTableHelper::GetSeasonRewardData(rewardCode, row->id);
        // A class without a reward in this season stays in the ladder with just its name, so it
        // can still be marked as the player's current one.
        if (!reward) continue;
        step.title += "  " + TextOf("DIC_COLOSSEUMMENU_RANKCELL_POINT", row->requiredPoint);
        step.items = ItemsOf(*reward);
        // Stones are stored as a plain count beside the items, so they need an entry of their own
        // with the code of their token.
        if (reward->stoneCount != 0)
            step.items.push_back(
                {.code = DataUtility::TokenToCode(enum_item_code_token::stone), .count = reward->stoneCount});
    }
    return steps;
}

Steps OrderSteps(std::uint32_t rewardCode, std::uint32_t order)
{
    constexpr RankBandTexts texts{"DIC_COLOSSEUMMENU_RANKING_FORMAT", "DIC_COLOSSEUMMENU_ORDERCELL_ORDER"};
    Steps steps;
    for (const auto& row :
        All(NewDuelOrderRewardTableHelper::GetAll(), Is(&NewDuelOrderRewardData::rewardCode, rewardCode)))
        steps.push_back(texts.Step(row->rankUpper, row->rankLower, order, ItemsOf(*row)));
    return steps;
}

/// The table lists the highest score first, so the next goal is the last row that isn't reached yet.
Steps AchievedSteps(std::uint32_t rewardCode, std::uint32_t score)
{
    Steps steps;
    for (const auto& row :
        All(NewDuelAchievedRewardTableHelper::GetAll(), Is(&NewDuelAchievedRewardData::rewardCode, rewardCode))) {
        const bool isEarned = score >= row->score;
        // Moves the mark down to the lower goal. With rows for 3000, 2000 and 1000 and a score of
        // 1500, 3000 is marked first, then 2000 takes the mark over; 1000 is earned and leaves it
        // there.
        if (!isEarned && !steps.empty()) steps.back().isCurrent = false;
        steps.push_back(
            {TextOf("DIC_COLOSSEUMMENU_ACHIEVED_GETSCORE", row->score), ItemsOf(*row), !isEarned, isEarned});
    }
    return steps;
}

// The values shown at the top of the window, as one tuple, so that a single comparison finds a
// change. ShowScores unpacks them in this order: best score, season score, place.
std::tuple<std::uint32_t, std::uint32_t, std::string> ScoresOf(ColosseumMenuType menuType)
{
    const ColosseumModel& model = ColosseumModel::Get();
    return {model.GetSeasonBestScore(menuType), model.GetSeasonScore(menuType), ColosseumManager::GetRankingString()};
}

} // namespace

UIColosseumRankingReward::UIColosseumRankingReward() = default;

void UIColosseumRankingReward::OnCreate()
{
    tabs.Connect(
        *this, {orderToggle, rankToggle, achievedToggle}, [this](Category category) { ChangeCategory(category); });
}

void UIColosseumRankingReward::OnAppear()
{
    ColosseumSideWindow::OnAppear();
    // The menu has requested the scores, but the player may open this window before they arrive.
    if (const auto& manager = ColosseumManager::GetInstance())
        Hear(manager->OnCompleteRcvRankingData, [this] {
            // Without this check, data that changes nothing would still rebuild the ladder while
            // the player is looking at it.
            if (scores == ScoresOf(nowMenuType)) return;
            ShowScores();
            ChangeCategory(oldCategory);
        });
}

void UIColosseumRankingReward::InitializeOpen(std::uint32_t seasonId, ColosseumMenuType menuType)
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    nowMenuType = menuType;
    season = NewDuelSeasonTableHelper::GetSeasonData(seasonId);
    // If the id has no season, the previous season of this type of battle is shown. There may be
    // none either, so `season` can stay null and is read through OrEmpty.
    if (!season)
        season = NewDuelSeasonTableHelper::GetBeforeSeason(
            GameTime::DateTimeNow(), ColosseumManager::ConvertColosseumType(menuType));
    // An achievedRewardCode of 0 stands for a season without score goals; their row and tab are
    // then hidden.
    const bool isDuel = menuType != ColosseumMenuType::Colosseum, hasGoals = OrEmpty(season).achievedRewardCode != 0;
    SetTextKey(headLineLabel, isDuel ? "DIC_COLOSSEUMMENU_DUEL_REWARD" : "DIC_COLOSSEUMMENU_COLOSSEUM_REWARD");
    ShowScores();
    SetActive(achievedRow, hasGoals);
    SetActive(achievedToggle, hasGoals);
    SetActive(rankToggle, !IsEventKind(menuType));
    // Avoids selecting a hidden tab. Events hide the rank tab and start with Order. Without goals
    // the last category might be the hidden Achieved, so Rank is selected; otherwise the last
    // category is kept.
    tabs.Select(IsEventKind(menuType) ? Category::Order : hasGoals ? oldCategory : Category::Rank);
}

void UIColosseumRankingReward::ShowScores()
{
    scores = ScoresOf(nowMenuType);
    const auto& [best, achieved, place] = scores;
    SetLabelText(bestLabel, std::to_string(best));
    SetLabelText(achievedLabel, std::to_string(achieved));
    SetLabelText(orderLabel, place);
    rankClass->Show(RankClassOf(nowMenuType != ColosseumMenuType::Colosseum, best));
}

void UIColosseumRankingReward::ChangeCategory(Category category)
{
    // Remembered so that new scores redraw the same category, and InitializeOpen can return to it.
    oldCategory = category;
    const NewDuelSeasonData& codes = OrEmpty(season);
    const ColosseumModel& model = ColosseumModel::Get();
    const auto& manager = ColosseumManager::GetInstance();
    switch (category) {
    case Category::Order:
        // Without a manager or a known place, 0 is passed as the player's place.
        return ladder->Show(OrderSteps(codes.orderRewardCode, manager ? manager->RankingMyData.value_or(0) : 0));
    case Category::Rank:
        return ladder->Show(RankSteps(
            codes.rankRewardCode, nowMenuType != ColosseumMenuType::Colosseum, model.GetSeasonBestScore(nowMenuType)));
    case Category::Achieved:
        return ladder->Show(AchievedSteps(codes.achievedRewardCode, model.GetSeasonScore(nowMenuType)));
    }
}

} // namespace yondel
