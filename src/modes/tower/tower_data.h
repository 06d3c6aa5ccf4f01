#pragma once
#include "battle/formations/formation_character_hp_data.h"
#include "core/common.h"
#include "masterdata/records.h"

namespace protocol {
struct tower_playerdata_struct;
}

namespace yondel {

/// Sent as `event_type`. Griffon is the permanent tower; the others have rules for each floor.
enum class TowerType : std::uint32_t { Griffon, Elemental, Beast, Other };

/// The player's progress in a tower.
struct TowerStructData {
    /// If the master data lacks the tower, uses the next one of the same type, without any progress.
    explicit TowerStructData(const tower_playerdata_struct& data);

    TowerType Type;
    std::uint32_t TowerCode;
    std::uint32_t FloorCode; // the next floor to play, from 1
    std::uint32_t HightestFloorCode;
    std::uint64_t TotalScore, TotalClearTime;
    bool IsAllCleared;
    Row<masterdata::TowerData> TowerData;
    std::vector<float> EnemyHpRateList; // the health of the enemies on that floor, in percent
    FormationHpList TowerCharacterList;
    /// In a repeatable tower: the floor that the player has chosen to play again; 0 for none.
    std::uint32_t PickedFloor = 0;

    std::uint32_t SelectedFloor() const
    {
        return PickedFloor != 0 && OrEmpty(TowerData).isRepeatable ? PickedFloor : FloorCode;
    }
    /// The selected floor; none if the tower doesn't have it.
    Row<TowerFloorData> FloorData() const;
    /// The floor up to which the player can skip; none if there is nothing to skip.
    std::optional<std::uint32_t> SkipGoal() const;
    /// From 0 to 1, for gauges.
    float HpOfCharacter(std::uint32_t serial) const;
    float HpOfEnemy(std::uint32_t floor, std::size_t index) const;
};

} // namespace yondel
