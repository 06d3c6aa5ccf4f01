#pragma once
#include "battle/battle_formation.h"
#include "core/common.h"
#include "core/shared.h"

#include <optional>

namespace yondel {

class CharacterInventoryInfo;

/// The teams that the player has put together.
class BattleFormationModel : public Model {
public:
    static BattleFormationModel& Get() { return GetModel<BattleFormationModel>(); }
    /// Asks the server for them.
    void Initialize();
    BattleFormation BattleFormationInfo() const;
    /// Of the character that leads the team in use.
    std::optional<std::uint32_t> LeaderSerial() const;
    /// Of those who stand in the team in use.
    std::vector<std::uint64_t> ActiveCharacterCodes() const;
    /// The places of the team in use; none where nobody stands.
    std::vector<Shared<CharacterInventoryInfo>> ActiveTeamCharacters() const;
    Event<const BattleFormation&> OnReceiveInfo;
    /// The codes of those that he has learnt.
    std::vector<std::uint64_t> OwnBattleFormationList() const;
};

} // namespace yondel
