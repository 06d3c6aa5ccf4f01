#pragma once
#include "modes/shared/countdown_label.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A room, or the last row, which loads further rooms.
class UIInstanceDungeonRoomListCell : public YondelBehaviour {
public:
    void SetUp(const std::optional<instancedungeon_list_struct>& shown);
    void OnClickJoin();

private:
    void OnUpdate() override { timeLeft.Update(); }

    Field<Ref<SceneObject>> mainWindow{"mainWindow"}, addDrawWindow{"addDrawWindow"}, lockIcon{"lockIcon"},
        remainTimeWordLabel{"remainTimeWordLabel"};
    Field<Ref<UILabel>> roomNameLabel{"roomNameLabel"}, remainTimeLabel{"remainTimeLabel"},
        joinMemberLabel{"joinMemberLabel"}, joinMemberMaxLabel{"joinMemberMaxLabel"};
    Field<Ref<UIButton>> joinButton{"joinButton"};
    Handlers<&UIInstanceDungeonRoomListCell::OnClickJoin> handlers;
    instancedungeon_list_struct room;
    CountdownLabel timeLeft;
};

/// The rooms of a dungeon that the player can join, page by page.
class UIInstanceDungeonRoomList : public UIView {
public:
    using Rooms = std::vector<instancedungeon_list_struct>;
    /// Setup and SendSearch request rooms from the server.
    void Setup(std::uint32_t code);
    void SendSearch(const std::string& name);
    /// While true, ignores the lists of rooms that the server sends, since another window has requested them.
    bool IsSuspended = false;
    /// Rooms with a free place first, then rooms without a password, then rooms with the most time left.
    static Rooms Sorted(Rooms rooms, std::uint32_t playerLimit);

private:
    void OnAppear() override;
    void OnRecvResponseRecommendSearchRoom(const Rooms& rooms);
    void ShowNextPage();

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIInstanceDungeonRoomListCell>> baseCell{"baseCell"};
    CarouselList<UIInstanceDungeonRoomListCell, std::optional<instancedungeon_list_struct>> cells;
    Rooms searchList;
    std::size_t shownCount = 0;
    std::uint32_t dungeonCode = 0;
    Running nextPage;
};

/// Searches for rooms by name.
class UIInstanceDungeonRoomListWindow : public FieldWindow {
public:
    void Setup(std::uint32_t dungeonCode);
    void OnClickSearch();

private:
    Field<Ref<UIInstanceDungeonRoomList>> roomList{"foundRooms"};
    Field<Ref<UIInput>> searchInput{"searchInput"};
    Handlers<&UIInstanceDungeonRoomListWindow::OnClickSearch> handlers;
};

} // namespace yondel
