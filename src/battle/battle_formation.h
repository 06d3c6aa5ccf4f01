#pragma once
#include <cstdint>

namespace yondel {

/// The player's teams for one kind of battle.
class BattleFormation {
public:
    /// Whether the character of this serial stands in any of them.
    bool IsCharacterInParty(std::uint32_t serial) const;
    int ActiveFormationIndex() const;
};

/// What is left of a character where wounds are kept between battles.
struct FormationCharacterHpData {
    std::uint32_t Serial = 0;
    float HpRate = 100; // in percent
};

} // namespace yondel
