/*
 * Carries the lobby's exchange with the server about battle rooms: listing, filtering, creating,
 * joining, visiting and quick matching. Requests for lists go through `listing`, and those for a
 * room key, a new room or entry go through `entering`; the replies end the matching one. Callbacks
 * wait in `onReceivedRoomList` and `onRecvRoomKey` and are taken out before they run, so one reply
 * uses each at most once. Entering a room opens its window, and messages that arrive before the
 * window is ready are held in `roomNews` and replayed into it.
 */
#include "yondel/lobby/yondel_battle_model.h"

#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "protocol/yondel_battle.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/lobby/rooms/matching_window.h"
#include "yondel/lobby/rooms/room_window.h"

namespace yondel {

YondelBattleRoomSearchInfo::YondelBattleRoomSearchInfo(yondelbattle_room_search_room room) : RoomInfo(std::move(room))
{
    // The code is read from the member, because the argument has already been moved from.
    SetGameData(RoomInfo->gamecode);
}
YondelBattleRoomSearchInfo::YondelBattleRoomSearchInfo(yondelbattle_battle_search_battle battle)
    : BattleInfo(std::move(battle))
{
    SetGameData(BattleInfo->gamecode);
}

// Fills the fields derived from the game's master data. For an unknown code `GameData` is null and
// type, mode and map name keep their earlier values; if just the map is missing, only `MapName`
// does.
void YondelBattleRoomSearchInfo::SetGameData(std::uint32_t gameCode)
{
    GameData = YondelBattleTableHelper::GetYondebBattleGameData(gameCode);
    if (!GameData) return;
    GameType = GameData->gameType;
    GameMode = GameData->gameMode;
    if (const auto map =
            BlockDataTableHelper::GetBlockDataByAreaCodeAndBlockId(GameData->areaCode, GameData->blockCode))
        MapName = map->blockName;
}

void YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty difficulty)
{
    auto& filter = Get().RoomSearchDifficultyFilter;
    // Works as a toggle: `std::erase` returns the number of removed entries, and 0 means that the
    // difficulty was absent and has to be added. Two calls with the same value restore the same
    // set, and this method adds no duplicates.
    if (std::erase(filter, difficulty) == 0) filter.push_back(difficulty);
}

// Tells whether the difficulty is in the filter. An empty filter gives false for every difficulty,
// so callers must handle "nothing chosen" themselves.
bool YondelBattleModel::IsRoomSearchFilterValid(YondelBattleGameDifficulty difficulty)
{
    return std::ranges::count(Get().RoomSearchDifficultyFilter, difficulty) != 0;
}

// Asks for open rooms or for battles under the same conditions; the answer comes to OnRoomList or
// OnBattleList accordingly. The refresh time is cleared here and set again by TellRoomList, so the
// countdown starts from the arrival of a list, not from the request.
bool YondelBattleModel::RequestRoomList(
    std::uint32_t count, YondelBattleGameType type, YondelBattleGameMode mode, bool isSearchRoom)
{
    const yondelbattle_room_search_condition_struct wanted{
        .countmax = count, .gametype = std::uint32_t(type), .gamemode = std::uint32_t(mode)};
    ClearNextRoomRefreshTime();
    return isSearchRoom ? listing.SendOrTell(C2A_request_yondelbattle_room_search{wanted})
                        : listing.SendOrTell(C2A_request_yondelbattle_battle_search{wanted});
}

void YondelBattleModel::OnRoomList(const A2C_response_yondelbattle_room_search& reply)
{
    TellRoomList({reply.createparam.begin(), reply.createparam.end()});
}
void YondelBattleModel::OnBattleList(const A2C_response_yondelbattle_battle_search& reply)
{
    TellRoomList({reply.battles.begin(), reply.battles.end()});
}

void YondelBattleModel::TellRoomList(const RoomList& rooms)
{
    listing.End();
    SetupNextRoomRefreshTime();
    // The callback is emptied before it runs, so it may request another list and store a new
    // callback without losing it.
    SafeInvoke(std::exchange(onReceivedRoomList, {}), rooms);
}

void YondelBattleModel::SetupNextRoomRefreshTime()
{
    RefreshRoomListTimeLeft = GameTime::Now().AddSeconds(roomRefreshTimeSec);
}

void YondelBattleModel::RequestRoomKey(std::function<void()> onRecvKey, std::uint32_t gameCode)
{
    // The callback is stored only if SendOrTell reports success; otherwise one that is already
    // waiting stays in place.
    if (entering.SendOrTell(C2A_request_yondelbattle_create_roomkey{gameCode})) onRecvRoomKey = std::move(onRecvKey);
}

