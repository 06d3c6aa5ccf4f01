/*
 * Declares the monitor window, its cell and a name label that follows one fighter. The window owns
 * the timing and the last answer; a cell keeps no figures and only writes what Show receives into
 * its labels.
 */
#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/gauges/screen_place.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

/// One fighter with the values that the server reports.
class UIBattleMonitorCell final : public Component {
public:
    // Name, conditions and resistances come from `fighter`, the numbers from `figures`; the caller
    // must pass a matching pair.
    void Show(std::string_view teamName, const BattleObjectData& fighter, const battle_monitor_struct& figures);

private:
    Field<Ref<UILabel>> nameLabel{"_nameLabel"}, bodyLabel{"bodyLabel"}, statusLabel{"statusLabel"},
        passiveLabel{"passiveLabel"}, stateLabel{"_stateLabel"};
};

/// For developers: all fighters of the battle, grouped by side.
class UIBattleMonitorWindow final : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Battle; }
    void OnClose() { Close(); }

private:
    // Measured in updates, so the time between requests depends on the frame rate.
    static constexpr int framesBetweenRequests = 61;
    void OnAppear() override;
    void OnUpdate() override;
    void UpdateCells();

    Field<Ref<UITable>> gridRoot{"_gridRoot"};
    Field<Template<UIBattleMonitorCell>> cellPrefab{"cellPrefab"};
    Handlers<&UIBattleMonitorWindow::OnClose> handlers;
    BackKey<&UIBattleMonitorWindow::OnClose> backKey;
    CellList<UIBattleMonitorCell> cells;
    // The latest answer as a whole; empty until the first one arrives.
    std::vector<battle_monitor_struct> battleMonitorDataArray;
    // Updates since the last request.
    int count = 0;
};

/// Shows id and name above a fighter.
class DebugBattleCharacterInfo final : public UIBattle3Dto2D {
public:
    Ref<BattleObjectData> target;

private:
    void OnUpdate() override;

    Field<Ref<UILabel>> label{"m_label"};
};

} // namespace yondel
