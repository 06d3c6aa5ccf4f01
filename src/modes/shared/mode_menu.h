#pragma once
#include "core/platform/ui_web_view.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterWindow;

/// Base of a mode's main menu. It has the screen to itself, and loads anew when the player comes back to it.
class ModeMenu : public FieldWindow {
public:
    void Open() override;

protected:
    /// Heirs call it.
    void OnAppear() override;
    virtual void Reload() = 0;

    /// Gives way to the character window, until that is closed.
    void EditTeam(std::function<void(CharacterWindow&)> showTeam);
    void OpenPage(UIWebView::UrlType page);
    /// For a callback that may come while the menu is closed.
    std::function<void()> ComeBack();
};

} // namespace yondel
