/*
 * Presents the outcome an automatic search can have: reward rates for the party's battle power,
 * the active team, and one lineup each of items and beasts. Open writes the labels and the team at
 * once and leaves the lineups to a routine that builds them over later frames from the area's two
 * lottery codes. The lineup cells are cleared when the window disappears.
 */
#include "menus/options/ui_auto_search_detail_window.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "field/map/auto_search/auto_search_manager.h"
#include "field/map/auto_search/ui_auto_search_detail_cell.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "modes/bosses/ui_daily_boss_character_cell.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIAutoSearchDetailWindow::UIAutoSearchDetailWindow() = default;

void UIAutoSearchDetailWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, {WindowIndex::FieldMenu, Part::HideFieldUIElements},
        {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}, {WindowIndex::FieldMenu, Part::SwitchHomeButton}});
}

void UIAutoSearchDetailWindow::OnDisappear()
{
    for (auto& cells : cellLists) cells.Clear();
}

void UIAutoSearchDetailWindow::Open()
{
    FieldWindow::Open();
    const auto& search = AutoSearchManager::GetInstance();
    // Without a manager the pointer is null and OrEmpty supplies an empty record, so the code
    // below needs no null checks.
    const AutoSearchAreaData& area = OrEmpty(search ? search->GetSearchAreaData() : nullptr);
    // Ends a routine that an earlier Open may have left unfinished, since two of them would fill
    // the same lists.
    drawing.Stop();
    drawing = StartRoutine(CreateTable({area.itemLotteryCode, area.beastLotteryCode}));
    ShowAutoSearchInfo(area);
}

void UIAutoSearchDetailWindow::ShowAutoSearchInfo(const AutoSearchAreaData& area)
{
    const std::uint32_t power = BattlePowerUtility::GetActivePartyBattlePower();
    const AutoSearchRewardData& reward = OrEmpty(AutoSearchTableHelper::GetAutoSearchReward(power));
    areaNameLabel->SetText(std::string(area.name));
    getGoldLabel->SetText(std::to_string(reward.goldRatio));
    getExpLabel->SetText(std::to_string(reward.expRatio));
    tryBeastCatchRatioLabel->SetText(std::to_string(reward.beastLotteryRatio));
    tryItemCatchRatioExpLabel->SetText(std::to_string(reward.itemLotteryRatio));
    partyBattlePowerLabel->SetText(std::to_string(power));
    deck.Fill(formationGrid, rootCharacterItem, BattleFormationModel::Get().ActiveTeamCharacters(),
        &UIDailyBossCharacterCell::SetUp);
}

std::vector<Row<AutoSearchLotteryData>> UIAutoSearchDetailWindow::Lineup(std::uint32_t lotteryCode)
{
    std::vector<Row<AutoSearchLotteryData>> entries;
    for (const AutoSearchLotteryData& entry : AutoSearchTableHelper::GetAutoSearchLotteryList(lotteryCode))
        entries.emplace_back(&entry);
    // The key is the item's index, or its code if it has no stack record. Both share one scale: an
    // entry with index 30 comes before one without a record whose code is 500. Entries with equal
    // keys keep the order of the lottery list.
    std::ranges::stable_sort(entries, {}, [](Row<AutoSearchLotteryData> entry) -> std::uint64_t {
        const auto stacked = ItemTableHelper::GetStackItem(entry->itemCode);
        return stacked ? stacked->index : entry->itemCode;
    });
    return entries;
}

/// Makes one table in each frame, so that the window opens without a pause.
Routine UIAutoSearchDetailWindow::CreateTable(std::array<std::uint32_t, 2> lotteryCodes)
{
    // The position in lotteryCodes, items before beasts, also picks the container and the cell
    // list, so all three must keep the same order.
    for (std::size_t i = 0; i < std::min(viewContainer.size(), lotteryCodes.size()); ++i) {
        co_await NextFrame();
        const auto entries = Lineup(lotteryCodes[i]);
        viewContainer[i].rooObjectt->SetActive(!entries.empty());
        SetTextKey(viewContainer[i].numLabel, "DIC_AUTO_SEARCH_LABEL_LINEUP_KIND", entries.size());
        cellLists[i].Fill(viewContainer[i].uiTable, cellPrefab, entries,
            [](UIAutoSearchDetailCell& cell, Row<AutoSearchLotteryData> entry) { cell.Setup(*entry); });
    }
}

void UIAutoSearchDetailWindow::OnClickStartAutoSearch()
{
    if (const auto& search = AutoSearchManager::GetInstance()) search->RequestStartAutoResearch();
}

} // namespace yondel
