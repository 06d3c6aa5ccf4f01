/*
 * Runs the two-tap editing of a deck as a small state machine. The first tap stores a status with
 * the picked slot or character, the second changes the team, and End returns to the idle state.
 * MarkOfSlot and MarkOf tell the interface what a tap would do, and the tap handlers consult them
 * too, so a change to a mark can also change which taps are accepted. AutoSet and Clear change the
 * team without touching the pick.
 */
#include "colosseum/teams/deck_edit.h"

#include "battle/formations/battle_power_utility.h"
#include "characters/character_inventory_info.h"

namespace yondel {

void DeckEdit::End()
{
    status = EditStatus::None;
    pickedCharacter = nullptr;
}

int DeckEdit::SlotOf(const Character& character) const
{
    return isLent ? Team()->GetIndexBySerialAndCode(character->Serial, character->ItemCode)
                  : Team()->GetIndexBySerial(character->Serial);
}

void DeckEdit::Place(const Character& character, int index)
{
    // A character already in the team has to trade places with the target; writing them there
    // directly would leave them in two slots.
    if (const int from = SlotOf(character); from >= 0)
        Team()->Change(from, index, isLent);
    else
        Team()->UpdateCharacter(index, character);
}

void DeckEdit::TapSlot(int index)
{
    // A tap on a disabled slot is ignored and keeps the first pick, so the player can still choose
    // another target.
    if (!Team() || !Team()->Slot(index) || MarkOfSlot(index) == SlotMark::Disabled) return;
    const bool isTaken = Team()->Slot(index)->IsTaken();
    switch (status) {
    case EditStatus::None:
        status = isTaken ? EditStatus::FormationTable : EditStatus::SlotTable;
        pickedSlot = index;
        return;
    case EditStatus::FormationTable:
        Team()->Change(pickedSlot, index, isLent);
        break;
    case EditStatus::CharacterTable:
        Place(pickedCharacter, index);
        break;
    case EditStatus::SlotTable:
        // MarkOfSlot disables every slot but the picked one in this state, so getting here means
        // that the same empty slot was tapped again, which cancels.
        break;
    case EditStatus::LeftRemove:
        // An empty slot leaves the remove mode on, except in a lent deck, where Delete is called
        // and the edit ends.
        if (!isTaken && !isLent) return;
        Team()->Delete(index, isLent);
    }
    End();
}

void DeckEdit::TapCharacter(const Character& character)
{
    if (!Team()) return;
    switch (status) {
    case EditStatus::None:
        status = character ? EditStatus::CharacterTable : EditStatus::LeftRemove;
        pickedCharacter = character;
        return;
    case EditStatus::FormationTable:
    case EditStatus::SlotTable:
        return ChooseForPickedSlot(character);
    case EditStatus::CharacterTable:
    case EditStatus::LeftRemove:
        // Only a second tap on the same cell cancels. For the remove cell both sides are null, so
        // they match as well.
        if (character == pickedCharacter) End();
    }
}

void DeckEdit::ChooseForPickedSlot(const Character& character)
{
    if (MarkOf(character) == CharacterMark::NotSelect || (!character && status == EditStatus::SlotTable)) return;
    // Three cases remain: a character from elsewhere is placed, while the slot's own character or
    // the remove cell empties the slot. The last member stays, and the tap then merely ends the
    // edit.
    if (character && SlotOf(character) != pickedSlot)
        Place(character, pickedSlot);
    else if (!IsLastMember())
        Team()->Delete(pickedSlot, isLent);
    End();
}

void DeckEdit::AutoSet(std::vector<Character> characters)
{
    if (!Team()) return;
    std::ranges::stable_sort(characters, {}, [](const Character& character) {
        // Negating the power puts the strongest first, and the lower code wins a tie: powers 500,
        // 300 and 500 with codes 9, 1 and 4 give the codes 4, 9, 1. The widening to 64 bits comes
        // before the minus, so an unsigned power can't wrap. No entry may be null.
        return std::pair(-std::int64_t{BattlePowerUtility::GetCharacterBattlePower(*character)}, character->ItemCode);
    });
    Clear();
    for (int index = 0; const Character& character : characters) Team()->UpdateCharacter(index++, character);
}

void DeckEdit::Clear()
{
    if (Team()) Team()->DeleteAll(isLent);
}

bool DeckEdit::ClashesOutside(const Character& character, int index) const
{
    const auto isStyle = [hero = character->OriginalBaseCode()](const ColosseumFormationSlot& slot) {
        return hero != 0 && slot.InventoryInfo && slot.InventoryInfo->OriginalBaseCode() == hero;
    };
    const auto* target = Team()->Slot(index);
    // A newcomer may replace the other style of their hero but not join it: if slot 2 holds that
    // hero, slot 2 is allowed and slot 0 clashes. Characters already in the team only move, and a
    // base code of 0 never clashes.
    return !isLent && SlotOf(character) < 0 && !(target && isStyle(*target)) &&
           std::ranges::any_of(Team()->FormationSlots, isStyle);
}

SlotMark DeckEdit::MarkOfSlot(int index) const
{
    const auto* slot = Team() ? Team()->Slot(index) : nullptr;
    if (!slot) return SlotMark::None;
    switch (status) {
    case EditStatus::None:
        break;
    case EditStatus::FormationTable:
        return index == pickedSlot ? SlotMark::Cancel : slot->IsTaken() ? SlotMark::Replace : SlotMark::Move;
    case EditStatus::SlotTable:
        return index == pickedSlot ? SlotMark::Cancel : SlotMark::Disabled;
    case EditStatus::CharacterTable:
        // `pickedCharacter` can't be null in this state, since TapCharacter enters it only with a
        // character; SlotOf relies on that.
        if (SlotOf(pickedCharacter) == index || ClashesOutside(pickedCharacter, index)) return SlotMark::Disabled;
        return slot->IsTaken() ? SlotMark::Replace : SlotMark::Join;
    case EditStatus::LeftRemove:
        if (slot->IsTaken()) return SlotMark::Remove;
    }
    return SlotMark::None;
}

DeckEdit::CharacterMark DeckEdit::MarkOf(const Character& character) const
{
    using enum CharacterMark;
    if (status == EditStatus::None || !Team()) return Normal;
    if (status == EditStatus::CharacterTable || status == EditStatus::LeftRemove)
        return character == pickedCharacter ? Cancel : Disabled;
    if (!character) return status == EditStatus::SlotTable || IsLastMember() ? Disabled : Normal;
    // Tapping the character who is already in the picked slot takes them out, unless nobody else
    // would be left.
    if (SlotOf(character) == pickedSlot) return IsLastMember() ? Cancel : Delete;
    return ClashesOutside(character, pickedSlot) ? NotSelect : Replace;
}

} // namespace yondel
