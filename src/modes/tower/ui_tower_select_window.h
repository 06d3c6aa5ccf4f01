/*
 * Declares the window that lists the towers and the cell for a single tower. The window's Setup
 * gives each cell its schedule, its session and a callback, and the cell keeps the codes and the
 * session flag for a later tap.
 */
#pragma once
#include "masterdata/records.h"
#include "modes/shared/late_picture.h"
#include "protocol/structs.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UITowerSelectCell : public YondelBehaviour {
public:
    /// If `session` is null, the player can't enter the tower.
    void Setup(
        const TowerScheduleData& schedule, const tower_schedule_data_struct* session, std::function<void()> onOpen);
    void OnClickCell();

private:
    Field<Ref<UILabel>> titleLabel{"titleLabel"}, floorLabel{"floorLabel"};
    Field<Ref<UITexture>> background{"background"};
    Field<Ref<UINotificationBadgeController>> badgeController{"badgeController"};
    Handlers<&UITowerSelectCell::OnClickCell> handlers;

    // Both are needed after Setup: towerCode finds the tower's data and marks it as checked, while
    // eventType is what opens the menu.
    std::uint32_t eventType = 0, towerCode = 0;
    // While this is false, a tap only brings up a notice.
    bool isInSession = false;
    std::function<void()> OnOpenTowerMenu;
    LatePicture picture;
};

/// Lists one tower of each type.
class UITowerSelectWindow : public FieldWindow {
public:
    void Setup(const std::vector<tower_schedule_data_struct>& inSessionData);
    void OnClickHelpButton();

private:
    Field<Ref<UITable>> table{"table"};
    Field<Template<UITowerSelectCell>> towerCell{"towerCell"};
    Handlers<&UITowerSelectWindow::OnClickHelpButton> handlers;
    CellList<UITowerSelectCell> towerCellList;
};

} // namespace yondel
