/*
 * Asks for a name in a window and hands it to the action given by whoever opened it. Show stores
 * that action in the new window, and OnClickDecision runs it once the name has passed the word
 * check.
 */
#include "colosseum/teams/ui_colosseum_input_name_menu.h"

#include "colosseum/colosseum_manager.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIColosseumInputNameMenu::UIColosseumInputNameMenu() = default;

void UIColosseumInputNameMenu::Show(const std::string& teamName, Named closeAction)
{
    WindowManager::CreateAndOpen<UIColosseumInputNameMenu>([=](UIColosseumInputNameMenu& window) {
        window.inputName->SetValue(teamName);
        window.onCloseAction = closeAction;
    });
}

void UIColosseumInputNameMenu::ShowForDeck(std::uint32_t teamID, const std::string& teamName)
{
    Show(teamName, [teamID](const std::string& name) {
        const auto& manager = ColosseumManager::GetInstance();
        // A name of blanks alone isn't sent, though the window still closes. Trimming serves only
        // the test; the name goes out as typed.
        if (manager && !PlayerText::Trimmed(name).empty()) manager->SendTeamName(teamID, name);
    });
}

void UIColosseumInputNameMenu::OnClickDecision()
{
    const std::string name = inputName->Value();
    // A refused name leaves the window open and the action in place, so the player can correct it
    // and confirm again.
    if (NgwordTableHelper::IsNameContainNGWord(PlayerText::Trimmed(name)))
        return Tell("DIC_AVATAR_SETUP_NAME_INPUT_INCLUDE_NGWORD_DIALOG");
    // The action is taken out before it runs, so a second click while the window closes can't send
    // the name twice.
    SafeInvoke(std::exchange(onCloseAction, {}), name);
    Close();
}

} // namespace yondel
