#pragma once
#include "colosseum/teams/colosseum_formation.h"

namespace yondel {

/// What a tap on a slot would do.
enum class SlotMark { None, Disabled, Join, Replace, Move, Cancel, Remove };

/// Edits a deck by two taps: first on a slot, a character or the remove cell, then on the target. A null character
/// stands for the remove cell.
class DeckEdit {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// What was tapped first: nothing, a taken slot, a character, an empty slot, or the remove cell.
    enum class EditStatus { None, FormationTable, CharacterTable, SlotTable, LeftRemove };
    enum class CharacterMark { Normal, Replace, Delete, Cancel, Disabled, NotSelect };

    std::optional<ColosseumFormation> formation;
    int teamIndex = 0;
    /// The deck's characters are lent, so their codes tell them apart.
    bool isLent = false;

    /// The team being edited; null before the teams have arrived.
    ColosseumFormationTeam* Team() { return formation ? formation->Team(teamIndex) : nullptr; }
    const ColosseumFormationTeam* Team() const { return formation ? formation->Team(teamIndex) : nullptr; }
    EditStatus Status() const { return status; }
    const Character& SelectedCharacter() const { return pickedCharacter; }

    void TapSlot(int index);
    void TapCharacter(const Character& character);
    void End();
    /// Fills the team with the strongest of these characters, the strongest first.
    void AutoSet(std::vector<Character> characters);
    void Clear();

    SlotMark MarkOfSlot(int index) const;
    CharacterMark MarkOf(const Character& character) const;

private:
    /// -1 if the character isn't in the team.
    int SlotOf(const Character& character) const;
    /// If the character is in the team already, the two slots are swapped.
    void Place(const Character& character, int index);
    void ChooseForPickedSlot(const Character& character);
    bool IsLastMember() const { return Team()->GetCountCharacterExist(isLent) < 2; }
    /// Whether a slot other than `index` holds another style of the same hero: a team has only one style of each hero.
    bool ClashesOutside(const Character& character, int index) const;

    EditStatus status = EditStatus::None;
    int pickedSlot = 0;
    Character pickedCharacter;
};

} // namespace yondel
