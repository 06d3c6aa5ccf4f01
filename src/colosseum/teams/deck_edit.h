#pragma once
#include "colosseum/teams/colosseum_formation.h"

namespace yondel {

/// What a tap on a slot would do.
enum class SlotMark { None, Disabled, Join, Replace, Move, Cancel, Remove };

/// A deck is changed by two taps: on a slot, a character or the cell that removes, and then on the target. The cell
/// that removes is the character none.
class DeckEdit {
public:
    using Character = Shared<CharacterInventoryInfo>;
    /// What was tapped first: nothing, a taken slot, a character, an empty slot, the cell that removes.
    enum class EditStatus { None, FormationTable, CharacterTable, SlotTable, LeftRemove };
    enum class CharacterMark { Normal, Replace, Delete, Cancel, Disabled, NotSelect };

    std::optional<ColosseumFormation> formation;
    int teamIndex = 0;
    /// The characters are lent, and told apart by their codes.
    bool isLent = false;

    /// The one that is edited; none before the teams have come.
    ColosseumFormationTeam* Team() { return formation ? formation->Team(teamIndex) : nullptr; }
    const ColosseumFormationTeam* Team() const { return formation ? formation->Team(teamIndex) : nullptr; }
    EditStatus Status() const { return status; }
    const Character& SelectedCharacter() const { return pickedCharacter; }

    void TapSlot(int index);
    void TapCharacter(const Character& character);
    void End();
    /// With the strongest of these, the strongest first.
    void AutoSet(std::vector<Character> characters);
    void Clear();

    SlotMark MarkOfSlot(int index) const;
    CharacterMark MarkOf(const Character& character) const;

private:
    /// -1 when he is in none.
    int SlotOf(const Character& character) const;
    /// When he is in the team already, the two slots change places.
    void Place(const Character& character, int index);
    void ChooseForPickedSlot(const Character& character);
    bool IsLastMember() const { return Team()->GetCountCharacterExist(isLent) < 2; }
    /// Another style of his is in the team, and not in this slot: a team has one style of each hero.
    bool ClashesOutside(const Character& character, int index) const;

    EditStatus status = EditStatus::None;
    int pickedSlot = 0;
    Character pickedCharacter;
};

} // namespace yondel
