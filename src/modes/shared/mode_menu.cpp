/*
 * Opens a mode's main menu in place of the current game menu window, and brings the player back to
 * it from the team editor or a web page. Both ways back end in Reload, which the subclass
 * supplies.
 */
#include "modes/shared/mode_menu.h"

#include "characters/menu/character_window.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/web_windows.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

void ModeMenu::Open()
{
    if (auto* gameMenu = WindowManager::GetWindow<UIGameMenu>(WindowIndex::GameMenu))
        gameMenu->ReplaceCurrentWindow(*this);
    FieldWindow::Open();
}

void ModeMenu::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow, WindowIndex::ChatWindow,
        {WindowIndex::FieldMenu, Part::SwitchHomeButton}, {WindowIndex::FieldMenu, Part::HideFieldUIElements},
        {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}});
}

std::function<void()> ModeMenu::ComeBack()
{
    // Bound to the object's life and not to its being open, since the menu is closed while the
    // editor is shown. If it is open already, it only reloads.
    return WhileAlive(*this, [this] {
        if (!IsOpen() && ThisWindowIndex) WindowManager::Open(*ThisWindowIndex);
        Reload();
    });
}

void ModeMenu::EditTeam(std::function<void(CharacterWindow&)> showTeam)
{
    Close();
    WindowManager::CreateAndOpen<CharacterWindow>(
        [showTeam = std::move(showTeam), comeBack = ComeBack()](CharacterWindow& window) {
            showTeam(window);
            window.SetWayBack(comeBack);
        });
}

void ModeMenu::OpenPage(UIWebView::UrlType page)
{
    // Bound to the open menu: if the menu closes before the web page does, nothing is reloaded.
    const std::function<void()> reload = WhileAlive(WhileOpen(), [this] { Reload(); });
    UIWebViewWindow::OpenWindow(
        UIWebView::GetUrl(page, {}, true), [reload](UIWebViewWindow& window) { OnceClosed(window, reload); });
}

} // namespace yondel
