/*
 * Lists open rooms or running battles of one game type and lets the player join one from its cell.
 * A search runs as a routine that asks the server for one mode after another, gathers the answers
 * and hands them to SetupRoomList. The unfiltered result stays in holdRoomList, so a new
 * difficulty filter or a reopened window can refill the cells without another search. Every refill
 * also restarts the countdown that holds back the next refresh.
 */
#include "yondel/lobby/rooms/room_search_window.h"

#include "core/object_helpers.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "modes/shared/phase_timer.h"
#include "net/answers.h"
#include "ui/motion/running_numbers.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "yondel/lobby/player_badge.h"

namespace yondel {

using UIUtility::SetActive;

void UIYondelBattleRoomListCell::Setup(const YondelBattleRoomSearchInfo& info)
{
    Show(info.GameData);
    SetActive(roomRootObj, info.RoomInfo.has_value());
    SetActive(battleRootObj, info.BattleInfo.has_value());
    if (info.RoomInfo) ShowRoom(*info.RoomInfo);
    if (info.BattleInfo) ShowBattle(*info.BattleInfo);
}

void UIYondelBattleRoomListCell::ShowRoom(const yondelbattle_room_search_room& room)
{
    YondelBattlePlayerCell::ShowName(ownerNameLabel, room.name);
    YondelBattlePlayerCell::ShowRoomComment(commentLabel, room.roomname);
    currentMemberLabel->SetText(std::to_string(room.member));
    maxMemberLabel->SetText(std::to_string(room.maxmember));
}

void UIYondelBattleRoomListCell::ShowBattle(const yondelbattle_battle_search_battle& battle)
{
    // An empty list has no front, and the label is then left as it is.
    if (!battle.teamnames.empty()) YondelBattlePlayerCell::ShowRoomComment(gameNameLabel, battle.teamnames.front());
    // The end is taken as the start plus the longest round. roundMaxTime is scaled by 1000 to the
    // unit of begintime, so 300 adds 300,000.
    UIRemainingTimeExtend::SafeSet(
        remainingTime, battle.begintime + OrEmpty(Game()).roundMaxTime * 1000, UIRemainingTime::FormatType::Common);
}

YondelBattleRoomSearchWindow::YondelBattleRoomSearchWindow() = default;

void YondelBattleRoomSearchWindow::OnAppear()
{
    ShowFilters();
    ShowTabs();
    // Shows the last result again. Before the first search that list is empty, so the notice for
    // an empty list appears.
    SetupRoomList(holdRoomList);
}

// OnAppear starts the countdown again through SetupRoomList.
void YondelBattleRoomSearchWindow::OnDisappear() { resting.Stop(); }
void YondelBattleRoomSearchWindow::OnDestroy() { YondelBattleModel::Get().ClearNextRoomRefreshTime(); }

void YondelBattleRoomSearchWindow::RequestUpdateListByType(YondelBattleGameType gameType, bool force)
{
    using enum YondelBattleGameMode;
    selectingGameType = gameType;
    SetActive(difficultyFilterRootObj, gameType == YondelBattleGameType::PvE);
    // Names every mode this list can show; Search drops those that have no game of the selected
    // type.
    Search({TeamDeathMatch, Conquest, Boss, FreeForAll, Tutorial, RoomConquestMatch, ShootingRange}, force);
}

void YondelBattleRoomSearchWindow::RequestUpdateListByMode(YondelBattleGameMode mode, bool force)
{
    // Relies on the game type stored by the last RequestUpdateListByType.
    Search({mode}, force);
}

void YondelBattleRoomSearchWindow::Search(std::vector<YondelBattleGameMode> modes, bool force)
{
    // The cells go even if the call returns on the next line, because the running search fills
    // them when it ends.
    cells.Clear();
    if (!loading.Done() && !force) return;
    // A forced search replaces the running one, so that only one of them delivers a list.
    loading.Stop();
    SetActive(emptyListObj, false); // the result isn't known yet
    std::erase_if(modes,
        [this](YondelBattleGameMode mode) { return !YondelBattleTableHelper::HasGame(selectingGameType, mode); });
    loading = StartRoutine(SearchInTurn(std::move(modes)));
}

/// The server can search for only one game mode at a time.
Routine YondelBattleRoomSearchWindow::SearchInTurn(std::vector<YondelBattleGameMode> modes)
{
    constexpr std::uint32_t mostOfEach = 10;
    YondelBattleModel& model = YondelBattleModel::Get();
    RoomList found;
    for (const YondelBattleGameMode mode : modes) {
        Answer<RoomList> answer;
        // Set before the request goes out, so that the answer finds its receiver. Each round
        // replaces the callback of the round before.
        model.onReceivedRoomList = answer.Callback();
        // A request that returns false or an answer that takes too long ends the loop, but the
        // entries of earlier modes are still shown.
        if (!model.RequestRoomList(mostOfEach, selectingGameType, mode, IsSearchRoom())) break;
        if (!co_await WaitAtMost(answerTimeLimit, [&answer] { return answer.Ready(); })) break;
        std::ranges::move(co_await answer, std::back_inserter(found));
    }
    SetupRoomList(std::move(found));
}

// Takes the list by value, so filtering and sorting leave holdRoomList complete for the next
// change of the filter.
YondelBattleModel::RoomList YondelBattleRoomSearchWindow::Shown(RoomList rooms, SearchType searchType)
{
    // Games between players have no difficulty to filter by.
    std::erase_if(rooms, [](const YondelBattleRoomSearchInfo& room) {
        return room.GameType != YondelBattleGameType::PvP &&
               !YondelBattleModel::IsRoomSearchFilterValid(OrEmpty(room.GameData).difficulty);
    });
    // Equal keys keep the order in which they were gathered: rooms with 3, 5 and 3 members become
    // 5, 3, 3, with the two threes in their old order. An entry without the part searched for
    // counts as 0 and goes to the end.
    std::ranges::stable_sort(rooms, std::greater(), [=](const YondelBattleRoomSearchInfo& room) -> std::uint64_t {
        if (searchType == SearchType::Battle) return room.BattleInfo ? room.BattleInfo->begintime : 0;
        return room.RoomInfo ? room.RoomInfo->member : 0;
    });
    return rooms;
}

void YondelBattleRoomSearchWindow::SetupRoomList(RoomList rooms)
{
    holdRoomList = std::move(rooms);
    // Judged before filtering, so the notice stays hidden when only the filter leaves no cells.
    SetActive(emptyListObj, holdRoomList.empty());
    cells.Fill(tableView, cellTemplate, Shown(holdRoomList, searchType),
        [](UIYondelBattleRoomListCell& cell, const YondelBattleRoomSearchInfo& info) {
            cell.Setup(info);
            // An entry without RoomInfo must have BattleInfo, which is read here without a check.
            // The closure keeps its own copy of the key.
            cell.onClick = [key = info.RoomInfo ? info.RoomInfo->roomkey : info.BattleInfo->battlekey] {
                YondelBattleModel::Get().RequestJoinRoom(key);
            };
        });
    RestartRefreshCountDown();
}

void YondelBattleRoomSearchWindow::RestartRefreshCountDown()
{
    // An old countdown left running would enable the button at its own, outdated time.
    resting.Stop();
    const auto until = YondelBattleModel::Get().GetRoomRefreshTimeLeft();
    AllowRefresh(!until); // without a wait time, refreshing is allowed at once
    if (until) resting = StartRoutine(CountDownToRefresh(*until));
}

void YondelBattleRoomSearchWindow::AllowRefresh(bool isAllowed)
{
    SetTextKey(refreshTimeLabel, "DIC_ARENA_MENU_TIME_LEFT_REFRESH_AVALIABLE");
    refreshButton->SetEnabled(isAllowed);
}

Routine YondelBattleRoomSearchWindow::CountDownToRefresh(GameTime until)
{
    // The routine runs on for this second after the button is enabled, and
    // OnClickRefreshCurrentList starts no search until it is done.
    constexpr float timeEndAfterWaitSeconds = 1;
    CountdownLabel left;
    left.Start(refreshTimeLabel, until, PhaseTimer::ShortClock);
    for (; GameTime::Now() < until; co_await NextFrame()) left.Update();
    AllowRefresh(true);
    co_await Seconds(timeEndAfterWaitSeconds);
}

void YondelBattleRoomSearchWindow::OnClickRefreshCurrentList()
{
    if (resting.Done()) return RequestUpdateListByType(selectingGameType, false);
    SoundManager::OneShotSE(Sound::SEID::GetRewardSingle, transform.Position());
}

void YondelBattleRoomSearchWindow::OnClickDifficultyFilter(int difficulty)
{
    YondelBattleModel::UpdateRoomSearchFilter(YondelBattleGameDifficulty(difficulty));
    ShowFilters();
    // otherwise the results of the running search will be filtered anyway
    if (loading.Done()) SetupRoomList(holdRoomList);
}

void YondelBattleRoomSearchWindow::ShowFilters()
{
    for (const auto& button : difficultyFilterButtons)
        button->SetupButtonAsSelected(
            YondelBattleModel::IsRoomSearchFilterValid(YondelBattleGameDifficulty(button->GetUinParam())));
}

void YondelBattleRoomSearchWindow::ShowTabs()
{
    SetActive(joinTabCover, !IsSearchRoom());
    SetActive(visitTabCover, IsSearchRoom());
}

void YondelBattleRoomSearchWindow::SelectTab(SearchType type)
{
    // The exchange stores the new type and returns the old one, so a click on the current tab ends
    // here.
    if (std::exchange(searchType, type) == type) return;
    ShowTabs();
    OnClickRefreshCurrentList();
    SafeInvoke(OnChangeSearchType, IsSearchRoom());
}

} // namespace yondel
