#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellTeamFormation;
class UITeamFormation;

/// The characters that can be put into the team, after the cell that removes a member. They are sorted and filtered by
/// the settings of the character window.
class UITeamFormationCharacterList : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UITeamFormationCharacterList(); // defined where the classes of its widgets are complete

    /// Rebuilds the list. It scrolls back to the start only if the characters have changed.
    void SetUp(UITeamFormation& editor);
    /// Call after a change of the team, the characters or the filter's icon setting.
    void UpdateCellsShowStatus() { cells.Refresh(); }
    /// Updates what a tap on each cell would do.
    void ShowMarks();
    /// The first listed character with this base code, or none.
    Character FindByBaseCode(std::uint64_t baseCharacterCode) const;
    /// None when the character's cell isn't visible.
    UICharacterCellTeamFormation* GetCell(std::uint32_t serial) const;
    void ScrollToSelectedCharacter(const Character& character);

private:
    std::vector<Character> Entries() const;
    void RefreshTableCell(UICharacterCellTeamFormation& cell, const Character& character);
    void ShowCharacter(UICharacterCellTeamFormation& cell, const Character& character) const;
    void ShowKeptHp(UICharacterCellTeamFormation& cell, const CharacterInventoryInfo& character) const;
    void ShowMark(UICharacterCellTeamFormation& cell) const;
    void OnClickCell(UICharacterCellTeamFormation& cell);
    void OnChangeStyle(const Character& chosen);

    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UICharacterCellTeamFormation>> characterCell{"characterCell"};

    CarouselList<UICharacterCellTeamFormation, Character> cells;
    Ref<UITeamFormation> uiTeamFormation;
};

} // namespace yondel
