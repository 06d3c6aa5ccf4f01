#pragma once
#include "battle/formations/battle_formation_team.h"
#include "battle/formations/formation_character_hp_data.h"

namespace yondel {

/// The player's teams for one kind of battle. A plain value: editing a copy doesn't change the original.
class BattleFormation {
public:
    BattleFormation() = default;
    BattleFormation(std::uint32_t maxMember, std::uint32_t activeId, const std::vector<battleformation_struct>& teams);
    BattleFormation(std::uint32_t maxMember, std::uint32_t activeId, const std::vector<BattleFormationTeam>& teams);
    /// The teams get the ids 1, 2, ...
    BattleFormation(std::uint32_t activeId, const std::vector<war_battle_defense_deck_struct>& decks);

    std::uint32_t ActiveFormationId = 0; // counted from 1
    std::uint32_t MaxMember = 0;         // largest number of members in each team; 0: no limit
    std::vector<BattleFormationTeam> FormationTeams;

    int ActiveFormationIndex() const { return static_cast<int>(ActiveFormationId - 1); }
    /// The team with the id `teamIndex` + 1, or none.
    BattleFormationTeam* Team(int teamIndex);
    const BattleFormationTeam* Team(int teamIndex) const;
    BattleFormationTeam* GetActiveFormation() { return Team(ActiveFormationIndex()); }
    const BattleFormationTeam* GetActiveFormation() const { return Team(ActiveFormationIndex()); }

    void UpdateActiveFormationId(std::uint32_t id) { ActiveFormationId = id; }
    /// Replaces this team by the given one, and makes it the active team.
    void UpdateActiveFormation(int teamIndex, const battleformation_struct& team);
    bool UpdateSlotInfo(int teamIndex, int position, std::uint32_t serial);
    /// Whether the character with this serial is in any of the teams.
    bool IsCharacterInParty(std::uint32_t serial) const;
    /// The leader of the active team.
    Shared<CharacterInventoryInfo> GetLeaderCharacter() const;
    void CheckNullSlots();
    void SortTeamsByFormationId();
    /// Equal when the same team is active and all teams have the same formation and leader, and the same members in the
    /// same places.
    bool operator==(const BattleFormation& other) const;
    /// All teams in the form in which they are sent.
    std::vector<battleformation_struct> GetBattleFormationStructs() const;
};

} // namespace yondel
