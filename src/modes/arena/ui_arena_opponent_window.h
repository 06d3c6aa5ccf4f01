/*
 * Declares the window of arena opponents and the container that it repeats for each of them. The
 * window owns the containers and one countdown for the refresh button. Each container owns a copy
 * of its opponent's record and the cells for that team's characters. The container's click
 * handlers read the stored copy, so its Setup has to come first.
 */
#pragma once
#include "modes/arena/arena_records.h"
#include "modes/arena/arena_widgets.h"
#include "modes/shared/countdown_label.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIArenaOpponentContainer : public YondelBehaviour {
public:
    void Setup(const ArenaOpponentDeckInfo& opponent);
    void OnClickViewDeck();
    void OnClickBattle();

private:
    Field<Ref<UISprite>> levelSprite{"levelSprite"};
    Field<Ref<UILabel>> playerNameLabel{"playerNameLabel"}, defeatScorelabel{"defeatScorelabel"}, bpLabel{"bpLabel"};
    Field<Ref<UISimplePlayerGuildInfo>> guildInfo{"guildInfo"};
    Field<Ref<UITable>> charaGrid{"charaGrid"};
    Field<Template<UIArenaCharacterCell>> charaTemplate{"charaTemplate"};
    Handlers<&UIArenaOpponentContainer::OnClickViewDeck, &UIArenaOpponentContainer::OnClickBattle> handlers;
    CellList<UIArenaCharacterCell> charaIconList;
    // Held by value, so the list passed to the window's Setup needn't outlive that call.
    ArenaOpponentDeckInfo info;
};

/// The teams that the player may attack. The player can request others after some time.
class UIArenaOpponentWindow : public FieldWindow {
public:
    // Runs for the first list and again for the answer to each refresh.
    void Setup(const ArenaOpponents& list);
    void OnClickRefesh();
    /// Returns to the arena's menu.
    void OnClickClose() override;

private:
    void OnAppear() override;
    // The countdown advances only through this call, and the refresh button waits for its end.
    void OnUpdate() override { rest.Update(); }
    void OnDestroy() override;
    // Called by Setup when there is no time to wait for, otherwise by the countdown at its end.
    void AllowRefresh();

    Field<Ref<UITable>> opponentGrid{"opponentGrid"};
    Field<Template<UIArenaOpponentContainer>> containerTemplate{"containerTemplate"};
    Field<Ref<UILabel>> refreshTimeLeftLable{"refreshTimeLeftLable"};
    Field<Ref<UIButton>> refreshBtn{"refreshBtn"};
    Handlers<&UIArenaOpponentWindow::OnClickRefesh> handlers;
    CellList<UIArenaOpponentContainer> opponents;
    CountdownLabel rest;
};

} // namespace yondel
