/*
 * Declares a cell that shows one team and the window that lists such cells. The window gives each
 * cell a callback and holds one from its own caller, so a choice travels from cell to window to
 * caller.
 */
#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/views/team_summary.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UITeamFormationCell;

/// One of the player's teams, its leader first.
class UITeamDeckSelectCell : public YondelBehaviour, private TeamSummary {
public:
    void SetUp(const BattleFormationTeam& team, std::function<void()> onSelect);
    void OnClickSelectButton() { SafeInvoke(onSelectDeck); }

private:
    Field<Ref<UILabel>> deckIndexLabel{"deckIndexLabel"}, deckNameLabel{"deckNameLabel"};
    Field<Ref<UITable>> memberTable{"memberTable"};
    Field<Template<UITeamFormationCell>> memberTemplate{"memberTemplate"};
    Handler<&UITeamDeckSelectCell::OnClickSelectButton> click;

    CellList<UITeamFormationCell> members;
    std::function<void()> onSelectDeck;
};

/// Lets the player choose one of their normal teams.
class UITeamDeckSelectWindow : public FieldWindow {
public:
    // The callback receives the team with its place in the list, counted from 0, as DeckIndex. It
    // runs before the window closes.
    void SetUp(const std::string& title, std::function<void(const BattleFormationTeam&)> onSelect);

private:
    void OnAppear() override;
    void OnReceiveInfo(const BattleFormation& formation);

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UITable>> tableView{"tableView"};
    Field<Template<UITeamDeckSelectCell>> teamDeckSelectCellBase{"teamDeckSelectCellBase"};

    CellList<UITeamDeckSelectCell> cells;
    // Set before the cells are filled, and looked up at the tap, not when a cell is made.
    std::function<void(const BattleFormationTeam&)> onSelectDeck;
};

} // namespace yondel
