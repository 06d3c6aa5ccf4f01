/*
 * Edits and queries one team: numbered slots with character serials, a formation code and a leader
 * named by serial. Slot() goes by a slot's number and not by its position, so sorting the list
 * doesn't change what an index means to the editing methods. LeaderSerial is stored apart from the
 * slots, so a method that refills or empties the leader's slot has to look after it too. Own
 * characters are looked up in the inventory at each query, while an opponent's slot carries its
 * own row.
 */
#include "battle/formations/battle_formation_team.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/lookup.h"
#include "ui/dialog/notices.h"

#include <algorithm>

namespace yondel {

Shared<CharacterInventoryInfo> BattleFormationSlot::InventoryInfo() const
{
    return IsEmpty() || foreignCharacter ? nullptr : ItemInventoryModel::Get().GetCharacterFromSerial(Serial);
}

Row<CharacterData> BattleFormationSlot::CharacterData() const
{
    // The stored row may be null for an unknown opponent. It still ends the search here, because
    // the serial must not be looked up in this player's inventory.
    if (foreignCharacter) return *foreignCharacter;
    const auto owned = InventoryInfo();
    return owned ? owned->Data() : nullptr;
}

void BattleFormationSlot::UpdateSerial(std::uint32_t serial)
{
    if (serial != 0) ShouldPlayFormationEffect = true;
    // Drops another player's row and level, which would otherwise hide the new serial from
    // InventoryInfo().
    ToEmpty();
    Serial = serial;
}

std::uint32_t BattleFormationSlot::ToEmpty()
{
    foreignCharacter.reset();
    Level.reset();
    return std::exchange(Serial, 0);
}

void BattleFormationSlot::SetupCharacterdata(Row<masterdata::CharacterData> row, std::optional<std::uint32_t> level)
{
    foreignCharacter.emplace(row);
    if (level) Level = level;
}

BattleFormationTeam::BattleFormationTeam(const battleformation_struct& team, std::uint32_t maxMember)
    : MaxMember(maxMember)
{
    Update(team, true, true);
}

BattleFormationTeam::BattleFormationTeam(
    const battleformation_struct& team, const std::vector<ForeignCharacter>& characters)
    : BattleFormationTeam(team, 0)
{
    // A slot without a match is marked as foreign too, with a null row, so its serial can't pick
    // up one of the player's own characters.
    for (auto& slot : FormationSlots) {
        const auto found = std::ranges::find(characters, slot.Serial, &ForeignCharacter::Serial);
        if (found != characters.end())
            slot.SetupCharacterdata(found->Data, found->Level);
        else
            slot.SetupCharacterdata(nullptr);
    }
}

BattleFormationTeam::BattleFormationTeam(std::uint32_t formationId, const war_battle_defense_deck_struct& deck)
    : FormationId(formationId), FormationCode(deck.formation_code), LeaderSerial(deck.leader_serial)
{
    // Numbers follow the position in the deck, so a serial of 0 still uses up a number and gives
    // an empty slot.
    for (std::uint32_t number = 0; const std::uint32_t serial : deck.character_serial)
        FormationSlots.emplace_back(formationId, ++number, serial);
}

BattleFormationTeam::BattleFormationTeam(
    const BattleFormationTeam& team, std::uint32_t maxMember, std::uint32_t deckIndex)
    : MaxMember(maxMember), DeckIndex(deckIndex)
{
    Update(team.GetBattleFormationStruct(), true, team.useLeader);
}

void BattleFormationTeam::Update(const battleformation_struct& team, bool shouldUpdateFormationId, bool use)
{
    if (shouldUpdateFormationId) FormationId = team.formation_id;
    FormationCode = team.formation_code;
    LeaderSerial = team.leader_serial;
    // Comes after LeaderSerial is set, because it clears it when `use` is false, and before
    // surplus members are removed, because that spares the leader.
    SetUseLeader(use);
    FormationSlots.clear();
    for (const auto& slot : team.slots) FormationSlots.emplace_back(slot.formation_id, slot.slot, slot.serial);
    SortSlots();
    RemoveMemberOfOverCapacity();
}

battleformation_struct BattleFormationTeam::GetBattleFormationStruct() const
{
    battleformation_struct team{FormationId, FormationCode, LeaderSerial};
    for (const auto& slot : FormationSlots) team.slots.push_back({slot.FormationId, slot.Slot, slot.Serial});
    return team;
}

void BattleFormationTeam::SetUseLeader(bool use)
{
    useLeader = use;
    if (!use) LeaderSerial = 0;
}

const BattleFormationSlot* BattleFormationTeam::Slot(int index) const
{
    if (index < 0) return nullptr;
    const auto found =
        std::ranges::find(FormationSlots, static_cast<std::uint32_t>(index) + 1, &BattleFormationSlot::Slot);
    return found == FormationSlots.end() ? nullptr : &*found;
}

BattleFormationSlot* BattleFormationTeam::Slot(int index)
{
    return const_cast<BattleFormationSlot*>(std::as_const(*this).Slot(index));
}

int BattleFormationTeam::PlaceOf(std::uint32_t serial) const
{
    const auto found = std::ranges::find(FormationSlots, serial, &BattleFormationSlot::Serial);
    return found == FormationSlots.end() ? -1 : static_cast<int>(found - FormationSlots.begin());
}

int BattleFormationTeam::LeaderSlotIndex() const { return PlaceOf(LeaderSerial); }

const BattleFormationSlot* BattleFormationTeam::SlotOf(std::uint32_t serial) const
{
    // GetIndexBySerial rejects 0, for which PlaceOf would find the first empty slot and give a
    // leaderless team a leader's slot.
    const int place = GetIndexBySerial(serial);
    return place < 0 ? nullptr : &FormationSlots[static_cast<std::size_t>(place)];
}

Shared<CharacterInventoryInfo> BattleFormationTeam::Leader() const
{
    const BattleFormationSlot* slot = SlotOf(LeaderSerial);
    return slot ? slot->InventoryInfo() : nullptr;
}

Row<BattleFormationTableData> BattleFormationTeam::FormationData() const
{
    return Find(Master().BattleFormationTable, FormationCode);
}

std::uint32_t BattleFormationTeam::FilledSlotCount() const
{
    return static_cast<std::uint32_t>(std::ranges::count(FormationSlots, false, &BattleFormationSlot::IsEmpty));
}

bool BattleFormationTeam::ContainsBaseCharacterCode(std::uint64_t code) const
{
    return std::ranges::any_of(FormationSlots, [&](const auto& slot) {
        const auto row = slot.CharacterData();
        return row && row->baseCharacterCode == code;
    });
}

bool BattleFormationTeam::HasRarity(int rarity, int number) const
{
    // With rarities 3, 4 and 5, HasRarity(4, 2) counts two members and is true. Members without a
    // row don't count.
    return number <= std::ranges::count_if(FormationSlots, [&](const auto& slot) {
        const auto row = slot.CharacterData();
        return row && row->rarity >= rarity;
    });
}

std::vector<std::uint32_t> BattleFormationTeam::GetCharacters() const
{
    std::vector<std::uint32_t> serials;
    for (const auto& slot : FormationSlots)
        if (!slot.IsEmpty()) serials.push_back(slot.Serial);
    return serials;
}

bool BattleFormationTeam::UpdateSerial(int index, std::uint32_t serial)
{
    BattleFormationSlot* slot = Slot(index);
    if (!slot) return false;
    // A stored team may still have the serial of a leader whom the player no longer owns.
    const bool needsLeader = useLeader && (!IsCharacterInParty(LeaderSerial) || IsLeader(*slot));
    // The slot must be filled first, because UpdateLeaderSerial accepts only members; the copy
    // restores the whole slot if it refuses. It refuses serial 0 as well, so the leader's slot
    // can't be emptied this way, only through Delete.
    const BattleFormationSlot before = *slot;
    slot->UpdateSerial(serial);
    if (!needsLeader || UpdateLeaderSerial(serial)) return true;
    *slot = before;
    return false;
}

bool BattleFormationTeam::CanBeSetLeader(std::uint32_t serial)
{
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(serial);
    return character && !character->IsMonster();
}

bool BattleFormationTeam::UpdateLeaderSerial(std::uint32_t serial)
{
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(serial);
    if (character && character->IsMonster()) Tell("DIC_FORMATION_DIALOG_CHANGE_LEADER_BEAST");
    if (!CanBeSetLeader(serial) || !IsCharacterInParty(serial)) return false;
    LeaderSerial = serial;
    return true;
}

bool BattleFormationTeam::Change(int from, int to)
{
    BattleFormationSlot *source = Slot(from), *target = Slot(to);
    if (!source || !target) return false;
    const std::uint32_t moving = source->Serial;
    // The slots' own UpdateSerial leaves LeaderSerial alone, so the lead moves along with the
    // character.
    source->UpdateSerial(target->Serial);
    target->UpdateSerial(moving);
    return true;
}

bool BattleFormationTeam::Delete(int index, bool forceDelete)
{
    BattleFormationSlot* slot = Slot(index);
    if (!slot) return false;
    // A leader who is not in the inventory counts as an ordinary member and can be removed without
    // forceDelete.
    const bool isLeader = IsLeader(*slot) && slot->InventoryInfo();
    if ((isLeader && !forceDelete) || CharacterCount() < 2) return false;
    slot->ToEmpty();
    // The check above needs two members, so one is left and back() is valid. The last one in list
    // order takes over the lead.
    if (isLeader) LeaderSerial = GetCharacters().back();
    return true;
}

void BattleFormationTeam::RemoveTeamExceptLeader()
{
    // Relies on Delete to refuse the leader and the last member. With members in slots 1 to 4 and
    // the leader in 2, slots 1, 3 and 4 are emptied; without a leader, 4 stays.
    for (int index = 0; index < std::ssize(FormationSlots); ++index) Delete(index, false);
}

void BattleFormationTeam::RemoveMemberOfOverCapacity()
{
    if (MaxMember == 0) return;
    while (FilledSlotCount() > MaxMember) {
        BattleFormationSlot* last = nullptr;
        // With MaxMember 3, members in slots 1 to 5 and the leader in 5, this empties 4 and then
        // 3.
        for (auto& slot : FormationSlots)
            if (!slot.IsEmpty() && !IsLeader(slot) && (!last || slot.Slot > last->Slot)) last = &slot;
        // Reached when each filled slot holds the leader's serial, so there is nobody to remove.
        if (!last) return;
        last->ToEmpty();
    }
}

void BattleFormationTeam::SortSlots() { std::ranges::stable_sort(FormationSlots, {}, &BattleFormationSlot::Slot); }

void BattleFormationTeam::SortByEmptySlot()
{
    // False sorts before true, so members come first. Slot numbers stay as they are, and an index
    // still names the same slot.
    std::ranges::stable_sort(FormationSlots, {}, &BattleFormationSlot::IsEmpty);
}

void BattleFormationTeam::CheckNullSlot()
{
    // New slots go to the end: 1, 2, 4 becomes 1, 2, 4, 3, 5, 6. Appending can invalidate pointers
    // obtained from Slot().
    for (std::uint32_t index = 0; index < NORMAL_BATTLE_FORMATION_MAX_SLOT; ++index)
        if (!Slot(static_cast<int>(index))) FormationSlots.emplace_back(FormationId, index + 1, 0);
}

bool BattleFormationTeam::CheckAndRepairInValidSlot()
{
    std::vector<std::uint32_t> missing;
    std::vector<const BattleFormationSlot*> valid;
    for (std::uint32_t index = 0; index < NORMAL_BATTLE_FORMATION_MAX_SLOT; ++index) {
        // Slot() returns the first slot with a number, so a later duplicate is not in `valid`.
        // With 1, 2, 2, 9 the numbers 3 to 6 are missing; the second 2 becomes 3 and the 9 becomes
        // 4. No slot is added, so 5 and 6 stay missing.
        valid.push_back(Slot(static_cast<int>(index)));
        if (!valid.back()) missing.push_back(index + 1);
    }
    for (auto next = missing.begin(); auto& slot : FormationSlots)
        if (next != missing.end() && std::ranges::count(valid, &slot) == 0) slot.Slot = *next++;
    return !missing.empty();
}

} // namespace yondel
