/*
 * Gives developers a window with the characters' values and a way into a battle against a team
 * chosen by its code.
 */
#include "colosseum/menus/debug_pages.h"

#include "characters/menu/character_window.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIDebugColosseumMenu::OnClickChatactersStatus() { WindowManager::CreateAndOpen(WindowIndex::ColosseumDebug); }

// The debug window is deleted along with this component, so it can't outlive it.
void UIDebugColosseumMenu::OnDestroy() { WindowManager::Delete(WindowIndex::ColosseumDebug); }

UIDebugNpcColosseum::UIDebugNpcColosseum() = default;

void UIDebugNpcColosseum::OnClickStartButton()
{
    if (teamIdInput->Value().empty()) teamIdInput->SetValue(std::string(teamIdInput->defaultText));
    // Text that isn't a number becomes code 0 and goes through the same lookup as any other code.
    const std::uint32_t code = Parse<std::uint32_t>(teamIdInput->Value()).value_or(0);
    if (!ColosseumNpcTableHelper::Get(code)) return CommonDialogManager::Open_Ok("データが存在しません");
    WindowManager::CreateAndOpen<CharacterWindow>([code](CharacterWindow& window) {
        window.SetupNpcColosseumFormation(code);
        window.ToggleToTeamFormation(false, 0);
    });
    if (parent) parent->Close();
}

} // namespace yondel
