#include "modes/shared/season_menu.h"

#include "characters/menu/character_window.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/web_windows.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"
#include <ranges>

namespace yondel {

DefenseDeckPages::DefenseDeckPages() = default;

void DefenseDeckPages::Show(std::vector<BattleFormationTeam> newTeams, std::size_t pageCount,
    std::function<void(UITeamFormationCell&)> decorate)
{
    teams = std::move(newTeams);
    decorateMember = std::move(decorate);
    pageButtons.Fill(pageButtonTable, pageButtonTemplate, std::views::iota(std::size_t{0}, pageCount),
        [this](UITeamFormationPageButton& button, std::size_t index) {
            button.SetButtonLabelText(std::to_string(index + 1));
            button.SetActiveBadge({});
            button.onClick = [this, index] { TurnTo(index); };
        });
    TurnTo(page < pageCount ? page : 0);
}

void DefenseDeckPages::TurnTo(std::size_t index)
{
    page = index;
    for (std::size_t i = 0; i < pageButtons.size(); ++i) pageButtons[i].SetSelected(i == page);
    if (page >= teams.size()) return deckView->SetupAsEmpty();
    deckView->Setup(&teams[page], TeamEditMode::Normal);
    for (const auto& cell : deckView->GetAllCells())
        if (!cell->SlotInfo.IsEmpty()) SafeInvoke(decorateMember, *cell);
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
    WindowManager::CreateAndOpen<CharacterWindow>([=](CharacterWindow& window) {
        showTeams(window);
        OnceClosed(window, afterwards);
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
        if (time == GameTime()) return "";
        const Calendar local(time.Date(), Zone::Local);
        return TextOf(key, local.month, local.day, local.hour, local.minute);
    };
    UIUtility::SetLabelText(startLabel, text("DIC_WAR_MENU_NEXT_TIME_FORMAT", start));
    UIUtility::SetLabelText(endLabel, text("DIC_WAR_MENU_END_TIME_FORMAT", end));
}

} // namespace yondel
