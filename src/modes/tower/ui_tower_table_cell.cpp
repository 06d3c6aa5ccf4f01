/*
 * Draws one floor of a tower by comparing its number with the player's progress, and passes on the
 * player's choice of floor. SetUp stores the floor row before it calls DrawEnemyGrid, which reads
 * it, as do the click handlers.
 */
#include "modes/tower/ui_tower_table_cell.h"

#include "items/inventory_windows/parameter_regulation_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "modes/tower/tower_floor_windows.h"
#include "modes/tower/tower_manager.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void UITowerGridMobCell::SetUp(const MobData& mob, std::optional<float> hp)
{
    characterIcon->Set(mob.Icon());
    SetActive(hpBar, hp.has_value());
    hpBar->SetValue(hp.value_or(1));
}

void UITowerTableCell::SetUp(Row<TowerFloorData> floor, const TowerStructData& tower, std::function<void()> onPicked)
{
    // With a FloorCode of 7, floor 6 is cleared, 7 is current and 8 is neither. Once all is
    // cleared, floor 7 is both, and the cleared effect wins.
    const bool isCurrent = floor->floor == tower.FloorCode,
               isCleared = floor->floor < tower.FloorCode || tower.IsAllCleared;
    const bool isRepeatable = tower.TowerData->isRepeatable;
    floorData = floor;
    // Only a repeatable tower lets the player choose, and only up to the current floor.
    picked = isRepeatable && (isCurrent || isCleared) ? std::move(onPicked) : nullptr;
    SetTextKey(labelFloorNumber, "DIC_TOWERMENU_FLOOR_NUMBER_FORMAT", floor->floor);
    SetActive(selectFloorEffect, floor->floor == tower.SelectedFloor());
    SetActive(clearedFloorEffect, isCleared);
    SetActive(currentFloorEffect, isCurrent && !isCleared);
    SetActive(restrictedSprite,
        tower.Type != TowerType::Griffon && !ParameterRegulationHelper::GetRegulationList(floor->battleCode).empty());
    DrawEnemyGrid(tower, isRepeatable || !isCleared);
}

void UITowerTableCell::DrawEnemyGrid(const TowerStructData& tower, bool showsEnemies)
{
    std::size_t used = 0;
    // `i` is the enemy's place on the floor and `used` the next cell. If the second of three codes
    // has no mob data, the third enemy takes cell 1 but still asks for the HP at index 2.
    for (std::size_t i = 0; showsEnemies && i < floorData->enemyCodes.size(); ++i) {
        const auto mob = MobTableHelper::GetMobData(floorData->enemyCodes[i]);
        if (!mob) continue;
        if (used == enemyCellList.size()) enemyCellList.emplace_back(&mobCell.Make(&mobGrid->transform));
        UITowerGridMobCell& cell = *enemyCellList[used++];
        cell.object.SetActive(true);
        cell.SetUp(
            *mob, tower.TowerData->saveEnemy ? std::optional(tower.HpOfEnemy(floorData->floor, i)) : std::nullopt);
    }
    // Cells left from a fuller floor are hidden and kept for reuse.
    for (; used < enemyCellList.size(); ++used) SetActive(enemyCellList[used], false);
    mobGrid->Reposition();
}

void UITowerTableCell::OnClickFloor()
{
    if (!picked) return;
    // The floor is selected first, so that the callback already finds the new choice.
    TowerManager::GetInstance()->SelectFloor(floorData->floor);
    SafeInvoke(picked);
}

void UITowerTableCell::OnClickInformation() { OpenTowerFloorDetail(floorData); }

} // namespace yondel
