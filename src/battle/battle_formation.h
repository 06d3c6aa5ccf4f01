#pragma once
#include <cstdint>

namespace yondel {

/// The player's teams for one kind of battle.
class BattleFormation {
public:
    /// Whether the character of this serial stands in any of them.
    bool IsCharacterInParty(std::uint32_t serial) const;
};

} // namespace yondel