// The key is stored and the callback removed in any case, but the callback runs only if `entering`
// was still waiting. Ending it first lets the callback start the next request.
void YondelBattleModel::OnRoomKey(const A2C_response_yondelbattle_create_roomkey& reply)
{
    const bool isAwaited = entering.End();
    reserveRoomKey = reply.reserve_roomkey;
    if (const auto then = std::exchange(onRecvRoomKey, {}); isAwaited) SafeInvoke(then);
}

void YondelBattleModel::RequestCreateRoom(yondelbattle_room_create_struct room)
{
    room.comment.clear(); // the player's text is sent as the room's name
    entering.SendOrTell(C2A_request_yondelbattle_room_create{std::move(room)});
}

// The result isn't compared with success: whatever arrives here is shown as an error, with a text
// of its own only for a game outside its schedule.
void YondelBattleModel::OnRoomRefused(const A2C_response_yondelbattle_room_create& reply)
{
    entering.End();
    Tell(reply.result == enum_result_state::error_yondelbattle_no_schedule
             ? "DIC_Qvx_MENU_ITEM_ROOM_CREATE_ERROR_OUT_DATE"
             : "DIC_Qvx_MENU_ITEM_ROOM_CREATE_ERROR");
}

// Bypasses `entering`, so OnQuickMatchRefused has no pending request to end.
void YondelBattleModel::RquestStartQuickMatch(std::uint32_t gameCode)
{
    Sender().Send(C2A_request_yondelbattle_quickjoin{gameCode});
}

void YondelBattleModel::OnQuickMatchRefused(const A2C_response_yondelbattle_quickjoin& reply)
{
    Tell("DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_COMMON", reply.result);
}

// The key's length decides between joining as a member and visiting as a spectator. The two
// lengths must differ, or one key would send both requests; a key of any other length sends none.
void YondelBattleModel::RequestJoinRoom(const std::string& roomKey)
{
    if (roomKey.size() == room_join_key_length) entering.SendOrTell(C2A_request_yondelbattle_room_join{roomKey});
    if (roomKey.size() == battle_visit_key_length) entering.SendOrTell(C2A_request_yondelbattle_battle_visit{roomKey});
}

void YondelBattleModel::OnJoinRefused(const A2C_response_yondelbattle_room_join& reply) { RefuseEntry(reply.result); }

void YondelBattleModel::OnVisitAnswered(const A2C_response_yondelbattle_battle_visit& reply)
{
    // An accepted spectator enters with the message that contains the battle's state.
    if (reply.result != enum_result_state::success) RefuseEntry(reply.result);
}

// Shared by refused joins and visits. A full room and an unknown room have their own texts; for
// other results the code is passed along with the common text.
void YondelBattleModel::RefuseEntry(std::uint32_t result)
{
    entering.End();
    if (result == enum_result_state::error_yondelbattle_maxmember)
        return Tell("DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_MAX_MEMBER");
    if (result == enum_result_state::error_yondelbattle_nonroomid)
        return Tell("DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_EMPTY");
    Tell("DIC_Qvx_MENU_ITEM_TOP_ROOM_JOIN_ERROR_COMMON", result);
}

/// Messages that arrive while the room's window is being created. Later ones are received by the window itself.
struct YondelBattleModel::RoomNews {
    // Kept in order of arrival, because they are applied one after another.
    std::vector<T2C_yondelbattle_room_update> updates;
    std::optional<T2C_yondelbattle_pre_matching> matched;
};

// Outside the time in which a window is being created `roomNews` is null, and both handlers ignore
// their message.
void YondelBattleModel::ListenToRoom()
{
    Hear<T2C_yondelbattle_room_update>([this](const auto& update) {
        if (roomNews) roomNews->updates.push_back(update);
    });
    Hear<T2C_yondelbattle_pre_matching>([this](const auto& matched) {
        if (roomNews) roomNews->matched = matched;
    });
}

void YondelBattleModel::OnRoomEntered(const T2C_yondelbattle_room_join& message)
{
    entering.End();
    // The model and the closure below share this object, so messages keep reaching it until the
    // window is ready.
    const auto news = roomNews = std::make_shared<RoomNews>();
    const auto setUp = [this, news, room = message.roomdata](YondelBattleRoomWindow& window) {
        // If the player has entered another room meanwhile, `roomNews` belongs to that newer entry
        // and must not be cleared here.
        if (roomNews == news) roomNews.reset();
        // The room's data has to come first, since the held updates are newer than it; the match
        // is announced last.
        window.SetupRoomInfo(room, true);
        for (const auto& update : news->updates) window.OnRoomUpdate(update);
        if (news->matched) YondelBattleMatchingWindow::Announce({news->matched->starttime, news->matched->players});
    };
    WindowManager::CreateAndOpen<YondelBattleRoomWindow>(WhileAlive(*this, setUp));
}

} // namespace yondel
