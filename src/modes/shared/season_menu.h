#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/views/paging.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "core/game_time.h"
#include "core/platform/ui_web_view.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// The player's defence teams, a page for each.
class DefenseDeckPages : public YondelBehaviour, private Paging {
public:
    DefenseDeckPages(); // where the classes of its widgets are known
    /// Pages beyond the teams are empty. `decorate` is called for each member.
    void Show(const std::vector<BattleFormationTeam>& teams, std::size_t pageCount,
        const std::function<void(UITeamFormationCell&)>& decorate = {});
    using Paging::PageIndex;

private:
    void OnCreate() override { ConnectPages(*this, AtEnd::Hides); }

    Field<Template<UITeamDeckViewCell>> pageTemplate{"pageTemplate"};
    CellList<UITeamDeckViewCell> pages;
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
