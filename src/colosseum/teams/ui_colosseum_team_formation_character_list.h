#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellTeamFormation;
class UIColosseumTeamFormation;

/// The characters who may join a deck, after the cell that takes somebody out. They are sorted and filtered as the
/// character window says.
class UIColosseumTeamFormationCharacterList : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    using Cell = UICharacterCellTeamFormation;

    UIColosseumTeamFormationCharacterList(); // where the classes of its widgets are known
    /// Lists them anew. It goes back to the start only when they are others than before.
    void SetUp(UIColosseumTeamFormation& editor);
    /// After a change of the team or of what has been picked.
    void UpdateTeamIcon() { cells.Refresh(); }
    /// From now on they show the icon that the filter asks for, and not their cost.
    void UpdateCellsShowStatus();
    /// In the order in which they are listed.
    std::vector<Character> CharacterInventoryInfoList() const;
    /// None unless it is seen.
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
