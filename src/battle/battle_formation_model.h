#pragma once
#include "battle/battle_formation.h"
#include "core/common.h"

#include <optional>

namespace yondel {

/// The teams that the player has put together.
class BattleFormationModel : public Model {
public:
    static BattleFormationModel& Get() { return GetModel<BattleFormationModel>(); }
    /// Asks the server for them.
    void Initialize();
    BattleFormation BattleFormationInfo() const;
    /// Of the character that leads the team in use.
    std::optional<std::uint32_t> LeaderSerial() const;
};

} // namespace yondel
