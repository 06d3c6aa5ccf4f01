#pragma once
#include "battle/formations/formation_character_hp_data.h"
#include "core/common.h"
#include "masterdata/records.h"

namespace protocol {
struct tower_playerdata_struct;
}

namespace yondel {

/// Travels as `event_type`. Griffon is the standing tower; the others have rules for each floor.
enum class TowerType : std::uint32_t { Griffon, Elemental, Beast, Other };

/// How far the player has come in a tower.
struct TowerStructData {
    /// For a tower that the master data lack, the next one of that type, not begun.
    explicit TowerStructData(const tower_playerdata_struct& data);

    TowerType Type;
    std::uint32_t TowerCode;
    std::uint32_t FloorCode; // the next to play, from 1
    std::uint32_t HightestFloorCode;
    std::uint64_t TotalScore, TotalClearTime;
    bool IsAllCleared;
    Row<masterdata::TowerData> TowerData;
    std::vector<float> EnemyHpRateList; // on that floor, in percent
    FormationHpList TowerCharacterList;
    /// In a repeatable tower, one that the player wants to play again; 0 for none.
    std::uint32_t PickedFloor = 0;

    std::uint32_t SelectedFloor() const
    {
        return PickedFloor != 0 && OrEmpty(TowerData).isRepeatable ? PickedFloor : FloorCode;
    }
    /// Of the selected floor; none when the tower has no such.
    Row<TowerFloorData> FloorData() const;
    /// Up to which floor the player can skip; none when there is nothing to skip.
    std::optional<std::uint32_t> SkipGoal() const;
    /// For gauges, from 0 to 1.
    float HpOfCharacter(std::uint32_t serial) const;
    float HpOfEnemy(std::uint32_t floor, std::size_t index) const;
};

} // namespace yondel
