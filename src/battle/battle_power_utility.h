#pragma once
#include <cstdint>
#include <map>

namespace yondel {

class CharacterInventoryInfo;

/// How strong somebody is, as one number.
struct BattlePowerUtility {
    static std::uint32_t GetCharacterBattlePower(const CharacterInventoryInfo& character);
    static std::uint32_t GetYondelBattlePower();
    /// Of the team in use.
    static std::uint32_t GetActivePartyBattlePower();
    // What the player's profile shows.
    static std::uint32_t GetTotalBattlePowerForProfile();
    static std::uint32_t GetPartyBattlePowerForProfile();
    /// The serial of his strongest character, and its power.
    static std::pair<std::uint32_t, std::uint32_t> GetCharacterBattlePowerForProfile();
    /// By serial, those that have changed since the last call.
    static std::map<std::uint32_t, std::uint32_t> GetUpdateCharacterBp();
};

} // namespace yondel
