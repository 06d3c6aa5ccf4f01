#pragma once
#include "core/platform/ui_web_view.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// Base of a mode's main menu. It hides the other menus, and reloads its data when the player returns to it.
class ModeMenu : public FieldWindow {
public:
    void Open() override;

protected:
    /// Subclasses that override this must call it.
    void OnAppear() override;
    virtual void Reload() = 0;

    /// Closes the menu and opens the team editor; the menu opens again when the editor closes.
    void EditTeam(std::function<void(CharacterWindow&)> showTeam);
    void OpenPage(UIWebView::UrlType page);
    /// A callback that opens the menu again if it is closed, and reloads its data.
    std::function<void()> ComeBack();
};

} // namespace yondel
