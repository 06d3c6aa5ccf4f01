#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellTeamFormation;
class UIColosseumTeamFormation;

/// The characters who may join a deck, after the remove cell. They are sorted and filtered by the character window's
/// settings.
class UIColosseumTeamFormationCharacterList : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using Cell = UICharacterCellTeamFormation;

    UIColosseumTeamFormationCharacterList(); // defined where its widgets' classes are complete
    /// Rebuilds the list. It only scrolls back to the start if its characters have changed.
    void SetUp(UIColosseumTeamFormation& editor);
    /// Call this after a change of the team or of the selection.
    void UpdateTeamIcon() { cells.Refresh(); }
    /// From now on the cells show the icon that the filter names instead of the mark of the party.
    void UpdateCellsShowStatus();
    /// The listed characters, in their order.
    std::vector<Character> CharacterInventoryInfoList() const;
    /// The character's cell; null if it isn't visible.
    Cell* GetCharacterCell(const Character& character) const;
    int GetTableColumnNum() const { return tableView->Columns(); }

private:
    std::vector<Character> Entries() const;
    void RefreshTableCell(Cell& cell, const Character& character);
    void OnChangeStyle(const Character& chosen);

    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<Cell>> characterCell{"characterCell"};

    CarouselList<Cell, Character> cells;
    Ref<UIColosseumTeamFormation> uiTeamFormation;
    bool followsFilterIcon = false;
};

} // namespace yondel
