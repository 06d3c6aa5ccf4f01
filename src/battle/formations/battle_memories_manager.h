#pragma once
#include "battle/formations/battle_formation.h"
#include "core/common.h"

namespace yondel {

/// Remembers on the device which team the player last used in each battle of the past.
class BattleMemoriesManager : public ManagerBase<BattleMemoriesManager> {
public:
    /// The remembered team, or else the player's usual one.
    static BattleFormation GetFormationData(std::uint64_t memoriesCode);
    static void SaveFormationData(std::uint32_t memoriesCode, const BattleFormationTeam& formationTeam);
};

} // namespace yondel
