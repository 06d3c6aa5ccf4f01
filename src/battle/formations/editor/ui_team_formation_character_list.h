#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterCellTeamFormation;
class UITeamFormation;

/// The characters from whom the player chooses, after the cell that takes somebody out. They are sorted and filtered as
/// the character window says.
class UITeamFormationCharacterList : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UITeamFormationCharacterList(); // where the classes of its widgets are known

    /// Lists them anew. It goes back to the start only when they are others than before.
    void SetUp(UITeamFormation& editor);
    /// After a change of the team, of the characters, or of the icon that the filter asks for.
    void UpdateCellsShowStatus() { cells.Refresh(); }
    /// What a tap on each would do now.
    void ShowMarks();
    /// The first that is listed, or none.
    Character FindByBaseCode(std::uint64_t baseCharacterCode) const;
    /// None unless it is seen.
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
