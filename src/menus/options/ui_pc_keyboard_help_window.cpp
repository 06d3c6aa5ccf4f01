/*
 * Runs the window with the keyboard help: opening it returns the pages to the start, and the Help
 * key closes it while it is open.
 */
#include "menus/options/ui_pc_keyboard_help_window.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"

namespace yondel {

UIPcKeyboardHelpWindow::UIPcKeyboardHelpWindow() = default;

std::vector<ShortcutKeyCode> UIPcKeyboardHelpWindow::UsingKeyCodes() const
{
    return {ShortcutKeyCode::Help, ShortcutKeyCode::ExpandMap, ShortcutKeyCode::Chat1, ShortcutKeyCode::Chat2};
}

void UIPcKeyboardHelpWindow::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
    SetUp();
}

void UIPcKeyboardHelpWindow::Close()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Close();
}

void UIPcKeyboardHelpWindow::SetUp()
{
    // Open calls this each time, but the pager takes the pictures only once. Later openings just
    // scroll back to index 0.
    if (!pager->IsInitialized()) pager->Initialize(pictures);
    pager->ScrollToIndex(0);
}

void UIPcKeyboardHelpWindow::OnUpdate()
{
    if (!GetKeyOnHeatTime(ShortcutKeyCode::Help)) return;
    Close();
    ResetHeatTime(); // otherwise the same key press would open the window again
}

} // namespace yondel
