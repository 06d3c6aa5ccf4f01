/*
 * Lists the rooms of a dungeon and leads the player from a row to the join request. Setup and
 * SendSearch only send requests; the rooms arrive through the model's event, are sorted into
 * searchList and shown page by page, with shownCount as the number of rooms on display. A tap on a
 * row opens the ticket window, and its Result decides whether Join goes on, directly or by way of
 * the password window.
 */
#include "modes/dungeons/rooms/room_list.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "menus/dungeons/dungeon_windows.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/rooms/member_windows.h"
#include "modes/shared/ranking_list.h"
#include "protocol/dungeons.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

void Join(Row<InstanceDungeonData> dungeon, const instancedungeon_list_struct& room)
{
    // Copies the row handle and the room id, because with a password this runs only after the
    // input, when the room reference may no longer be valid.
    const auto join = [dungeon, id = room.instancedungeonid](const std::string& password) {
        InstanceDungeonModel::Get().RequestJoinInstanceDungeon(*dungeon, id, password);
    };
    if (room.usepassword == 0) return join("");
    WindowManager::CreateAndOpen<&UIInstanceDungeonPasswordInputWindow::Setup>(join);
}

} // namespace

void UIInstanceDungeonRoomListCell::SetUp(const std::optional<instancedungeon_list_struct>& shown)
{
    // A cell is set up again for other rows. An old countdown would go on writing its time and
    // could disable the button of the new room, so it stops before the early return too.
    timeLeft.Stop();
    SetActive(mainWindow, shown.has_value());
    SetActive(addDrawWindow, !shown);
    if (!shown) return;
    room = *shown;
    const InstanceDungeonData& dungeon = OrEmpty(InstanceDungeonTableHelper::Get(room.code));
    ShowPlayersName(roomNameLabel, UITextAnalysis::Analysis(room.name));
    joinMemberLabel->SetText(std::to_string(room.members.size()));
    SetTextKey(joinMemberMaxLabel, "DIC_CMN_MAX_FORMAT", dungeon.playerLimit);
    SetActive(lockIcon, room.usepassword != 0);
    // The countdown of an earlier room may have disabled the button when it ran out.
    joinButton->SetEnabled(true);
    remainTimeLabel->SetText("");
    const bool ends = !InstanceDungeonModel::IsLight(dungeon);
    SetActive(remainTimeWordLabel, ends);
    if (!ends) return;
    // Shows 125,000 ms as 02:05 and lets minutes pass 59, as in 65:05. When the time is up, the
    // room can no longer be joined from this row.
    timeLeft.Start(
        remainTimeLabel, GameTime(room.limittime),
        [](TimeSpan left) { return Format("{0:D2}:{1:D2}", left.milliseconds / 60'000, left.Seconds()); },
        [this] { joinButton->SetEnabled(false); });
}

void UIInstanceDungeonRoomListCell::OnClickJoin()
{
    const auto dungeon = InstanceDungeonTableHelper::Get(room.code);
    if (!dungeon) return;
    // Copies the room, since this cell may show another one by the time the window closes.
    WindowManager::CreateAndOpen<UIInstanceDungeonJoinRoomWindow>(
        [dungeon, room = room](UIInstanceDungeonJoinRoomWindow& window) {
            // Registered before SetUp, because SetUp can close the window at once.
            OnceClosed(window, [dungeon, room, &window] {
                if (window.Result) Join(dungeon, room);
            });
            window.SetUp(*dungeon, room);
        });
}

void UIInstanceDungeonRoomList::OnAppear()
{
    Hear<&UIInstanceDungeonRoomList::OnRecvResponseRecommendSearchRoom>(
        InstanceDungeonModel::Get().OnUpdateInstanceDungeonList);
    Hear(cells.OnReachedEnd, [this] {
        // Reaching the end again while a page is pending must not start a second routine, and
        // nothing is left to load once all rooms are shown.
        if (shownCount >= searchList.size() || !nextPage.Done()) return;
        // The list is passed as a parameter because a coroutine keeps its parameters across
        // co_await, while the captures of this temporary lambda would be gone.
        nextPage = StartRoutine([](UIInstanceDungeonRoomList* list) -> Routine {
            co_await Seconds(0.1f);
            list->ShowNextPage();
        }(this));
    });
}

void UIInstanceDungeonRoomList::Setup(std::uint32_t code)
{
    // Rows are cleared only when the dungeon changes; for the same dungeon the old rooms stay
    // until the reply replaces them.
    if (std::exchange(dungeonCode, code) != code) cells.Clear();
    InstanceDungeonModel::Get().RequestInstanceDungeonList(code, GameSettingsHelper::DungeonRoomOneDrawSearchListNum);
    StartRoutine(ShowWaitFor<A2C_response_instancedungeon_list>());
}

void UIInstanceDungeonRoomList::SendSearch(const std::string& name)
{
    InstanceDungeonModel::Get().RequestInstanceSearchRoom(name, dungeonCode);
}

UIInstanceDungeonRoomList::Rooms UIInstanceDungeonRoomList::Sorted(Rooms rooms, std::uint32_t playerLimit)
{
    // Compares tuples in descending order, where true precedes false. With a limit of 4, a locked
    // room with 3 members precedes an open one with 4, as the free place is compared first. Ties
    // keep the order received.
    std::ranges::stable_sort(rooms, std::greater(), [=](const instancedungeon_list_struct& room) {
        return std::tuple(room.members.size() < playerLimit, room.usepassword == 0, room.limittime);
    });
    return rooms;
}

void UIInstanceDungeonRoomList::OnRecvResponseRecommendSearchRoom(const Rooms& rooms)
{
    if (IsSuspended) return;
    const auto dungeon = InstanceDungeonTableHelper::Get(dungeonCode);
    // Without a dungeon record the limit is 1, so only rooms without members count as having a
    // free place.
    searchList = Sorted(rooms, dungeon ? dungeon->playerLimit : 1);
    // A page still pending from the old list would otherwise add a second page to the new one
    // unasked.
    nextPage.Stop();
    shownCount = 0;
    cells.Clear();
    ShowNextPage();
}

void UIInstanceDungeonRoomList::ShowNextPage()
{
    nextPage = {};
    const std::uint32_t drawListMax = GameSettingsHelper::DungeonRoomOneDrawSearchListNum;
    // With 25 rooms and pages of 10, successive calls give 10, 20 and 25. A page size of 0 shows
    // all rooms at once.
    shownCount = drawListMax == 0 ? searchList.size() : std::min(shownCount + drawListMax, searchList.size());
    std::vector<std::optional<instancedungeon_list_struct>> rows(
        searchList.begin(), searchList.begin() + std::ptrdiff_t(shownCount));
    // The empty entry becomes the row for loading more and is left out once every room is shown.
    if (shownCount < searchList.size()) rows.emplace_back();
    cells.Refill(uiTable, baseCell, std::move(rows), &UIInstanceDungeonRoomListCell::SetUp);
}

void UIInstanceDungeonRoomListWindow::Setup(std::uint32_t dungeonCode)
{
    searchInput->SetDefaultText(TextOf("DIC_INSTANCE_DUNGEON_ROOM_INPUT_MASSAGE"));
    searchInput->SetValue("");
    roomList->Setup(dungeonCode);
}

void UIInstanceDungeonRoomListWindow::OnClickSearch() { roomList->SendSearch(searchInput->Value()); }

} // namespace yondel
