/*
 * Runs a room from joining it to the start of the battle. Server messages drive the window:
 * OnRoomUpdate compares the new status with the stored one, then closes the window, begins
 * matching or passes the room to SetupRoomInfo, which refreshes the views. Clicks on ready, team,
 * option and start only send requests, and their effect shows when a later message arrives. What
 * is still under way, such as a countdown, a request or the choice of a preset, is ended when the
 * window disappears.
 */
#include "yondel/lobby/rooms/room_window.h"

#include "boot/common_dialog_template.h"
#include "core/object_helpers.h"
#include "field/field_scene.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "net/server_time.h"
#include "player/user_info_model.h"
#include "protocol/yondel_battle.h"
#include "social/player_text.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/background_menu.h"
#include "yondel/lobby/battle_level.h"
#include "yondel/lobby/preset_list_window.h"
#include "yondel/lobby/rooms/matching_window.h"
#include "yondel/lobby/rooms/room_chat.h"

namespace yondel {

using UIUtility::SetActive;
namespace RoomStatus = enum_yondelbattle_room_status;

namespace {

constexpr std::size_t mostMembers = 100; // more than any game allows

} // namespace

YondelBattleRoomWindow::YondelBattleRoomWindow() = default;

void YondelBattleRoomWindow::OnAppear()
{
    using enum WindowIndex;
    Hear<&YondelBattleRoomWindow::OnRoomUpdate, &YondelBattleRoomWindow::OnStartRefused,
        &YondelBattleRoomWindow::OnTeamChosen, &YondelBattleRoomWindow::OnOptionSet, &YondelBattleRoomWindow::OnChat>();
    Hear<T2C_yondelbattle_initialize>([this](const auto&) { matching.End(); });
    Hear<T2C_yondelbattle_pre_matching>([](const T2C_yondelbattle_pre_matching& message) {
        YondelBattleMatchingWindow::Announce({message.starttime, message.players});
    });
    WindowManager::Close({YondelBattleRoomCreateWindow, YondelBattleGameSelectWindow, YondelBattleEquipLoadWindow,
        FieldMenu, GameMenu, YondelFacilityEdit, YondelAlertRazuz});
    Hide3DUIWhileOpen();
    HideWhileOpen({FieldMenu, YondelBattleTopMenu});
    BlockFieldTouchWhileOpen();
    YondelBattleBackGroundMenu::ShowBackgroundForWindow(*this);
    // After a battle the player returns to this room before the server has sent an area.
    isInField = FieldScene::IsInArea();
    if (const auto& field = FieldScene::GetInstance()) field->SetYondelBattleStandbyScene();
    // Clears what a former room left behind. OnRoomUpdate judges a removal and the end of matching
    // by the old status and members, so stale ones could close the new room at its first update.
    roomState = RoomStatus::blank;
    members.clear();
}

void YondelBattleRoomWindow::OnDisappear()
{
    using enum WindowIndex;
    YondelBattleBackGroundMenu::HideBackgroundForWindow(*this);
    // Ends the routines and waiting states that would otherwise outlast the window.
    timeLeft.Stop();
    choosingPreset.Stop();
    asking.End();
    matching.End();
    for (const WindowIndex window :
        {YondelBattlePresetListWindoww, YondelBattleGameRewardWindow, QuestRewardDetailWindow})
        if (WindowManager::IsActiveWindow(window)) WindowManager::Close(window);
}

void YondelBattleRoomWindow::SetupRoomInfo(const yondelbattle_room_struct& info, bool resetChat)
{
    selfAccountId = UserInfoModel::Get().AccountId;
    const auto game = YondelBattleTableHelper::GetYondebBattleGameData(info.gamecode);
    // Everything below needs the game, so a code without a table row leaves the window in its last
    // state.
    if (!game) return;
    currentGameData = game;
    YondelBattleMusic::Play(game->gameType == YondelBattleGameType::PvP ? YondelBattleManager::BGM_MenuInPvP
                                                                        : YondelBattleManager::BGM_MenuInPvE);
    isRoomMatching = game->gameMode == YondelBattleGameMode::RoomConquestMatch;
    SetActive(normalGameInfo, !isRoomMatching);
    SetActive(roomMatchGameInfo, isRoomMatching);
    SetActive(teamButtonsObj, isRoomMatching);
    GameInfo().Setup(game, info);
    UIUtility::SetLabelText(debugRoomIdLabel, "str:Debug RoomId:" + std::to_string(info.roomid));
    roomKeyLabel->SetText(info.roomkey);

    // Bounds the number of cells whatever the message says: a maxmember of 250 gives 100 places.
    currentRoomMaxPlayer = std::uint32_t(std::min<std::size_t>(info.maxmember, mostMembers));
    // The owner has to be known before UpdateMembers, which sorts by ownerId, marks the leader and
    // may send the owner's ready request.
    ownerId = info.ownerid;
    isSelfMaster = selfAccountId == ownerId;
    UpdateMembers(info.members);
    // Stamina and buttons read the member list and isSelfReady, so they come after UpdateMembers.
    ShowStamina();
    ShowButtons();
    currentOptionValue = info.optionvalue;
    ShowPublicOption();
    limitTime = info.limittime;
    StartTimeLimit();
    if (resetChat) chat->InitializeChat();
}

void YondelBattleRoomWindow::UpdateMembers(const std::vector<Member>& received)
{
    members = received;
    // Puts the owner first and keeps the order of the others: with owner 7, the accounts 3, 7, 5
    // become 7, 3, 5. The cells are filled from the received list and keep the server's order.
    std::ranges::stable_partition(members, [this](const Member& member) { return member.accountid == ownerId; });

    // One pointer for each place, null where nobody is. With 8 places and 3 members, five cells
    // are set up as empty; members beyond the last place get no cell.
    std::vector<const Member*> places(currentRoomMaxPlayer);
    for (std::size_t i = 0; i < std::min(places.size(), received.size()); ++i) places[i] = &received[i];
    memberCells.Refill(
        memberTable, memberCellTemplate, places, [this](UIYondelBattleLobbyRoomMemberCell& cell, const Member* member) {
            cell.onClickCell = [this](std::uint32_t accountId) { OnClickMemberCell(accountId); };
            // A received entry with account 0 is an empty place too.
            if (!member || member->accountid == 0) return cell.SetupAsEmpty();
            cell.Setup(*member, member->accountid == ownerId, member->accountid == selfAccountId, isRoomMatching);
        });

    const Member* self = Find(selfAccountId);
    isSelfReady = self && self->status == enum_yondelbattle_room_member_status::readyok;
    isSelfTeamSelected = self && self->selectteam != 0;
    // The owner doesn't have to press ready: it is sent whenever an update shows the owner as not
    // ready. While a preset is being chosen this must wait, because ChoosePreset has just
    // cancelled the ready state and needs it to stay so.
    if (isSelfMaster && !isSelfReady && choosingPreset.Done() &&
        !WindowManager::IsActiveWindow(WindowIndex::YondelBattlePresetListWindoww))
        SendReady(true);

    // The owner may be missing from the list; a default member then stands in.
    const Member* owner = Find(ownerId);
    GameInfo().UpdateMembersCount(received.size(), owner ? *owner : Member());
    if (isRoomMatching) GameInfo().UpdateTeamInfo(received);
}

void YondelBattleRoomWindow::ShowStamina()
{
    const Member* self = Find(selfAccountId);
    if (!self) return;
    SetTextKey(maxStaminaLabel, "DIC_CMN_MAX_FORMAT", YondelBattleLevel(self->experience).Current.maxStamina);
    // Energy equal to the cost is enough: with a cost of 5, the text for a lack appears at 4 but
    // not at 5.
    SetTextKey(currentStaminaLabel,
        self->battleenergy < currentGameData->energyCost ? "DIC_Qvx_STAMINA_LACK_VALUE" : "DIC_Qvx_STAMINA_VALUE",
        self->battleenergy);
    SetTextKey(requiredStaminaLabel, "DIC_CMN_FORMAT_REDUCED", currentGameData->energyCost);
}

void YondelBattleRoomWindow::ShowButtons()
{
    SetActive(ownerButtonsObj, isSelfMaster);
    SetActive(memberButtonsObj, !isSelfMaster);
    // The end of the time limit disables both buttons. An update can bring a new limit, so they
    // are enabled again before StartTimeLimit runs.
    startButton->SetEnabled(true);
    readyButton->SetEnabled(true);
    GreyButton(startButton, !CanStart());
    GreyButton(readyButton, isSelfReady);
    // The button works both ways: once the player is ready, OnClickReady takes it back.
    SetTextKey(readyLabel, isSelfReady ? "DIC_Qvx_ROOM_TITLE_READY_NOT" : "DIC_Qvx_ROOM_TITLE_READY");
    UIUtility::EnableButton(changeGameModeButton, isSelfMaster);
    UIUtility::EnableButton(publicOptionButton, isSelfMaster);
}

void YondelBattleRoomWindow::ShowPublicOption()
{
    // An empty option list counts as private.
    const bool isPublic = !currentOptionValue.empty() && currentOptionValue.front() != 0;
    UIUtility::SetSprite(publicOptionSprite, isPublic ? publicSpriteName : privateSpriteName, true);
}

void YondelBattleRoomWindow::StartTimeLimit()
{
    // The limit is a server time, so the client has to know the server's clock first.
    const auto& network = NetworkManager::GetInstance();
    // No countdown starts yet; the method passes itself as the callback. It reads limitTime anew
    // when called, so an update that came meanwhile is respected.
    if (network && !network->serverTime.HasInitialized())
        return network->serverTime.RequestSendPing(WhileAlive(WhileOpen(), [this] { StartTimeLimit(); }));
    timeLeft.Start(
        remainingTimeLabel, GameTime(limitTime),
        [](TimeSpan left) {
            // Whole minutes by integer division: 125,000 milliseconds give 2.
            return TextOf("DIC_Qvx_ROOM_REMAINING_TIME_FORMAT", left.milliseconds / 60'000, left.Seconds());
        },
        [this] {
            // Running out only blocks the two buttons and changes the label; the window stays
            // open.
            startButton->SetEnabled(false);
            readyButton->SetEnabled(false);
            SetTextKey(remainingTimeLabel, "DIC_Qvx_ROOM_REMAINING_TIME_OUT");
        });
}

// Returns null for an account that isn't in the room. The pointer leads into members, which
// UpdateMembers replaces, so it must not be kept across an update.
const yondelbattle_room_member_struct* YondelBattleRoomWindow::Find(std::uint32_t accountId) const
{
    const auto found = std::ranges::find(members, accountId, &Member::accountid);
    return found == members.end() ? nullptr : &*found;
}

std::uint32_t YondelBattleRoomWindow::MemberCount() const
{
    return std::uint32_t(std::ranges::count_if(members, [](const Member& member) { return member.accountid != 0; }));
}

// Empty places don't count against the start: with a minimum of 2, two ready members and two empty
// places are enough, but one member who isn't ready prevents it.
bool YondelBattleRoomWindow::CanStart() const
{
    return MemberCount() >= OrEmpty(currentGameData).minPlayer &&
           std::ranges::all_of(members, [](const Member& member) {
               return member.accountid == 0 || member.status == enum_yondelbattle_room_member_status::readyok;
           });
}

void YondelBattleRoomWindow::OnClickStart()
{
    const std::uint32_t needed = OrEmpty(currentGameData).minPlayer;
    // Only the number of members is checked here. A member who isn't ready is reported through the
    // server's refusal in OnStartRefused.
    if (MemberCount() < needed) return Tell("DIC_Qvx_ROOM_BATTLE_START_ERROR_NOT_ENOUGH_MEMBERS", needed);
    RequestStart(isRoomMatching, true);
}

// Asks up to two questions, one after the other. Agreeing to the first calls the method again
// without the team check, so it isn't repeated but the second check still runs. With 6 of 8
// members and nobody in Red, the player confirms the missing team, then the free places, and only
// then SendStart runs.
void YondelBattleRoomWindow::RequestStart(bool checkTeam, bool checkMaxMember)
{
    const auto isEmpty = [this](YondelBattleRoomTeam team) {
        return std::ranges::count(members, std::uint32_t(team), &Member::selectteam) == 0;
    };
    if (checkTeam && (isEmpty(YondelBattleRoomTeam::Blue) || isEmpty(YondelBattleRoomTeam::Red)))
        return Ask("DIC_Qvx_ROOM_MATCH_OTHER_NO_SELECTTEAM_WARNING",
            WhileAlive(WhileOpen(), [this, checkMaxMember] { RequestStart(false, checkMaxMember); }));
    if (checkMaxMember && MemberCount() < currentRoomMaxPlayer)
        return Ask("DIC_Qvx_ROOM_NOT_ENOUGH_MEMBER_DIALOG", WhileAlive(WhileOpen(), [this] { SendStart(); }));
    SendStart();
}

void YondelBattleRoomWindow::SendStart() { asking.Send(C2T_request_yondelbattle_room_start{}); }

void YondelBattleRoomWindow::OnStartRefused(const T2C_response_yondelbattle_room_start& message)
{
    asking.End();
    switch (message.result) {
    case enum_result_state::error_maintenance:
        return CommonDialogTemplate::OpenSvResultErrorDialog(message.result);
    case enum_result_state::error_yondelbattle_no_schedule:
        return Tell("DIC_Qvx_ROOM_BATTLE_START_ERROR_SCHEDULE");
    case enum_result_state::error_yondelbattle_member_notready:
        return Tell("DIC_Qvx_ROOM_BATTLE_START_ERROR_NOT_READY");
    case enum_result_state::error_yondelbattle_member_less:
        return Tell("DIC_Qvx_ROOM_BATTLE_START_ERROR_NOT_ENOUGH_MEMBERS", OrEmpty(currentGameData).minPlayer);
    // Results without a text of their own get the general message.
    default:
        return Tell("DIC_Qvx_ROOM_BATTLE_START_ERROR");
    }
}

// Leaves isSelfReady alone. That changes in UpdateMembers, when the server's next update shows the
// new status.
void YondelBattleRoomWindow::SendReady(bool isReady)
{
    namespace Status = enum_yondelbattle_room_member_status;
    Sender().Send(C2T_request_yondelbattle_room_ready{std::uint32_t(isReady ? Status::readyok : Status::active)});
}

void YondelBattleRoomWindow::OnClickReady()
{
    // Only one case needs a question: getting ready in a room with teams before choosing one.
    // Cancelling is sent at once.
    if (isSelfReady || !isRoomMatching || isSelfTeamSelected) return SendReady(!isSelfReady);
    Ask("DIC_Qvx_ROOM_MATCH_SELF_NO_SELECTTEAM_WARNING", WhileAlive(WhileOpen(), [this] { SendReady(!isSelfReady); }));
}

void YondelBattleRoomWindow::SelectTeam(YondelBattleRoomTeam team)
{
    // Other members have to cancel ready before they change teams. The owner is exempt, because
    // UpdateMembers keeps making the owner ready.
    if (isSelfMaster || !isSelfReady) asking.Send(C2T_request_yondelbattle_room_selectteam{std::uint32_t(team)});
}

/// On success, the new team arrives with the next update of the room.
void YondelBattleRoomWindow::OnTeamChosen(const T2C_response_yondelbattle_room_selectteam& message)
{
    if (message.result == enum_result_state::success) return;
    // Success leaves asking open until OnRoomUpdate ends it.
    asking.End();
    CommonDialogTemplate::TellRefusal(message.result);
}

void YondelBattleRoomWindow::OnClickSwitchPublicOption()
{
    // The flag is changed only in a list with at least three entries, the number that creating a
    // room sends.
    if (currentOptionValue.size() <= 2) return;
    // Works on a copy, so the sprite changes only after the server has agreed. For example 1, 0, 1
    // is sent as 0, 0, 1.
    auto wanted = currentOptionValue;
    wanted[0] = wanted[0] == 0;
    asking.Send(C2T_yondelbattle_request_set_option{wanted});
}

void YondelBattleRoomWindow::OnOptionSet(const T2C_yondelbattle_response_set_option& message)
{
    asking.End();
    if (message.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(message.result);
    // A shorter list in the answer is ignored, and the options shown so far stay.
    if (message.optionvalue.size() <= 2) return;
    currentOptionValue = message.optionvalue;
    ShowPublicOption();
}

void YondelBattleRoomWindow::OnClickShowReward() { GameInfo().OnClickShowReward(); }

void YondelBattleRoomWindow::OnClickMemberCell(std::uint32_t accountId)
{
    if (accountId == 0) return;
    if (accountId == selfAccountId) {
        // A second click while the routine still runs must not start another one.
        if (choosingPreset.Done()) choosingPreset = StartRoutine(ChoosePreset());
        return;
    }
    const Member* member = Find(accountId);
    // Only the owner can remove members, and the account may have left since the cell was filled.
    if (!isSelfMaster || !member) return;
    Ask(
        "DIC_Qvx_ROOM_REMOVAL_CONFIRM",
        [accountId] { Sender().Send(C2T_request_yondelbattle_room_kick_member{accountId}); },
        PlayerText::Literal(member->name));
}

/// A player who is ready can't change the preset and has to cancel that first.
Routine YondelBattleRoomWindow::ChoosePreset()
{
    if (isSelfReady) SendReady(false);
    // Waits for the update that confirms the cancelled ready state. If none comes in time, the
    // list isn't opened.
    if (!co_await WaitAtMost(answerTimeLimit, [this] { return !isSelfReady; })) co_return;
    WindowManager::CreateAndOpen<UIYondelBattlePresetListWindow>(
        WhileAlive(WhileOpen(), [this](UIYondelBattlePresetListWindow& window) {
            window.Setup(WhileAlive(WhileOpen(),
                             [this](bool) {
                                 // Gives the owner back the ready state that was cancelled for the
                                 // choice. Other members have to press ready again themselves.
                                 if (isSelfMaster) SendReady(true);
                             }),
                false);
        }));
}

void YondelBattleRoomWindow::OnRoomUpdate(const T2C_yondelbattle_room_update& message)
{
    asking.End();
    const yondelbattle_room_struct& room = message.roomdata;
    // Stores the new status before any return, so that the next message is compared with this one.
    const auto before = std::exchange(roomState, RoomStatus::type(room.status));
    // Removed means listed before but missing now, while the room is active. This has to be
    // checked before SetupRoomInfo replaces the old list.
    const bool isKicked = Find(selfAccountId) && room.status == RoomStatus::active &&
                          std::ranges::count(room.members, selfAccountId, &Member::accountid) == 0;
    if (isKicked || room.status == RoomStatus::deleted) return Close();
    // Only the change to matching begins it. Repeated messages with this status end at the next
    // line.
    if (room.status == RoomStatus::matching && before != RoomStatus::matching) return BeginMatching(room.roomkey);
    if (room.status != RoomStatus::active) return;
    // Matching ended without a battle, so the waiting state and its window go before the room is
    // shown again.
    if (before == RoomStatus::matching) {
        matching.End();
        WindowManager::Close(WindowIndex::YondelBattleMatchingWindow);
    }
    SetupRoomInfo(room, false); // members may have left meanwhile
}

void YondelBattleRoomWindow::BeginMatching(const std::string& roomKey)
{
    matching.Begin();
    CommonDialogManager::ForceClose(); // closes questions that are still open: leaving, starting, removing a member
    WindowManager::Close(WindowIndex::YondelBattleTopMenu);
    const YondelBattleGameData& game = OrEmpty(currentGameData);
    // These games get no matching window. The state begun above then lasts until the battle
    // initializes, the room becomes active again or this window disappears.
    if (game.gameType == YondelBattleGameType::PvE || game.gameMode == YondelBattleGameMode::FreeForAll) return;
    YondelBattleMatchingWindow::OpenMatchingWindow(
        members, game, roomKey, WhileAlive(WhileOpen(), [this] { matching.End(); }));
}

void YondelBattleRoomWindow::OnChat(const T2C_yondelbattle_chat_notify& message)
{
    const std::string text = YondelBattleRoomChat::Cut(message.message);
    // The sender may already have left. The line then appears in the chat under a substitute name,
    // and no cell opens a balloon.
    const Member* sender = Find(message.accountid);
    chat->OnRecvChat({sender ? sender->name : TextOf("DIC_Qvx_ROOM_DUMMY_MEMBER_NAME"), text,
        message.accountid == selfAccountId, message.accountid == ownerId});
    for (const auto& cell : memberCells)
        if (sender && cell->AccountId() == message.accountid) cell->OnOpenMessage(text);
}

void YondelBattleRoomWindow::OnClickLeaveRoom()
{
    Ask("DIC_Qvx_MENU_DIALOG_ROOM_LEAVE_REQUEST", WhileAlive(WhileOpen(), [this] { LeaveRoom(); }));
}

void YondelBattleRoomWindow::LeaveRoom()
{
    // Without a connection to send on, the window stays open, as the server wouldn't learn that
    // the player has left.
    if (!NetworkManager::ExistSender()) return;
    // Sent before closing; no answer is awaited.
    Sender().Send(C2T_yondelbattle_room_leave{selfAccountId});
    Close();
}

// Leaving, being removed and a deleted room all end here, so the music, the matching window and
// the field are handled alike.
void YondelBattleRoomWindow::Close()
{
    YondelBattleMusic::Leave();
    WindowManager::Close(WindowIndex::YondelBattleMatchingWindow);
    WindowBase::Close();
    const auto& field = FieldScene::GetInstance();
    // The field returns to its area only if the player was in one when the window appeared and the
    // field is still on standby. Any other state is left alone.
    if (!isInField || !field || field->InternalState() != FieldScene::InternalStateType::YondelBattleStandBy) return;
    field->SetInternalState(FieldScene::InternalStateType::AreaScene);
    WindowManager::ShowFieldMenu();
}

} // namespace yondel
