#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "protocol/structs_forward.h"

namespace yondel {

class CharacterInventoryInfo;

// The decks of the colosseum, as plain values. Index k refers to the team with id k + 1, or to the slot with number k +
// 1. `isIgnoreEmpty` is for a team of lent characters: they all have serial 0, so their codes tell them apart.

struct ColosseumFormationSlot {
    using Character = Shared<CharacterInventoryInfo>;

    ColosseumFormationSlot() = default;
    /// Reads a slot of the player's own deck.
    explicit ColosseumFormationSlot(const colosseum_team_slot_struct& slot);
    ColosseumFormationSlot(std::uint32_t num, const colosseum_characterinformation_struct& colosseumChara);
    ColosseumFormationSlot(
        std::uint32_t num, const field_player_information_struct& player_info, const colosseum_team_slot_struct& slot);
    ColosseumFormationSlot(std::uint32_t num, Character characterInfo);

    std::uint32_t TeamId = 0, Slot = 0, Serial = 0;
    /// Null also if the player no longer has the character with this serial.
    Character InventoryInfo;

    bool IsEmpty() const { return Serial == 0; }
    /// The character's item code, or 0.
    std::uint64_t ItemCode() const;
    /// Whether the slot holds a character, owned or lent.
    bool IsTaken() const { return !IsEmpty() || ItemCode() != 0; }
    void UpdateSerial(std::uint32_t serial, bool isIgnoreEmpty = false);
    void UpdateInventory(Character characterInfo);
    /// Returns the serial that the slot held.
    std::uint32_t ToEmpty(bool isIgnoreEmpty);
    colosseum_team_slot_struct GetColosseumTeamSlotStruct() const;
};

/// One deck. Edits of slots that it doesn't have are ignored.
struct ColosseumFormationTeam {
    using Character = Shared<CharacterInventoryInfo>;

    ColosseumFormationTeam() = default;
    explicit ColosseumFormationTeam(const colosseum_team_struct& team);
    ColosseumFormationTeam(const field_player_information_struct& player_info, const colosseum_team_struct& team);
    explicit ColosseumFormationTeam(const std::vector<colosseum_characterinformation_struct>& characters);

    std::uint32_t TeamId = 0;
    std::string TeamName;
    std::vector<ColosseumFormationSlot> FormationSlots; // in the order of their numbers

    ColosseumFormationSlot* Slot(int index);
    const ColosseumFormationSlot* Slot(int index) const;
    /// The characters of the deck, one entry for each slot.
    std::vector<Character> Characters() const;
    /// A copy whose characters are looked up again in the player's inventory.
    ColosseumFormationTeam Copy() const;

    void UpdateSerial(int index, std::uint32_t serial);
    void UpdateCharacter(int index, Character inventory);
    /// Swaps two slots; false if there is no character to move.
    bool Change(int from, int to, bool isIgnoreEmpty);
    void Delete(int index, bool isIgnoreEmpty);
    void DeleteAll(bool isIgnoreEmpty);

    bool HasCharacter(int index) const;
    bool HasSerial(std::uint32_t serial) const { return GetIndexBySerial(serial) >= 0; }
    /// True for serial 0 if a slot is empty.
    bool IsCharacterInParty(std::uint32_t serial) const;
    // These functions return -1 if there is no such slot.
    int GetIndexBySerial(std::uint32_t serial) const;
    int GetIndexBySerialAndCode(std::uint32_t serial, std::uint64_t itemCode) const;
    int GetCountCharacterExist(bool isIgnoreEmpty) const;
    bool IsAllEmpty() const { return GetCountCharacterExist(false) == 0; }
    bool IsFull() const { return GetCountCharacterExist(false) == std::ssize(FormationSlots); }
    /// Whether every slot has a character record.
    bool IsFilled() const;
    colosseum_team_struct GetColosseumTeamStruct() const;
};

struct ColosseumFormation {
    ColosseumFormation() = default;
    ColosseumFormation(
        std::uint32_t maxmember, std::uint32_t activTeamId, const std::vector<colosseum_team_struct>& teams);
    /// Reads another player's decks.
    ColosseumFormation(std::uint32_t maxmember, std::uint32_t activTeamId,
        const field_player_information_struct& player_info, const std::vector<colosseum_team_struct>& teams);
    /// One team of ten slots, which these lent characters fill from the first slot on.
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
    /// Equal if the same team is active, and all teams have the same names and the same characters in the same slots.
    bool operator==(const ColosseumFormation& other) const;
    /// The records to send to the server.
    std::vector<colosseum_team_struct> TeamStructs() const;
};

} // namespace yondel
