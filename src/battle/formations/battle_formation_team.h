#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include <optional>

namespace yondel {

class CharacterInventoryInfo;

/// One place of a team. It stores only the character's serial, so it needs no update when the inventory changes.
class BattleFormationSlot {
public:
    BattleFormationSlot() = default;
    BattleFormationSlot(std::uint32_t formationId, std::uint32_t slot, std::uint32_t serial)
        : FormationId(formationId), Slot(slot), Serial(serial)
    {
    }

    std::uint32_t FormationId = 0;
    std::uint32_t Slot = 0;                 // counted from 1
    std::uint32_t Serial = 0;               // 0: empty
    std::optional<std::uint32_t> Level;     // only for another player's character
    bool ShouldPlayFormationEffect = false; // a character has just been placed here

    bool IsEmpty() const { return Serial == 0; }
    /// The character in this slot if it is one of the player's own, else null.
    Shared<CharacterInventoryInfo> InventoryInfo() const;
    Row<masterdata::CharacterData> CharacterData() const;

    void UpdateSerial(std::uint32_t serial);
    /// Empties the slot and returns the serial of the character that was in it.
    std::uint32_t ToEmpty();
    /// Places another player's character, whose serial means nothing in this player's inventory.
    void SetupCharacterdata(Row<masterdata::CharacterData> row, std::optional<std::uint32_t> level = {});

private:
    std::optional<Row<masterdata::CharacterData>> foreignCharacter;
};

/// Characters in the places of a formation, with a leader. An index is a slot's number minus one, unless said
/// otherwise.
class BattleFormationTeam {
public:
    static constexpr std::uint32_t NORMAL_BATTLE_FORMATION_MAX_SLOT = 6;

    struct ForeignCharacter {
        std::uint32_t Serial = 0;
        Row<CharacterData> Data;
        std::uint32_t Level = 0;
    };

    BattleFormationTeam() = default;
    BattleFormationTeam(const battleformation_struct& team, std::uint32_t maxMember);
    /// The team of an opponent in the arena or a war.
    BattleFormationTeam(const battleformation_struct& team, const std::vector<ForeignCharacter>& characters);
    BattleFormationTeam(std::uint32_t formationId, const war_battle_defense_deck_struct& deck);
    BattleFormationTeam(const BattleFormationTeam& team, std::uint32_t maxMember, std::uint32_t deckIndex);

    std::uint32_t FormationId = 0; // counted from 1
    std::uint64_t FormationCode = 0;
    std::uint32_t LeaderSerial = 0; // 0: none
    std::vector<BattleFormationSlot> FormationSlots;
    std::uint32_t MaxMember = 0; // 0: no limit
    std::uint32_t DeckIndex = 0; // index of the team from which this one was copied

    bool UseLeader() const { return useLeader; }
    void SetUseLeader(bool use);

    /// None when the team has no such slot.
    BattleFormationSlot* Slot(int index);
    const BattleFormationSlot* Slot(int index) const;
    /// None when no member has this serial.
    const BattleFormationSlot* SlotOf(std::uint32_t serial) const;
    // Indices into the list of slots, or -1. Without a leader, LeaderSlotIndex is that of the first empty slot.
    int LeaderSlotIndex() const;
    int GetIndexBySerial(std::uint32_t serial) const { return serial == 0 ? -1 : PlaceOf(serial); }

    bool IsLeader(const BattleFormationSlot& slot) const { return !slot.IsEmpty() && slot.Serial == LeaderSerial; }
    Shared<CharacterInventoryInfo> Leader() const;
    /// None when the code belongs to no formation.
    Row<BattleFormationTableData> FormationData() const;
    std::uint32_t FilledSlotCount() const;
    std::uint32_t CharacterCount() const { return FilledSlotCount(); }
    bool CanAddMember() const { return MaxMember == 0 || FilledSlotCount() < MaxMember; }
    bool IsAllEmpty() const { return FilledSlotCount() == 0; }
    bool IsFull() const { return FilledSlotCount() == FormationSlots.size(); }
    bool IsCharacterInParty(std::uint32_t serial) const { return SlotOf(serial) != nullptr; }
    bool HasCharacter(int index) const { return Slot(index) && !Slot(index)->IsEmpty(); }
    bool ContainsBaseCharacterCode(std::uint64_t code) const;
    /// Whether at least `number` members have at least this rarity.
    bool HasRarity(int rarity, int number) const;
    /// The serials of all members.
    std::vector<std::uint32_t> GetCharacters() const;
    battleformation_struct GetBattleFormationStruct() const;

    void Update(const battleformation_struct& team, bool shouldUpdateFormationId, bool use);
    void UpdateFormationCode(std::uint64_t code) { FormationCode = code; }
    /// A character who takes the leader's place, or joins a team without a leader, becomes the leader. Returns false,
    /// without a change, when they can't lead.
    bool UpdateSerial(int index, std::uint32_t serial);
    /// The serial must be a member's. If it is a monster, the player is told that it can't lead.
    bool UpdateLeaderSerial(std::uint32_t serial);
    static bool CanBeSetLeader(std::uint32_t serial);
    /// Moves a member or swaps two; the leader stays the leader.
    bool Change(int from, int to);
    /// Never removes the last member, and the leader only with `forceDelete`.
    bool Delete(int index, bool forceDelete);
    void RemoveTeamExceptLeader();
    /// Removes members from the last slot on until the team fits MaxMember. The leader always stays.
    void RemoveMemberOfOverCapacity();
    void SortByEmptySlot();
    /// Appends the slots that a normal team needs and this one lacks.
    void CheckNullSlot();
    /// Slots whose number is a duplicate or out of range get the missing numbers. False when no number was missing.
    bool CheckAndRepairInValidSlot();

private:
    int PlaceOf(std::uint32_t serial) const;
    void SortSlots();

    bool useLeader = true;
};

} // namespace yondel
