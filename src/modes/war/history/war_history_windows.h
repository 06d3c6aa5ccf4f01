#pragma once
#include "modes/shared/ranking_list.h"
#include "modes/war/history/war_history_cells.h"
#include "modes/war/ui_field_war_banner.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Base of the windows that list battles of the selected log, with one tab for attacks and one for defences.
class WarLogWindow : public FieldWindow {
protected:
    void OnCreate() override;
    void OnAppear() override;
    /// Takes the battles from the history model. Implementations must call ShowLogs at the end.
    virtual void Set() = 0;
    void ShowLogs(std::vector<war_battle_log_struct> logs);

private:
    Field<Ref<UIToggle>> attackTab{"attackTab"}, defenseTab{"defenseTab"};
    Field<Ref<CarouselTableView>> listTableView{"listTableView"};
    Field<Template<UIWarHistoryListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<SceneObject>> noLogObject{"noLogObject"};
    CarouselList<UIWarHistoryListCell, war_battle_log_struct> rows;
    Tabs<std::uint32_t> sideTabs; // values of enum_war_battle_log_filter
};

/// All battles of a round.
class UIWarHistoryWindow : public WarLogWindow {
public:
    void Close() override;
    void OnClickOpenAllyPlayerSelectWindow();
    void OnClickOpenEnemyPlayerSelectWindow();

private:
    void OnCreate() override;
    void OnAppear() override;
    void Set() override;

    Field<Ref<UILabel>> roundLabel{"roundLabel"};
    Field<Ref<UIToggle>> round1Tab{"round1Tab"}, round2Tab{"round2Tab"}, round3Tab{"round3Tab"};
    Field<Ref<SceneObject>> sides{"sides"}, allyWinObject{"allyWinObject"}, allyLoseObject{"allyLoseObject"},
        enemyWinObject{"enemyWinObject"}, enemyLoseObject{"enemyLoseObject"};
    Field<Ref<WarGroupBanner>> allyBanner{"allyBanner"}, enemyBanner{"enemyBanner"};
    Handlers<&UIWarHistoryWindow::OnClickOpenAllyPlayerSelectWindow,
        &UIWarHistoryWindow::OnClickOpenEnemyPlayerSelectWindow>
        handlers;
    Tabs<std::uint32_t> roundTabs; // numbers of the rounds, from 0
};

/// Lists the players who have attacked or defended in a round.
class UIWarHistoryPlayerSelectWindow : public FieldWindow {
public:
    void Set(bool isDisplayAttacker);

private:
    void OnCreate() override;
    void OnAppear() override { HideWhileOpen({WindowIndex::WarHistoryWindow}); }

    Field<Ref<BareRankingList>> players{"players"};
};

/// Lists the battles of one player.
class UIWarPlayerHistoryWindow : public WarLogWindow {
public:
    void SetPlayer(std::uint32_t accountId, const std::string& name);

private:
    void OnAppear() override;
    void Set() override;

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    std::uint32_t CurrentAccountID = 0;
};

} // namespace yondel
