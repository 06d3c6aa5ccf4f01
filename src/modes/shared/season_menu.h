#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/views/paging.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "core/game_time.h"
#include "core/platform/ui_web_view.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// The player's defence teams, one on each page.
class DefenseDeckPages : public YondelBehaviour, private Paging {
public:
    DefenseDeckPages(); // defined where its widgets' classes are complete
    /// If there are fewer teams than pages, the last pages are empty. `decorate` is called for each member.
    void Show(const std::vector<BattleFormationTeam>& teams, std::size_t pageCount,
        const std::function<void(UITeamFormationCell&)>& decorate = {});
    using Paging::PageIndex;

private:
    void OnCreate() override { ConnectPages(*this, AtEnd::Hides); }

    Field<Template<UITeamDeckViewCell>> pageTemplate{"pageTemplate"};
    CellList<UITeamDeckViewCell> pages;
};

/// Base of the menus of war and arena, which hide the other menus.
class SeasonMenu : public FieldWindow {
protected:
    /// Subclasses that override this must call it.
    void OnAppear() override;
    /// Closes the menu and opens the team editor. `afterwards` is called when the editor closes.
    void EditDefense(std::function<void(CharacterWindow&)> showTeams, std::function<void()> afterwards);
    static void OpenHelp(UIWebView::UrlType page);
    /// A time of 0 is hidden.
    static void ShowSeasonDates(
        const Ref<UILabel>& startLabel, GameTime start, const Ref<UILabel>& endLabel, GameTime end);
};

} // namespace yondel
