/*
 * Puts a choice about a battle to the player and passes the answer to FieldManager, or to WarModel
 * for a join in war mode. Show hands both permissions to SetUp, which stores them for the checks
 * in OnJoin and OnVisit. HoldPlayer brackets the window's time on screen, from OnAppear to
 * OnDisappear.
 */
#include "battle/hud/ui_battle_join_window.h"

#include "core/ui_utility.h"
#include "field/objects/field_manager.h"
#include "modes/war_models.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {
void HoldPlayer(bool hold)
{
    if (const auto& field = FieldManager::GetInstance()) field->OnUnableInteractiveFromEventSceneCommand(hold);
}
} // namespace

void UIBattleJoinWindow::Show(bool isEnterable, bool isVisitable)
{
    WindowManager::CreateAndOpen<&UIBattleJoinWindow::SetUp>(isEnterable, isVisitable);
}
void UIBattleJoinWindow::SetUp(bool enterable, bool visitable)
{
    UIUtility::EnableButton(joinButton, isEnterable = enterable);
    UIUtility::EnableButton(visitButton, isVisitable = visitable);
}
void UIBattleJoinWindow::OnAppear() { HoldPlayer(true); }
void UIBattleJoinWindow::OnDisappear() { HoldPlayer(false); }

void UIBattleJoinWindow::OnJoin()
{
    if (!isEnterable) return;
    if (WarModel::Get().IsNowWarMode())
        WarModel::Get().ReuqestBattleJoin();
    else
        FieldManager::VisitBattle(FieldManager::VisitMode::Join);
    Close();
}
void UIBattleJoinWindow::OnVisit()
{
    if (!isVisitable) return;
    FieldManager::VisitBattle(FieldManager::VisitMode::Watch);
    Close();
}
void UIBattleJoinWindow::OnCancel()
{
    // The back key ends here too, so backing out of the window still sends Decline.
    FieldManager::VisitBattle(FieldManager::VisitMode::Decline);
    Close();
}

} // namespace yondel
