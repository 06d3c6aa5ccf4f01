/*
 * Holds the state and widget references of the screen for one battle room and declares the methods
 * that work on them. Button clicks enter through click methods without parameters, and server
 * messages come in through the methods that take a T2C struct. Both team buttons end in
 * SelectTeam, and each window update only advances the countdown. The isRoomMatching flag decides
 * which of two info panels GameInfo hands out, so it has to be set before the panel is used.
 */
#pragma once
#include "modes/shared/countdown_label.h"
#include "modes/shared/pending_request.h"
#include "protocol/enums.h"
#include "protocol/structs_forward.h"
#include "protocol/yondel_battle_forward.h"
#include "ui/window/window_base.h"
#include "yondel/lobby/rooms/room_views.h"

namespace yondel {

class YondelBattleRoomChat;

/// A room in which the members get ready for a battle. Its owner starts the battle.
class YondelBattleRoomWindow final : public WindowBase {
public:
    YondelBattleRoomWindow(); // defined where the classes of its widgets are complete
    WindowTag GetTags() const override { return WindowTag::Field; }
    /// Also returns to the field behind the window. This can happen without the player's doing, for example when a
    /// monster touches them there.
    void Close() override;
    void SetupRoomInfo(const yondelbattle_room_struct& info, bool resetChat);
    void OnRoomUpdate(const T2C_yondelbattle_room_update& message);
    /// Whether there are enough members and all of them are ready.
    bool CanStart() const;

    void OnClickStart();
    void OnClickReady();
    void OnClickJoinBlueTeam() { SelectTeam(YondelBattleRoomTeam::Blue); }
    void OnClickJoinRedTeam() { SelectTeam(YondelBattleRoomTeam::Red); }
    void OnClickSwitchPublicOption();
    void OnClickLeaveRoom();
    void OnClickShowReward();
    void OnClickHelp() {}
    void OnClickChangeGameMode() {}
    // Needs the account of the clicked cell, so it isn't in the Handlers list below, whose entries
    // take no argument.
    void OnClickMemberCell(std::uint32_t accountId);

private:
    using Member = yondelbattle_room_member_struct;

    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override { timeLeft.Update(); }
    void OnStartRefused(const T2C_response_yondelbattle_room_start& message);
    void OnTeamChosen(const T2C_response_yondelbattle_room_selectteam& message);
    void OnOptionSet(const T2C_yondelbattle_response_set_option& message);
    void OnChat(const T2C_yondelbattle_chat_notify& message);

    // Picks the panel anew at each call: true gives roomMatchGameInfo, false normalGameInfo. The
    // flag starts as false, so a call before it is set reaches the normal panel. The chosen widget
    // has to exist, because the reference is dereferenced here.
    UIYondelBattleLobbyRoomGameInfo& GameInfo() const { return isRoomMatching ? *roomMatchGameInfo : *normalGameInfo; }
    void UpdateMembers(const std::vector<Member>& received);
    void ShowStamina();
    void ShowButtons();
    void ShowPublicOption();
    void StartTimeLimit();
    const Member* Find(std::uint32_t accountId) const;
    std::uint32_t MemberCount() const;
    void RequestStart(bool checkTeam, bool checkMaxMember);
    void SendStart();
    void SelectTeam(YondelBattleRoomTeam team);
    // Static, so it can't consult isSelfReady; the caller passes the state it wants.
    static void SendReady(bool isReady);
    Routine ChoosePreset();
    void BeginMatching(const std::string& roomKey);
    void LeaveRoom();

    Field<Ref<UIYondelBattleLobbyRoomGameInfo>> normalGameInfo{"normalGameInfo"},
        roomMatchGameInfo{"roomMatchGameInfo"};
    Field<Ref<UILabel>> debugRoomIdLabel{"debugRoomIdLabel"}, roomKeyLabel{"roomKeyLabel"},
        remainingTimeLabel{"remainingTimeLabel"}, readyLabel{"readyLabel"}, currentStaminaLabel{"currentStaminaLabel"},
        maxStaminaLabel{"maxStaminaLabel"}, requiredStaminaLabel{"requiredStaminaLabel"};
    Field<Ref<SceneObject>> ownerButtonsObj{"ownerButtonsObj"}, memberButtonsObj{"memberButtonsObj"},
        teamButtonsObj{"teamButtonsObj"};
    Field<Ref<UIButton>> startButton{"startButton"}, readyButton{"readyButton"},
        changeGameModeButton{"changeGameModeButton"}, publicOptionButton{"publicOptionButton"};
    Field<Ref<UISprite>> publicOptionSprite{"publicOptionSprite"};
    Field<std::string> publicSpriteName{"publicSpriteName"}, privateSpriteName{"privateSpriteName"};
    Field<Ref<UILabel>> publicOptionLabel{"publicOptionLabel"};
    Field<Ref<UITable>> memberTable{"memberTable"};
    Field<Template<UIYondelBattleLobbyRoomMemberCell>> memberCellTemplate{"memberCellTemplate"};
    Field<Ref<YondelBattleRoomChat>> chat{"chat"};
    // The methods are template arguments, so a renamed click method has to be changed here too or
    // the class doesn't compile.
    Handlers<&YondelBattleRoomWindow::OnClickStart, &YondelBattleRoomWindow::OnClickReady,
        &YondelBattleRoomWindow::OnClickJoinBlueTeam, &YondelBattleRoomWindow::OnClickJoinRedTeam,
        &YondelBattleRoomWindow::OnClickSwitchPublicOption, &YondelBattleRoomWindow::OnClickLeaveRoom,
        &YondelBattleRoomWindow::OnClickShowReward, &YondelBattleRoomWindow::OnClickHelp,
        &YondelBattleRoomWindow::OnClickChangeGameMode>
        handlers;
    // The back key takes the same path as the leave button, so whatever OnClickLeaveRoom does
    // applies to both.
    BackKey<&YondelBattleRoomWindow::OnClickLeaveRoom> backKey;

    CellList<UIYondelBattleLobbyRoomMemberCell> memberCells;
    Row<YondelBattleGameData> currentGameData;
    bool isRoomMatching = false; // the members choose their teams themselves
    bool isInField = false;      // the field is behind this window
    // All start at 0, so ownerId equals selfAccountId until one of them is set. That equality
    // alone doesn't show that the player owns the room.
    std::uint32_t ownerId = 0, selfAccountId = 0, currentRoomMaxPlayer = 0;
    bool isSelfMaster = false, isSelfReady = false, isSelfTeamSelected = false;
    std::vector<Member> members; // the owner first
    std::vector<std::uint32_t> currentOptionValue;
    std::uint64_t limitTime = 0;
    // The braces start it at 0; without them its value would be indeterminate until the first
    // assignment.
    enum_yondelbattle_room_status::type roomState{};
    CountdownLabel timeLeft;
    Running choosingPreset;
    PendingRequest asking, matching;
};

} // namespace yondel
