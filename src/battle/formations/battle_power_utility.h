#pragma once
#include "core/shared.h"
#include "protocol/structs_forward.h"

#include <cstdint>
#include <map>
#include <vector>

namespace yondel {

class BattleFormationTeam;
class CharacterInventoryInfo;

/// Computes battle power, the strength of a character, team or yondel as one number.
struct BattlePowerUtility {
    static std::uint32_t GetCharacterBattlePower(const CharacterInventoryInfo& character);
    /// The battle power of the player's own yondel; 0 without a yondel, and before the player has entered the field.
    static std::uint32_t GetYondelBattlePower();
    static std::uint32_t GetYondelBattlePower(
        std::uint32_t level, const std::vector<protocol::equip_yondel_parts_struct>& parts);
    static float GetFormationCorrectionValue(std::uint64_t formationCode);
    /// The team's battle power together with that of a yondel: the player's own, or the given one.
    static std::uint32_t GetPartyBattlePower(const BattleFormationTeam& team);
    static std::uint32_t GetPartyBattlePower(const BattleFormationTeam& team, std::uint32_t yondelBp);
    static std::uint32_t GetPartyBattlePower(
        std::uint32_t totalCharaBp, std::uint32_t yondelBp, std::uint64_t formationCode);
    /// `deck` are the characters in the deck's slots, some of which may be empty.
    static std::uint32_t GetTotalBattlePowerForColosseumNpc(const std::vector<Shared<CharacterInventoryInfo>>& deck);
    /// The battle power of the player's active team.
    static std::uint32_t GetActivePartyBattlePower();
    // The battle powers that the player's profile shows.
    static std::uint32_t GetTotalBattlePowerForProfile();
    static std::uint32_t GetPartyBattlePowerForProfile();
    /// Serial and power of the player's strongest character.
    static std::pair<std::uint32_t, std::uint32_t> GetCharacterBattlePowerForProfile();
    /// The battle powers that are new or have changed since the last call, keyed by the characters' serials.
    static std::map<std::uint32_t, std::uint32_t> GetUpdateCharacterBp();
};

} // namespace yondel
