#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/edit_mode.h"

namespace yondel {

enum class SlotMark;

/// What a tap on a character of the list, or on its remove cell, would do.
enum class CharacterMark { Normal, Replace, Delete, Cancel, Disabled };

/// The rules by which the player changes a team. Each change takes two taps: he picks a slot, a character or the remove
/// cell, and then what that goes with. A character that is none stands for the remove cell.
class TeamEdit {
public:
    using Character = Shared<CharacterInventoryInfo>;
    enum class EditStatus { None, FormationTable, CharacterTable, LeftRemove };
    struct Outcome {
        bool isChanged = false;
        Character placed{}; // who has come from the list
    };

    TeamEditMode mode = TeamEditMode::Normal;
    Shared<BattleFormation> formation = Shared<BattleFormation>::Make();
    int teamIndex = 0;
    FormationHpList hpList;
    std::uint32_t battleCode = 0; // whose regulation excludes some characters

    /// None while the teams are not known.
    BattleFormationTeam* Team() const { return formation->Team(teamIndex); }
    EditStatus Status() const { return status; }
    /// The picked one, or who stands in the picked slot.
    Character SelectedCharacter() const;

    Outcome TapSlot(int index);
    Outcome TapCharacter(const Character& character);
    /// Picks him whether the list would let the player or not.
    void SelectAndStartEdit(const Character& character);
    void EndEdit();

    SlotMark MarkOf(const BattleFormationSlot& slot) const;
    CharacterMark MarkOf(const Character& character) const;

private:
    Outcome PlacePickedCharacter(int index);
    Outcome FillPickedSlot(const Character& character);
    Outcome Remove(int index, bool force);
    /// None when the edit stays open.
    std::optional<bool> Put(int index, const CharacterInventoryInfo& character);
    bool MayRemove() const;

    /// The list shows him greyed out.
    bool IsDisabledCharacter(const CharacterInventoryInfo& character) const;
    /// For that, or for a reason that his cell tells in its own way.
    bool IsRefused(const CharacterInventoryInfo& character) const;
    bool IsExcludedByRegulation(const CharacterInventoryInfo& character) const;
    /// Where another style of this hero stands, or none.
    const BattleFormationSlot* SlotOfOtherStyle(const CharacterInventoryInfo& character) const;
    bool CanTakePickedCharacter(const BattleFormationSlot& slot) const;
    const BattleFormationSlot& PickedSlot() const { return *Team()->Slot(pickedIndex); }

    EditStatus status = EditStatus::None;
    int pickedIndex = 0;
    Character picked;
};

} // namespace yondel
