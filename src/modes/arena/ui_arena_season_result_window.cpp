/*
 * Shows the rank and score of a season with its curtain, then closes and leads on to either the
 * arena's menu or the present box.
 */
#include "modes/arena/ui_arena_season_result_window.h"

#include "menus/presents/ui_present_box_window.h"
#include "modes/arena/ui_arena_top_menu.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIArenaSeasonResultWindow::SetupData(const ArenaSeasonResultInfo& result)
{
    rankLabel->SetText(std::to_string(result.Rank));
    scoreLabel->SetText(std::to_string(result.Score));
    StartRoutine(curtain.Play(&object, resultPanel, buttonList));
}

void UIArenaSeasonResultWindow::Close()
{
    WindowBase::Close();
    // The window may be gone after this, so code that follows Close must not touch its members.
    // Both click handlers make only static calls from there on.
    WindowManager::Delete(WindowIndex::ArenaSeasonResultWindow);
}

void UIArenaSeasonResultWindow::OnClickClose()
{
    Close();
    WindowManager::CreateAndOpen<&UIArenaTopMenu::SetupAsDefaultTop>();
}

void UIArenaSeasonResultWindow::OnClickPresentBox()
{
    Close();
    WindowManager::CreateAndOpen<&UIPresentBoxWindow::SetUp>();
}

} // namespace yondel
