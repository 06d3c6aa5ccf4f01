/*
 * Turns the server's progress message into a TowerStructData, tied to the tower's master data, and
 * answers from it which floor is selected, how far the player can skip and how much health is
 * left.
 */
#include "modes/tower/tower_data.h"

#include "core/game_time.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

TowerStructData::TowerStructData(const tower_playerdata_struct& data)
    : Type(TowerType(data.event_type)), TowerCode(data.towercode), FloorCode(data.floor),
      HightestFloorCode(data.highest_floor), TotalScore(data.total_score), TotalClearTime(data.total_cleartime),
      IsAllCleared(data.clear_top_floor)
{
    for (const auto& character : data.characters) TowerCharacterList.push_back(FormationCharacterHpData::Of(character));
    // Must come before TowerData is looked up, since it may change TowerCode. Floors counted in
    // the unknown tower mean nothing in its replacement, so they drop to 0.
    if (!TowerTableHelper::GetTowerData(TowerCode)) {
        TowerCode = TowerTableHelper::FindTowerCodeByEventType(data.event_type, GameTime::UnixTimeNow());
        TotalClearTime = HightestFloorCode = FloorCode = 0;
    }
    TowerData = TowerTableHelper::GetTowerData(TowerCode);
    if (!TowerData) return;
    // A finished tower that can't be repeated moves one past the floor sent: 10 becomes 11, and
    // the list of enemy health stays empty.
    if (IsAllCleared && !TowerData->isRepeatable)
        FloorCode = data.floor + 1;
    else
        EnemyHpRateList = data.enemyhprate;
}

Row<TowerFloorData> TowerStructData::FloorData() const
{
    return TowerTableHelper::GetFloorData(TowerCode, SelectedFloor());
}

std::optional<std::uint32_t> TowerStructData::SkipGoal() const
{
    // The goal stands in the row of the highest floor reached. A goal of 20 is returned while
    // FloorCode is 5, but not once it is 20.
    const std::uint32_t goal = OrEmpty(TowerTableHelper::GetFloorData(TowerCode, HightestFloorCode)).skipableFloor;
    return FloorCode < goal ? std::optional(goal) : std::nullopt;
}

float TowerStructData::HpOfCharacter(std::uint32_t serial) const
{
    const FormationCharacterHpData* kept = FindHpData(TowerCharacterList, serial);
    return kept ? kept->HunderedFloorHPRate() : FormationCharacterHpData::DEFAULT_HP_VALUE;
}

float TowerStructData::HpOfEnemy(std::uint32_t floor, std::size_t index) const
{
    // On a floor other than FloorCode, or without an entry in the list, an enemy counts as unhurt.
    return floor == FloorCode && index < EnemyHpRateList.size() ? EnemyHpRateList[index] / 100 : 1;
}

} // namespace yondel
