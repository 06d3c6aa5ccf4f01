/*
 * Runs team editing as a small state machine: the first tap moves the status away from None, and
 * the second completes or cancels the change. A slot tapped first is kept as pickedIndex, a
 * character tapped first as picked, and the remove cell as LeftRemove with no picked character.
 * The MarkOf functions derive from the same state what each cell displays, and TapSlot consults
 * the slot's mark before acting, so display and behaviour must be changed together. Most functions
 * dereference Team(), which the public entry points check first.
 */
#include "battle/formations/editor/team_edit.h"

#include "battle/formations/views/ui_team_formation_cell.h"
#include "characters/auto_training_model.h"
#include "characters/character_inventory_info.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "modes/enigma_model.h"
#include "ui/dialog/notices.h"

namespace yondel {
namespace {

using enum TeamEdit::EditStatus;

// Slots are numbered from 1 and indexes from 0, so slot 1 has index 0.
int IndexOf(const BattleFormationSlot& slot) { return static_cast<int>(slot.Slot - 1); }

} // namespace

// pickedIndex keeps its old value, which does no harm because it is read only while the status is
// FormationTable.
void TeamEdit::EndEdit()
{
    status = None;
    picked = nullptr;
}

TeamEdit::Character TeamEdit::SelectedCharacter() const
{
    return status == FormationTable ? PickedSlot().InventoryInfo() : picked;
}

void TeamEdit::SelectAndStartEdit(const Character& character)
{
    if (!character || !Team()) return;
    status = CharacterTable;
    picked = character;
}

TeamEdit::Outcome TeamEdit::TapSlot(int index)
{
    const BattleFormationSlot* slot = Team() ? Team()->Slot(index) : nullptr;
    if (!slot || MarkOf(*slot) == SlotMark::Disabled) return {};
    switch (status) {
    case None:
        status = FormationTable;
        pickedIndex = index;
        return {};
    case FormationTable: {
        // Tapping the selected slot again finds the same serial, skips Change and just ends the
        // edit.
        const bool isChanged = slot->Serial != PickedSlot().Serial && Team()->Change(pickedIndex, index);
        EndEdit();
        return {isChanged};
    }
    case CharacterTable:
        return PlacePickedCharacter(index);
    case LeftRemove:
        // An empty slot leaves the remove mode on, because Remove is what ends the edit.
        return slot->IsEmpty() ? Outcome() : Remove(index, HasTrait(mode, ModeTrait::LeaderCanLeave));
    }
    return {};
}

TeamEdit::Outcome TeamEdit::TapCharacter(const Character& character)
{
    if (!Team() || (character && AutoTrainingModel::Get().IsCharacterInTrainingProgress(character->Serial))) return {};
    if (status == FormationTable) return FillPickedSlot(character);
    if (status != None) {
        // In LeftRemove picked is null, so a second tap on the remove cell matches it and cancels,
        // just as a second tap on a picked character does.
        if (character == picked) EndEdit();
    } else if (!character) {
        if (MayRemove()) status = LeftRemove;
    } else if (!IsRefused(*character)) {
        SelectAndStartEdit(character);
    }
    return {};
}

TeamEdit::Outcome TeamEdit::PlacePickedCharacter(int index)
{
    // Copied because EndEdit clears picked, while the outcome still has to report who was placed.
    const Character character = picked;
    const std::optional<bool> isPut = Put(index, *character);
    // When the team is full Put returns none, and the character stays picked so that an occupied
    // slot can be tapped instead.
    if (isPut) EndEdit();
    return isPut == true ? Outcome{true, character} : Outcome();
}

TeamEdit::Outcome TeamEdit::FillPickedSlot(const Character& character)
{
    const bool carriesHp = HasTrait(mode, ModeTrait::RefusesDead);
    if (!character && Team()->IsLeader(PickedSlot()) && !carriesHp) return {};
    // Tapping the member already in the slot removes it, like the remove cell. Only the remove
    // cell forces the deletion, and only in Tower.
    if (!character || character->Serial == PickedSlot().Serial)
        return MayRemove() ? Remove(pickedIndex, !character && mode == TeamEditMode::Tower) : Outcome();
    if (IsRefused(*character)) return {};
    const std::optional<bool> isPut = Put(pickedIndex, *character);
    // A placement that was not allowed (false) closes the edit only in modes with RefusesDead;
    // elsewhere the slot stays selected for another choice.
    if (isPut == true || (isPut && carriesHp)) EndEdit();
    return isPut == true ? Outcome{true, character} : Outcome();
}

std::optional<bool> TeamEdit::Put(int index, const CharacterInventoryInfo& character)
{
    BattleFormationTeam& team = *Team();
    // A member of this team trades places instead of being added twice: bringing the one in slot 3
    // to index 0 calls Change(0, 2).
    if (const BattleFormationSlot* present = team.SlotOf(character.Serial))
        return team.Change(index, IndexOf(*present));
    // Replacing a member doesn't enlarge the team, so the limit matters only for an empty slot.
    if (team.HasCharacter(index) || team.CanAddMember()) return team.UpdateSerial(index, character.Serial);
    Tell("DIC_FORMATION_LIMIT_OVER");
    return std::nullopt;
}

TeamEdit::Outcome TeamEdit::Remove(int index, bool force)
{
    EndEdit();
    return {Team()->Delete(index, force)};
}

// Also notifies the player when removal is forbidden, so call it in response to a tap and not
// while drawing marks.
bool TeamEdit::MayRemove() const
{
    if (mode == TeamEditMode::InstanceDungeonField) Tell("DIC_INSTANCE_DUNGEON_CANNOT_DELETE_MEMBER");
    return mode != TeamEditMode::InstanceDungeonField;
}

bool TeamEdit::IsRefused(const CharacterInventoryInfo& character) const
{
    const FormationCharacterHpData* record = FindHpData(hpList, character.Serial);
    // A character without an HP record passes the check for dead ones.
    return IsDisabledCharacter(character) || (HasTrait(mode, ModeTrait::RefusesDead) && record && record->IsDead()) ||
           (mode == TeamEditMode::Enigma && !EnigmaModel::Get().IsAvailableCharacter(character.Serial)) ||
           (mode == TeamEditMode::WarAtk && IsCharacterUsed(mode, character.Serial));
}

bool TeamEdit::IsDisabledCharacter(const CharacterInventoryInfo& character) const
{
    const BattleFormationTeam& team = *Team();
    // The first member of an empty team can't be a monster.
    if (team.IsAllEmpty() && character.IsMonster()) return true;
    const bool isElsewhere =
        formation->IsCharacterInParty(character.Serial) && !team.IsCharacterInParty(character.Serial);
    if (HasTrait(mode, ModeTrait::Defends) && isElsewhere) return true;
    if (mode == TeamEditMode::ElementTower && IsExcludedByRegulation(character)) return true;
    // Another style of a team member can only replace that member.
    const BattleFormationSlot* otherStyle = status == FormationTable ? SlotOfOtherStyle(character) : nullptr;
    return otherStyle && otherStyle != &PickedSlot();
}

bool TeamEdit::IsExcludedByRegulation(const CharacterInventoryInfo& character) const
{
    using enum RegulationCategoryType;
    std::optional<bool> isOfWantedKind, isSpecified;
    for (const auto& row : RegulationTeamTableHelper::GetRegulationTeamFromBattle(battleCode)) {
        const RegulationCategoryType category = row->GetRegulationCategoryType();
        // Only the first row of this category counts. A limitedType of 0 admits heroes, any other
        // value admits monsters.
        if (category == HeroOrBeast && !isOfWantedKind)
            isOfWantedKind = character.IsMonster() == (row->limitedType != 0);
        // Several rows add up: being listed in one of them is enough.
        if (category == SpecifiedOnly)
            isSpecified = isSpecified == true || std::ranges::count(row->argument, character.BaseCharacterCode()) > 0;
        // Excludes a monster whose base character is already in the team, unless this very monster
        // is the member.
        if (category == IgnoreSameBeast && character.IsMonster() && !Team()->IsCharacterInParty(character.Serial) &&
            Team()->ContainsBaseCharacterCode(character.BaseCharacterCode()))
            return true;
    }
    // The kind decides if a row set it, then the list of specified characters; with neither, the
    // character is allowed. A hero under limitedType 0 therefore passes even if a list omits it.
    return !isOfWantedKind.value_or(isSpecified.value_or(true));
}

const BattleFormationSlot* TeamEdit::SlotOfOtherStyle(const CharacterInventoryInfo& character) const
{
    // Code 0 is turned away because it would match any slot whose data also carries 0.
    if (character.OriginalBaseCode() == 0 || Team()->IsCharacterInParty(character.Serial)) return nullptr;
    for (const auto& slot : Team()->FormationSlots)
        if (OrEmpty(slot.CharacterData()).originalBaseCode == character.OriginalBaseCode()) return &slot;
    return nullptr;
}

bool TeamEdit::CanTakePickedCharacter(const BattleFormationSlot& slot) const
{
    if (slot.Serial == picked->Serial) return false;
    // A monster may take the leader's slot only in modes with RefusesDead.
    if (picked->IsMonster() && Team()->IsLeader(slot) && !HasTrait(mode, ModeTrait::RefusesDead)) return false;
    const BattleFormationSlot* otherStyle = SlotOfOtherStyle(*picked);
    // If another style is in slot 2, only slot 2 can take the picked character, which keeps both
    // styles from ending up in one team.
    return !otherStyle || otherStyle->Slot == slot.Slot;
}

SlotMark TeamEdit::MarkOf(const BattleFormationSlot& slot) const
{
    switch (status) {
    case None:
        break;
    case FormationTable:
        return IndexOf(slot) == pickedIndex ? SlotMark::Cancel : slot.IsEmpty() ? SlotMark::Move : SlotMark::Replace;
    case CharacterTable:
        return !CanTakePickedCharacter(slot) ? SlotMark::Disabled : slot.IsEmpty() ? SlotMark::Join : SlotMark::Replace;
    case LeftRemove:
        // TapSlot passes the same trait to Remove as force, so a leader that isn't disabled here
        // is deleted with force.
        if (Team()->IsLeader(slot) && !HasTrait(mode, ModeTrait::LeaderCanLeave)) return SlotMark::Disabled;
        return slot.IsEmpty() ? SlotMark::None : SlotMark::Remove;
    }
    return SlotMark::None;
}

CharacterMark TeamEdit::MarkOf(const Character& character) const
{
    using Mark = CharacterMark;
    if (!Team()) return Mark::Disabled;
    if (status == CharacterTable || status == LeftRemove) return character == picked ? Mark::Cancel : Mark::Disabled;
    if (status == None) return character && IsDisabledCharacter(*character) ? Mark::Disabled : Mark::Normal;
    const BattleFormationSlot& slot = PickedSlot();
    const bool isLeader = Team()->IsLeader(slot);
    if (!character) return slot.IsEmpty() || (isLeader && mode != TeamEditMode::Tower) ? Mark::Disabled : Mark::Normal;
    // The leader's own cell reads Cancel and another member's Delete, yet a tap on either reaches
    // Remove without force where removal is permitted.
    if (character->Serial == slot.Serial) return isLeader ? Mark::Cancel : Mark::Delete;
    return IsDisabledCharacter(*character) ? Mark::Disabled : Mark::Replace;
}

} // namespace yondel
