#include "battle/formations/regulation/ui_regulation_info_window.h"

#include "characters/cells/character_cells.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIRegulationWaveContainer::UIRegulationWaveContainer() = default;

void UIRegulationWaveContainer::SetUp(
    std::uint32_t waveNumber, const std::vector<Row<BattleWaveTableData>>& enemies, bool showStatus)
{
    constexpr std::uint32_t leaderAttribute = 1, bossAttribute = 3;
    SetTextKey(waveLabel, "DIC_CMN_WAVE", waveNumber);
    for (std::size_t place = 0; const auto& cell : enemyCellList) {
        const auto enemy = place < enemies.size() ? enemies[place++] : nullptr;
        const auto mob = enemy ? MobTableHelper::GetMobData(static_cast<std::uint32_t>(enemy->code)) : nullptr;
        UIUtility::SetActive(cell, bool(mob));
        if (!mob) continue;
        cell->SetUpEnemy(*mob, enemy->attribute == leaderAttribute || enemy->attribute == bossAttribute);
        cell->ClearOnTapEvent();
        cell->SetConditionResistInfoAction(mob, showStatus, enemy->level);
    }
}

void UIRegulationInfoWindow::OpenRegulationInfoWindow(Row<BattleTableData> battle, const std::string& title)
{
    WindowManager::CreateAndOpen<&UIRegulationInfoWindow::SetUp>(battle, title, false);
}

void UIRegulationInfoWindow::SetUp(Row<BattleTableData> battle, const std::string& title, bool showStatus)
{
    const BattleTableData& data = OrEmpty(battle);
    UIUtility::SetLabelText(titleLabel, title);
    UIUtility::SetLabelText(bpLabel, std::to_string(data.battlePower));
    std::vector<std::uint64_t> groups(data.waveGroups.begin(), data.waveGroups.end());
    groups.resize(std::min<std::size_t>(groups.size(), data.wavenum));
    std::uint32_t number = 0;
    waves.Fill(pageTable, waveContainer, groups, [&](UIRegulationWaveContainer& wave, std::uint64_t group) {
        wave.SetUp(++number, BattleWaveTableHelper::GetBattleWaveDataEnemyList(group), showStatus);
    });
    ShowPages(0);
}

} // namespace yondel
