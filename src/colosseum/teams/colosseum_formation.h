#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/forward.h"

namespace yondel {

class CharacterInventoryInfo;

// The decks of the colosseum, as plain values. Index k names the team with id k + 1, or the slot with number k + 1.
// `isIgnoreEmpty` is for a team of lent characters: all of them have serial 0, and are told apart by their codes.

struct ColosseumFormationSlot {
    using Character = Shared<CharacterInventoryInfo>;

    ColosseumFormationSlot() = default;
    /// The player's own.
    explicit ColosseumFormationSlot(const colosseum_team_slot_struct& slot);
    ColosseumFormationSlot(std::uint32_t num, const colosseum_characterinformation_struct& colosseumChara);
    ColosseumFormationSlot(
        std::uint32_t num, const field_player_information_struct& player_info, const colosseum_team_slot_struct& slot);
    ColosseumFormationSlot(std::uint32_t num, Character characterInfo);

    std::uint32_t TeamId = 0, Slot = 0, Serial = 0;
    /// None also for a serial that the player has no more.
    Character InventoryInfo;

    bool IsEmpty() const { return Serial == 0; }
    /// Of its character, or 0.
    std::uint64_t ItemCode() const;
    /// Somebody stands in it, be he lent.
    bool IsTaken() const { return !IsEmpty() || ItemCode() != 0; }
    void UpdateSerial(std::uint32_t serial, bool isIgnoreEmpty = false);
    void UpdateInventory(Character characterInfo);
    /// Answers the serial that it held.
    std::uint32_t ToEmpty(bool isIgnoreEmpty);
    colosseum_team_slot_struct GetColosseumTeamSlotStruct() const;
};

/// An edit of a slot that it doesn't have changes nothing.
struct ColosseumFormationTeam {
    using Character = Shared<CharacterInventoryInfo>;

    ColosseumFormationTeam() = default;
    explicit ColosseumFormationTeam(const colosseum_team_struct& team);
    ColosseumFormationTeam(const field_player_information_struct& player_info, const colosseum_team_struct& team);
    explicit ColosseumFormationTeam(const std::vector<colosseum_characterinformation_struct>& characters);

    std::uint32_t TeamId = 0;
    std::string TeamName;
    std::vector<ColosseumFormationSlot> FormationSlots; // by their numbers

    ColosseumFormationSlot* Slot(int index);
    const ColosseumFormationSlot* Slot(int index) const;
    /// Slot by slot.
    std::vector<Character> Characters() const;
    /// With its characters looked up anew.
    ColosseumFormationTeam Copy() const;

    void UpdateSerial(int index, std::uint32_t serial);
    void UpdateCharacter(int index, Character inventory);
    /// Exchanges two slots; false when there is nobody to move.
    bool Change(int from, int to, bool isIgnoreEmpty);
    void Delete(int index, bool isIgnoreEmpty);
    void DeleteAll(bool isIgnoreEmpty);

    bool HasCharacter(int index) const;
    bool HasSerial(std::uint32_t serial) const { return GetIndexBySerial(serial) >= 0; }
    /// 0 is found in an empty slot.
    bool IsCharacterInParty(std::uint32_t serial) const;
    // -1 for none.
    int GetIndexBySerial(std::uint32_t serial) const;
    int GetIndexBySerialAndCode(std::uint32_t serial, std::uint64_t itemCode) const;
    int GetCountCharacterExist(bool isIgnoreEmpty) const;
    bool IsAllEmpty() const { return GetCountCharacterExist(false) == 0; }
    bool IsFull() const { return GetCountCharacterExist(false) == std::ssize(FormationSlots); }
    /// Every slot has a character's record.
    bool IsFilled() const;
    colosseum_team_struct GetColosseumTeamStruct() const;
};

struct ColosseumFormation {
    ColosseumFormation() = default;
    ColosseumFormation(
        std::uint32_t maxmember, std::uint32_t activTeamId, const std::vector<colosseum_team_struct>& teams);
    /// Another player's.
    ColosseumFormation(std::uint32_t maxmember, std::uint32_t activTeamId,
        const field_player_information_struct& player_info, const std::vector<colosseum_team_struct>& teams);
    /// One team of ten slots, with these lent characters from the first on.
    static ColosseumFormation OfLent(const std::vector<Shared<CharacterInventoryInfo>>& characters);

    std::uint32_t ActiveTeamId = 1, MaxMember = 0;
    std::vector<ColosseumFormationTeam> FormationTeams;

    ColosseumFormationTeam* Team(int teamIndex);
    const ColosseumFormationTeam* Team(int teamIndex) const;
    int ActiveTeamIndex() const { return static_cast<int>(ActiveTeamId - 1); }
    const ColosseumFormationTeam* GetActiveTeam() const { return Team(ActiveTeamIndex()); }
    void UpdateActiveTeamId(std::uint32_t id) { ActiveTeamId = id; }
    void UpdateSlotInfo(int team, int position, std::uint32_t serial);
    bool IsCharacterInParty(std::uint32_t serial) const;
    void CopyAndAddTeam(std::uint32_t id, const ColosseumFormationTeam& team);
    /// The same team is active, and the teams have the same names and the player's same characters in the same places.
    bool operator==(const ColosseumFormation& other) const;
    /// As they go to the server.
    std::vector<colosseum_team_struct> TeamStructs() const;
};

} // namespace yondel
