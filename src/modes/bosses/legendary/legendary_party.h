#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

namespace yondel {

struct LegendaryBossDisplayCharacterInfo {
    Row<masterdata::CharacterData> CharacterData; // none in an empty slot
    std::uint32_t Level = 1;
};

/// A member of the party that is about to fight a legendary boss, with the member's team.
struct LegendaryBossDisplayFormationInfo {
    LegendaryBossDisplayFormationInfo() = default;
    /// Data that the message lacks come from the member's entry in the field party, or without a party from the player.
    explicit LegendaryBossDisplayFormationInfo(const legendaryboss_team_member_struct& member);

    LegendaryBossReadyStatus Status = LegendaryBossReadyStatus::Blank;
    bool IsSelf = false, IsPartyLeader = false;
    std::uint32_t AccountId = 0;
    std::string PlayerName;
    guild_display_information_struct GuildDisplayInfo;
    LegendaryBossDisplayCharacterInfo FieldCharacterInfo;
    std::uint64_t FormationCode = 0;
    std::vector<LegendaryBossDisplayCharacterInfo> PartyCharaterInfos; // one for each slot of the team

private:
    void TakeFromParty();
    void TakeFromPlayer();
    void SetTeam(std::uint64_t formationCode, const std::vector<field_party_character_struct>& characters);
};

using LegendaryParty = std::vector<LegendaryBossDisplayFormationInfo>;

/// Why a party must stop preparing.
enum class WindowShouldCloseType { None, IsLocked, LeaderNoJoinArea };
WindowShouldCloseType CheckChallenge(const LegendaryParty& party);

/// Whether this character, at any rarity, is in more than one slot.
bool IsUsedTwice(const LegendaryParty& party, Row<CharacterData> character);
bool HasDuplicate(const LegendaryParty& party);

} // namespace yondel
