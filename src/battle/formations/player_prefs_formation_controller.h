#pragma once
#include "battle/battle_formation.h"

#include <optional>
#include <string>

namespace yondel {

class BattleFormationTeam;

/// Teams that the account keeps on the device under one key, each by a code.
class PlayerPrefsFormationController {
public:
    explicit PlayerPrefsFormationController(std::string prefsKey) : PrefsKey(std::move(prefsKey)) {}
    std::string PrefsKey;

    /// None when there is none of this code, or it can't fight any more.
    std::optional<BattleFormation> GetValidFormation(std::uint32_t serialCode);
    void Save(std::uint32_t serialCode, const std::string& name, const BattleFormationTeam& team);
};

} // namespace yondel
