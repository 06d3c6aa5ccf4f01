#pragma once
#include "ui/widget/carousel_list.h"
#include "ui/window/window_base.h"
#include "yondel/lobby/game_views.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

class UIButtonController;
class UIRemainingTime;

/// A room that can be joined, or a battle that can be watched.
class UIYondelBattleRoomListCell final : public YondelBattleGamePanel {
public:
    void Setup(const YondelBattleRoomSearchInfo& info);
    std::function<void()> onClick;
    void OnClickJoin() { SafeInvoke(onClick); }

private:
    void ShowRoom(const yondelbattle_room_search_room& room);
    void ShowBattle(const yondelbattle_battle_search_battle& battle);

    Field<Ref<UILabel>> ownerNameLabel{"ownerNameLabel"}, commentLabel{"commentLabel"},
        currentMemberLabel{"currentMemberLabel"}, maxMemberLabel{"maxMemberLabel"};
    Field<Ref<SceneObject>> roomRootObj{"roomRootObj"}, battleRootObj{"battleRootObj"};
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Handlers<&UIYondelBattleRoomListCell::OnClickJoin> handlers;
};

/// Lists the open rooms or running battles of one type of game. It is a part of the top menu.
class YondelBattleRoomSearchWindow final : public WindowBase {
public:
    YondelBattleRoomSearchWindow(); // defined where the classes of its widgets are complete
    enum class SearchType { Room, Battle };
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Without `force`, a search that is already running continues.
    void RequestUpdateListByType(YondelBattleGameType gameType, bool force);
    void RequestUpdateListByMode(YondelBattleGameMode mode, bool force);
    bool IsSearchRoom() const { return searchType == SearchType::Room; }
    std::function<void(bool isSearchRoom)> OnChangeSearchType;
    std::function<void()> onLeave; // returns to the choice of the game type

    void OnClickClose() { SafeInvoke(onLeave); }
    void OnClickRefreshCurrentList();
    void OnClickDifficultyFilter(int difficulty);
    void OnClickJoinTab() { SelectTab(SearchType::Room); }
    void OnClickVisitTab() { SelectTab(SearchType::Battle); }

    using RoomList = YondelBattleModel::RoomList;
    /// The entries that pass the filter: latest battles first, or fullest rooms first.
    static RoomList Shown(RoomList rooms, SearchType searchType);

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnDestroy() override;
    void Search(std::vector<YondelBattleGameMode> modes, bool force);
    Routine SearchInTurn(std::vector<YondelBattleGameMode> modes);
    void SetupRoomList(RoomList rooms);
    void RestartRefreshCountDown();
    void AllowRefresh(bool isAllowed);
    Routine CountDownToRefresh(GameTime until);
    void ShowFilters();
    void ShowTabs();
    void SelectTab(SearchType type);

    Field<Ref<SceneObject>> difficultyFilterRootObj{"difficultyFilterRootObj"}, emptyListObj{"emptyListObj"},
        joinTabCover{"joinTabCover"}, visitTabCover{"visitTabCover"};
    Field<std::vector<Ref<UIButtonController>>> difficultyFilterButtons{"difficultyFilterButtons"};
    Field<Template<UIYondelBattleRoomListCell>> cellTemplate{"cellTemplate"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Ref<UILabel>> refreshTimeLabel{"refreshTimeLabel"};
    Field<Ref<UIButton>> refreshButton{"refreshButton"};
    Handlers<&YondelBattleRoomSearchWindow::OnClickClose, &YondelBattleRoomSearchWindow::OnClickRefreshCurrentList,
        &YondelBattleRoomSearchWindow::OnClickDifficultyFilter, &YondelBattleRoomSearchWindow::OnClickJoinTab,
        &YondelBattleRoomSearchWindow::OnClickVisitTab>
        handlers;
    BackKey<&YondelBattleRoomSearchWindow::OnClickClose> backKey;

    CarouselList<UIYondelBattleRoomListCell, YondelBattleRoomSearchInfo> cells;
    SearchType searchType = SearchType::Room;
    YondelBattleGameType selectingGameType{};
    RoomList holdRoomList;
    Running loading, resting;
};

} // namespace yondel
