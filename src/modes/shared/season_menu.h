#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/views/paging.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "core/game_time.h"
#include "core/platform/ui_web_view.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// The player's defence teams, one at a time.
class DefenseDeckPages : public YondelBehaviour {
public:
    DefenseDeckPages(); // where the classes of its widgets are known
    /// Pages beyond the teams are empty. `decorate` is called for each member that comes into sight.
    void Show(std::vector<BattleFormationTeam> newTeams, std::size_t pageCount,
        std::function<void(UITeamFormationCell&)> decorate = {});
    int PageIndex() const { return static_cast<int>(page); }

private:
    void TurnTo(std::size_t index);

    Field<Ref<UITeamDeckViewCell>> deckView{"deckView"};
    Field<Ref<UITable>> pageButtonTable{"pageButtonTable"};
    Field<Template<UITeamFormationPageButton>> pageButtonTemplate{"pageButtonTemplate"};
    CellList<UITeamFormationPageButton> pageButtons;
    std::vector<BattleFormationTeam> teams;
    std::function<void(UITeamFormationCell&)> decorateMember;
    std::size_t page = 0;
};

/// Base of the menus of war and arena, which have the screen to themselves.
class SeasonMenu : public FieldWindow {
protected:
    /// Heirs call it.
    void OnAppear() override;
    /// Gives way to the character window. `afterwards` runs when that is closed.
    void EditDefense(std::function<void(CharacterWindow&)> showTeams, std::function<void()> afterwards);
    static void OpenHelp(UIWebView::UrlType page);
    /// A time of 0 is not told.
    static void ShowSeasonDates(
        const Ref<UILabel>& startLabel, GameTime start, const Ref<UILabel>& endLabel, GameTime end);
};

} // namespace yondel
