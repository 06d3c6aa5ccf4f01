#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <vector>

namespace yondel {

/// The remaining HP of a character in modes where damage is kept between battles.
struct FormationCharacterHpData {
    static constexpr float DEFAULT_HP_VALUE = 1; // the gauge of a character that hasn't fought yet

    /// How often the character may still fight in the enigma. Only set for the enigma's team.
    struct EnigmaUse {
        std::uint32_t JoinedEnigmaCode = 0, LimitUsedCount = 0, usedCount = 0;
        std::uint32_t RemainingUseCount() const { return LimitUsedCount - std::min(usedCount, LimitUsedCount); }
    };

    std::uint32_t Serial = 0;
    float HpRate = 100; // in percent, but in wars a share from 0 to 1
    std::optional<EnigmaUse> Enigma;

    /// Reads the server's record of a character in the tower, a dungeon or a war.
    static FormationCharacterHpData Of(const auto& character) { return {character.serial, character.hprate}; }

    bool IsDead() const { return HpRate <= 0; }
    /// The share that gauges show: in whole tenths, and at least 0.1 for living characters.
    float HunderedFloorHPRate() const
    {
        const float share = HpRate / 100;
        return share > 0 && share < 0.1f ? 0.1f : std::floor(share * 10) / 10;
    }
};

using FormationHpList = std::vector<FormationCharacterHpData>;

inline const FormationCharacterHpData* FindHpData(const FormationHpList& list, std::uint32_t serial)
{
    const auto found = std::ranges::find(list, serial, &FormationCharacterHpData::Serial);
    return found == list.end() ? nullptr : &*found;
}

} // namespace yondel
