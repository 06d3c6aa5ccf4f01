#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/edit_mode.h"

namespace yondel {

enum class SlotMark;

/// What a tap on a character in the list, or on the remove cell, would do.
enum class CharacterMark { Normal, Replace, Delete, Cancel, Disabled };

/// The rules for editing a team. Each change takes two taps: the first selects a slot, a character or the remove cell,
/// the second what to combine it with. A null character stands for the remove cell.
class TeamEdit {
public:
    using Character = Shared<CharacterInventoryInfo>;
    enum class EditStatus { None, FormationTable, CharacterTable, LeftRemove };
    struct Outcome {
        bool isChanged = false;
        Character placed{}; // the character that has been added from the list
    };

    TeamEditMode mode = TeamEditMode::Normal;
    Shared<BattleFormation> formation = Shared<BattleFormation>::Make();
    int teamIndex = 0;
    FormationHpList hpList;
    std::uint32_t battleCode = 0; // the battle whose regulation excludes some characters

    /// None until the teams are known.
    BattleFormationTeam* Team() const { return formation->Team(teamIndex); }
    EditStatus Status() const { return status; }
    /// The selected character, or the one in the selected slot.
    Character SelectedCharacter() const;

    Outcome TapSlot(int index);
    Outcome TapCharacter(const Character& character);
    /// Selects the character even if the list wouldn't let the player do so.
    void SelectAndStartEdit(const Character& character);
    void EndEdit();

    SlotMark MarkOf(const BattleFormationSlot& slot) const;
    CharacterMark MarkOf(const Character& character) const;

private:
    Outcome PlacePickedCharacter(int index);
    Outcome FillPickedSlot(const Character& character);
    Outcome Remove(int index, bool force);
    /// Puts the character into the slot. Returns whether that was allowed; none when the team is full, and the edit
    /// stays open.
    std::optional<bool> Put(int index, const CharacterInventoryInfo& character);
    bool MayRemove() const;

    /// Whether the list greys the character out.
    bool IsDisabledCharacter(const CharacterInventoryInfo& character) const;
    /// Whether the character can't be chosen: it is disabled, or its cell shows another reason.
    bool IsRefused(const CharacterInventoryInfo& character) const;
    bool IsExcludedByRegulation(const CharacterInventoryInfo& character) const;
    /// The slot that holds another style of this hero, or none.
    const BattleFormationSlot* SlotOfOtherStyle(const CharacterInventoryInfo& character) const;
    bool CanTakePickedCharacter(const BattleFormationSlot& slot) const;
    const BattleFormationSlot& PickedSlot() const { return *Team()->Slot(pickedIndex); }

    EditStatus status = EditStatus::None;
    int pickedIndex = 0;
    Character picked;
};

} // namespace yondel
