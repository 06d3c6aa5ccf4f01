/*
 * Shows the awards of a battle with the players who earned them, and the items gained. The awards
 * arrive as a flat list with one player per entry; ByAward groups them, and Setup fills one cell
 * for each group before it passes the items to ShowReward. Names and badges are looked up in
 * YondelBattleManager, so without a manager no award is listed.
 */
#include "yondel/lobby/award_view.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "modes/shared/reward_row.h"
#include "ui/widgets.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

namespace {

/// One entry for each award. Players who have left the battle aren't listed.
std::vector<YondelBattleAwardInfo> ByAward(const std::vector<yondelbattle_award_struct>& awards)
{
    std::vector<YondelBattleAwardInfo> infos;
    const auto& manager = YondelBattleManager::GetInstance();
    for (const yondelbattle_award_struct& award : awards) {
        const auto player = manager ? manager->FindFieldPlayer(award.accountid) : yondelbattle_player_struct();
        const auto data = YondelBattleTableHelper::GetAwardData(award.code);
        // Account id 0 means that the player wasn't found. Entries without master data are skipped
        // too, so Data can be dereferenced in every info returned.
        if (player.accountid == 0 || !data) continue;
        // Groups keep the order in which their awards first appear. Entries for award 1 by a,
        // award 2 by b and award 1 by c give two infos: award 1 with a and c, then award 2 with b.
        auto info = std::ranges::find(infos, data, &YondelBattleAwardInfo::Data);
        // The iterator is taken from insert because growing the vector invalidates the old one,
        // and the next line needs it.
        if (info == infos.end()) info = infos.insert(infos.end(), {data, {}, award.count});
        info->Players.push_back(player);
    }
    return infos;
}

} // namespace

void UIYondelBattleAwardListCell::Setup(const YondelBattleAwardInfo& awardInfo, YondelBattleGameType type)
{
    const YondelBattleAwardData& award = *awardInfo.Data;
    awardNameLabel->SetText(std::string(award.name));
    // If the colour code can't be parsed, the sprite keeps the colour it has.
    if (const auto color = Color::Parse(award.colCode); color && awardNameSprite) awardNameSprite->SetColor(*color);
    // Runs over the cells and not the players, so that unused cells are hidden. With 4 cells and 2
    // players, cells 0 and 1 are filled and 2 and 3 hidden; players beyond the last cell aren't
    // shown.
    for (std::size_t i = 0; i < playerTableCells.size(); ++i) {
        const bool isTaken = i < awardInfo.Players.size();
        UIUtility::SetActive(playerTableCells[i], isTaken);
        if (!isTaken) continue;
        const yondelbattle_player_struct& player = awardInfo.Players[i];
        if (i < playerBadgeIcons.size()) playerBadgeIcons[i]->Setup(player.equipment_badgecode);
        if (i < playerNameLabels.size()) YondelBattlePlayerCell::ShowName(playerNameLabels[i], player.name);
    }
    // A count of 0 means that the description has no number to fill in, so it is shown
    // unformatted.
    const std::uint32_t count = type == YondelBattleGameType::PvE ? award.pveCount : award.pvpCount;
    descriptionLabel->SetText(count != 0 ? Format(award.description, count) : std::string(award.description));
}

UIYondelBattleAwardView::UIYondelBattleAwardView() = default;

void UIYondelBattleAwardView::Setup(const std::vector<yondelbattle_award_struct>& awards,
    const std::vector<stack_item_struct>& rewards, const YondelBattleGameData& gameData)
{
    cells.Fill(
        grid, cellTemplate, ByAward(awards), [&](UIYondelBattleAwardListCell& cell, const YondelBattleAwardInfo& info) {
            cell.Setup(info, gameData.gameType);
        });
    ShowReward(rewards);
}

void UIYondelBattleAwardView::ShowReward(const std::vector<stack_item_struct>& rewards)
{
    RewardItems items;
    // Entries without an item code or with a count of 0 are empty places and get no icon.
    for (const stack_item_struct& reward : rewards)
        if (reward.itemcode != 0 && reward.count != 0)
            items.push_back({.code = reward.itemcode, .count = reward.count});
    rewardIconGrid->Show(items);
}

} // namespace yondel
