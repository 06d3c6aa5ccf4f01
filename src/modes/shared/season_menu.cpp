/*
 * Holds what the season menus have in common: pages of defence teams, and a base window that hides
 * other menus, leads to the team editor, opens help and writes the season's dates.
 * DefenseDeckPages fills its pages from the caller's teams, while the window's helpers pass
 * control on to other windows.
 */
#include "modes/shared/season_menu.h"

#include "characters/menu/character_window.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/web_windows.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include <ranges>

namespace yondel {

DefenseDeckPages::DefenseDeckPages() = default;

void DefenseDeckPages::Show(const std::vector<BattleFormationTeam>& teams, std::size_t pageCount,
    const std::function<void(UITeamFormationCell&)>& decorate)
{
    // Makes a cell for each page rather than for each team: with 1 team and 3 pages, the pages
    // with index 1 and 2 are set up as empty.
    pages.Fill(pageTable, pageTemplate, std::views::iota(std::size_t{0}, pageCount),
        [&](UITeamDeckViewCell& page, std::size_t index) {
            if (index >= teams.size()) return page.SetupAsEmpty();
            page.Setup(&teams[index], TeamEditMode::Normal);
            for (const auto& cell : page.GetAllCells())
                if (!cell->SlotInfo.IsEmpty()) SafeInvoke(decorate, *cell);
        });
    // Stays on the page that was open, so that showing the teams again doesn't move the player to
    // another one.
    ShowPages(PageIndex());
}

void SeasonMenu::OnAppear()
{
    using enum WindowIndex;
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({FieldMenu, GameMenu, ExpandMap, QuestList, DungeonResultWindow, QuestDetailWindow,
        LotteryPurchaseDialog, InformationFromBattleDefeat, SnsPhotoModeWindow, SnsFellaryDialog, EventSceneMenu,
        ChatWindow, BattleMain, StoneDetailWindow, {FieldMenu, Part::SwitchHomeButton},
        {FieldMenu, Part::HideFieldUIElements}, {FieldMenu, Part::ForceCloseFieldMenuBar}});
}

void SeasonMenu::EditDefense(std::function<void(CharacterWindow&)> showTeams, std::function<void()> afterwards)
{
    Close();
    // Copies both functions and captures nothing of this menu, which has been closed by now.
    // Functions that use the menu themselves must allow for that.
    WindowManager::CreateAndOpen<CharacterWindow>([=](CharacterWindow& window) {
        showTeams(window);
        window.SetWayBack(afterwards);
    });
}

void SeasonMenu::OpenHelp(UIWebView::UrlType page)
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(page, {}, true), [](UIWebViewWindow&) {});
}

void SeasonMenu::ShowSeasonDates(
    const Ref<UILabel>& startLabel, GameTime start, const Ref<UILabel>& endLabel, GameTime end)
{
    const auto text = [](std::string_view key, GameTime time) -> std::string {
        // The label is still written, so an empty text replaces the date it had before.
        if (time == GameTime()) return "";
        const Calendar local(time.Date(), Zone::Local);
        return TextOf(key, local.month, local.day, local.hour, local.minute);
    };
    UIUtility::SetLabelText(startLabel, text("DIC_WAR_MENU_NEXT_TIME_FORMAT", start));
    UIUtility::SetLabelText(endLabel, text("DIC_WAR_MENU_END_TIME_FORMAT", end));
}

} // namespace yondel
