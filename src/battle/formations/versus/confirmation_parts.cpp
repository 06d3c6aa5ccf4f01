/*
 * Holds what the windows before a battle share: a cell for one effect, and the trip to the team
 * editor and back.
 */
#include "battle/formations/versus/confirmation_parts.h"

#include "characters/menu/character_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

UIWarBattleConfirmationBuffCell::UIWarBattleConfirmationBuffCell() = default;

void UIWarBattleConfirmationBuffCell::Setup(Row<PassiveSkillData> skillData, bool isBuff)
{
    object.SetActive(bool(skillData));
    if (!skillData) return;
    UIUtility::SetLabelText(effectParamLabel, std::string(skillData->name));
    icon->Set(OrEmpty(skillData->icon));
    UIUtility::SetActive(arrowUp, isBuff);
    UIUtility::SetActive(arrowDown, !isBuff);
}

// The editor may open after this call has returned, so the callbacks are copied and the window is
// held by a Ref, which is tested before use. If the window is gone by then, the editor still shows
// the team but gets no way back.
void LeaveForTeamEditor(
    WindowBase& window, std::function<void(CharacterWindow&)> showTeam, std::function<void()> onReturn)
{
    WindowManager::ShowCharacterWindow([=, leaving = Ref(&window)](WindowBase& editor) {
        showTeam(dynamic_cast<CharacterWindow&>(editor));
        if (!leaving) return;
        // Bound to the window's life and not to its being open, since it is closed while the
        // editor is used. It opens before onReturn runs, so onReturn may close it again.
        editor.SetWayBack(WhileAlive(*leaving, [=] {
            leaving->Open();
            onReturn();
        }));
        leaving->Close();
    });
}

} // namespace yondel
