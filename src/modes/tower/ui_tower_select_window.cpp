/*
 * Fills a window with the scheduled towers and lets the player enter those that the server has in
 * session. Schedules and sessions are matched by event type, and a cell without a match gets a
 * null session. A tap on a cell in session marks the tower as checked, opens its menu and then
 * closes the window through the cell's callback.
 */
#include "modes/tower/ui_tower_select_window.h"

#include "core/platform/ui_web_view.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "menus/web_windows.h"
#include "modes/tower/tower_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UITowerSelectCell::Setup(
    const TowerScheduleData& schedule, const tower_schedule_data_struct* session, std::function<void()> onOpen)
{
    isInSession = session != nullptr;
    eventType = schedule.eventType;
    // The server's tower code takes precedence over the one in the schedule.
    towerCode = session ? session->tower_code : schedule.towerCode;
    OnOpenTowerMenu = std::move(onOpen);
    const TowerData& tower = OrEmpty(TowerTableHelper::GetTowerData(towerCode));
    titleLabel->SetText(std::string(tower.name));
    SetTextKey(floorLabel, "DIC_TOWERMENU_RANKING_CLEAR_FLOOR", session ? session->clear_floor : 0);
    // The badge marks a tower in session with no cleared floor that the player hasn't opened yet.
    // OnClickCell adds the tower to the checked list, so the next Setup hides the badge.
    badgeController->SetVisible(
        session && session->clear_floor == 0 && !std::ranges::count(TowerManager::GetCheckedTowerList(), towerCode));
    if (tower.backgroundName.empty()) return picture.Clear(background);
    picture.Show(background, [&](ResourcesManager& resources, TextureAction onLoaded) {
        resources.LoardTowerBackgroundTexture(tower.backgroundName, onLoaded);
    });
}

void UITowerSelectCell::OnClickCell()
{
    if (!isInSession || !TowerTableHelper::GetTowerData(towerCode))
        return Tell("DIC_TOWERMENU_ERROR_SCHEDULE", {.commonLayer = true});
    TowerManager::AddCheckedTowerList(towerCode);
    TowerManager::OpenTowerMenu(eventType);
    // Comes last because the window's callback closes the window that this cell belongs to.
    SafeInvoke(OnOpenTowerMenu);
}

void UITowerSelectWindow::Setup(const std::vector<tower_schedule_data_struct>& inSessionData)
{
    towerCellList.Fill(table, towerCell, TowerTableHelper::GetAllTowerScheduleData(GameTime::UnixTimeNow()),
        [&](UITowerSelectCell& cell, Row<TowerScheduleData> schedule) {
            const auto session =
                std::ranges::find(inSessionData, schedule->eventType, &tower_schedule_data_struct::event_type);
            // The pointer reaches into inSessionData. The cell copies what it needs during Setup
            // and doesn't keep it.
            cell.Setup(*schedule, session == inSessionData.end() ? nullptr : &*session, [this] { Close(); });
        });
}

void UITowerSelectWindow::OnClickHelpButton()
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::TowerHelp, {}, true));
}

} // namespace yondel
