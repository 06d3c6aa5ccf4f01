#pragma once
#include "core/shared.h"
#include "protocol/forward.h"

#include <cstdint>
#include <map>
#include <vector>

namespace yondel {

class BattleFormationTeam;
class CharacterInventoryInfo;

/// How strong somebody is, as one number.
struct BattlePowerUtility {
    static std::uint32_t GetCharacterBattlePower(const CharacterInventoryInfo& character);
    /// Of the player's own; 0 before he is in the field.
    static std::uint32_t GetYondelBattlePower();
    static std::uint32_t GetYondelBattlePower(
        std::uint32_t level, const std::vector<protocol::equip_yondel_parts_struct>& parts);
    static float GetFormationCorrectionValue(std::uint64_t formationCode);
    /// With the player's yondel, or with one of this power.
    static std::uint32_t GetPartyBattlePower(const BattleFormationTeam& team);
    static std::uint32_t GetPartyBattlePower(const BattleFormationTeam& team, std::uint32_t yondelBp);
    static std::uint32_t GetPartyBattlePower(
        std::uint32_t totalCharaBp, std::uint32_t yondelBp, std::uint64_t formationCode);
    /// Of the characters in a deck's slots, of which some may be empty.
    static std::uint32_t GetTotalBattlePowerForColosseumNpc(const std::vector<Shared<CharacterInventoryInfo>>& deck);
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
