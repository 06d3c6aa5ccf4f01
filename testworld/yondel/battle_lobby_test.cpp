/*
 * Plays through the battle lobby: its menu, the search for rooms, creating, joining and leaving
 * them, quick matches, watching, and the tutorials. Windows are opened and pressed as a player
 * would do it, and the scripted server answers. Many tests then change the server's room directly
 * and call TellRoom, which passes the new state to the client; the status decides whether the
 * matching window opens or closes. Music, dialogs, open windows and watched requests show whether
 * the client followed. Several tests go on into a battle or back to the field, to check that
 * nothing of the lobby stays behind.
 */
#include "input_sound/sound/sound_manager.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/tutorials/tutorial_type.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "protocol/yondel_battle.h"
#include "story/ui_drama.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/yondel/battle_rooms_world.h"
#include "testworld/yondel/battle_world.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel {

namespace {

using enum WindowIndex;

class PlayingBattleLobby : public PlayingMode {
protected:
    // Gives the scripted server itself and not a copy, so a test can set the player or the room
    // before a window reads them. A changed room reaches the client only when TellRoom is called.
    BattleRoomsWorld& Server() { return world.Piece<BattleRoomsWorld>(); }
    // Asks the model for the menu and skips the way through the field's own windows. The test of
    // tutorials calls the model itself, because there a scene has to be heard first.
    void OpenMenu()
    {
        YondelBattleModel::Get().OpenYondelBattleTopMenu();
        ASSERT_TRUE(Opens(YondelBattleTopMenu));
    }
    // Waits for the scene with this index and then skips it. Instance is checked before its index
    // is read, since it can be null until a scene plays. The index keeps a scene that is still
    // ending from being taken for the next one.
    void Listen(int index)
    {
        ASSERT_TRUE(Until(
            [=] { return UIDrama::IsDramaMode() && UIDrama::Instance && UIDrama::Instance->PlayingIndex == index; },
            15));
        Wait(0.5f);
        UIDrama::Instance->OnClickSkip();
        Wait(0.5f);
    }
    // Taps whichever button the tutorial has lit. The step doesn't choose the button; it only
    // names the failure and the picture, so "slot" gives "yondel_battle_tutorial_slot". The order
    // of the calls has to match the tutorial.
    void Follow(const std::string& step)
    {
        ASSERT_TRUE(Shows("litButton")) << step;
        Wait(0.5f);
        Picture("yondel_battle_tutorial_" + step);
        Tap("litButton");
        Wait(0.2f);
    }
    /// Opens a room for hunting beasts.
    void OpenRoom()
    {
        OpenMenu();
        Press(YondelBattleTopMenu, "OnClickPvE");
        Wait(3); // until rooms of all kinds have been searched
        Press(YondelBattleTopMenu, "OnClickRoomCreate");
        ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
        // No cell is pressed before, so the room is for the game that the window has selected on
        // its own.
        Press(YondelBattleGameSelectWindow, "OnClickStart");
        ASSERT_TRUE(Opens(YondelBattleRoomCreateWindow));
        Press(YondelBattleRoomCreateWindow, "OnClickCreateRoomConfirm");
        ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    }
};

TEST_F(PlayingBattleLobby, TheMenuShowsThePlayersLevelAndLetsThemChangeTheirBadge)
{
    const auto& changes = Watch<request_yondelbattle_change_equipment_badge>();
    // Read before any window of the lobby opens, as the later checks compare with it: the menu has
    // to play something else, and the field has to get this music back.
    const int fieldMusic = SoundManager::GetInstance()->PlayBGMID();
    WindowManager::CreateAndOpen(ColosseumPopupMenuWindow);
    ASSERT_TRUE(Opens(ColosseumPopupMenuWindow));
    Press(ColosseumPopupMenuWindow, "OnClickYondelBattle");
    ASSERT_TRUE(Opens(YondelBattleTopMenu));
    Picture("yondel_battle_menu");
    EXPECT_EQ(Texts(YondelBattleTopMenu, "playerLvLabel"), "3");
    EXPECT_EQ(
        Texts(YondelBattleTopMenu, "nextLvUntilExpLabel") + "/" + Texts(YondelBattleTopMenu, "nextFullLvExpLabel"),
        "40/400");
    EXPECT_EQ(Seen(YondelBattleTopMenu, "pveOpeningObj").size(), 1u);
    EXPECT_EQ(Seen(YondelBattleTopMenu, "pveClosingFilter").size(), 0u);

    Press(YondelBattleTopMenu, "OnClickBadge");
    ASSERT_TRUE(Opens(YondelBattleBadgeSelectWindow));
    // Cells count from 0, so this is the second badge.
    Press(YondelBattleBadgeSelectWindow, "OnClickCell", 1);
    Picture("yondel_battle_badges");
    EXPECT_EQ(Seen(YondelBattleBadgeSelectWindow, "lockedRootObj").size(), 2u);
    Press(YondelBattleBadgeSelectWindow, "OnClickConfirm");
    // Stops the test unless exactly one request was sent, so that reading changes[0] is valid. The
    // badge is then checked twice: in the request and in the player's data on the server.
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0].badgecode, 5802u);
    EXPECT_EQ(Server().player.equipment_badgecode, 5802u);

    Press(YondelBattleTopMenu, "OnClickTopOptionWindow");
    ASSERT_TRUE(Opens(YondelBattleOptionMenu));
    Picture("yondel_battle_settings");
    stage->Back();
    Press(YondelBattleTopMenu, "OnClickOpenScheduleDetail");
    Picture("yondel_battle_schedule");
    Press(YondelBattleTopMenu, "OnClickCloseScheduleDetail");
    Press(YondelBattleTopMenu, "OnClickShop");
    ASSERT_TRUE(Opens(ShopWindow));
    Picture("yondel_battle_shop");
    // Going back from the shop has to uncover the menu, not the field; only the next step back
    // closes the menu and restores the music.
    stage->Back();
    EXPECT_TRUE(Opens(YondelBattleTopMenu));
    EXPECT_NE(SoundManager::GetInstance()->PlayBGMID(), fieldMusic);
    stage->Back();
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleTopMenu); }, 5));
    EXPECT_EQ(SoundManager::GetInstance()->PlayBGMID(), fieldMusic);
}

TEST_F(PlayingBattleLobby, APlayerWhoFindsNoRoomCreatesOneAndStartsTheBattleWithAnotherPlayer)
{
    const auto& searches = Watch<C2A_request_yondelbattle_room_search>();
    const auto& wishes = Watch<C2A_request_yondelbattle_room_create>();
    const auto& starts = Watch<C2T_request_yondelbattle_room_start>();
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvE");
    // A search for each mode is expected, so the first one alone isn't enough to go on. The wait
    // also needs the sign for running communication to be gone, and only then are the modes 3 and
    // 7 compared in the order of their requests.
    EXPECT_TRUE(Until([&] { return !searches.empty() && !CommunicationWaiting::IsWaiting(); }, 5));
    std::vector<std::uint32_t> modes;
    for (const auto& search : searches) modes.push_back(search.createparam.gamemode);
    EXPECT_EQ(modes, (std::vector{3u, 7u})) << "no other kinds of games are against monsters";
    Wait(0.5f);
    Picture("yondel_battle_no_rooms");
    EXPECT_EQ(Seen(YondelBattleTopMenu, "emptyListObj").size(), 1u);

    Press(YondelBattleTopMenu, "OnClickRoomCreate");
    ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
    EXPECT_EQ(
        Texts(YondelBattleGameSelectWindow, "gameNameLabel"), "Moss hunt, Moss hunt, The old keeper, Target practice");
    // Two games have the same name, so only the index tells them apart. The second one costs more
    // energy than the player has: starting it brings up a dialog instead of the window for a new
    // room. Cell 0 is chosen afterwards and can be started.
    Press(YondelBattleGameSelectWindow, "OnClickCell", 1);
    Press(YondelBattleGameSelectWindow, "OnClickStart");
    Picture("yondel_battle_lack_of_energy");
    Press(YondelBattleGameSelectWindow, "OnClickNoStaminaLackDialog");
    Press(YondelBattleGameSelectWindow, "OnClickShowReward");
    ASSERT_TRUE(Opens(YondelBattleGameRewardWindow));
    Picture("yondel_battle_rewards");
    stage->Back();
    Press(YondelBattleGameSelectWindow, "OnClickCell", 0);
    Picture("yondel_battle_games");
    Press(YondelBattleGameSelectWindow, "OnClickStart");

    ASSERT_TRUE(Opens(YondelBattleRoomCreateWindow));
    EXPECT_EQ(Texts(YondelBattleRoomCreateWindow, "roomKeyLabel"), "K7QX2M");
    Press(YondelBattleRoomCreateWindow, "OnClickParamPublicCheck");
    Picture("yondel_battle_new_room");
    Press(YondelBattleRoomCreateWindow, "OnClickCreateRoomConfirm");
    ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    ASSERT_EQ(wishes.size(), 1u);
    // The request has to name the game of cell 0, though cell 1 was selected first.
    EXPECT_EQ(wishes[0].createparam.gamecode, BattleRoomsWorld::hunt);
    EXPECT_EQ(wishes[0].createparam.maxmember, 3u);
    EXPECT_EQ(wishes[0].createparam.optionvalue, (std::vector<std::uint32_t>{0, 0, 1}));

    // Two ready marks mean that another player has joined. The room was requested for 3 members,
    // so one place stays free, and that is why starting it brings up a question.
    ASSERT_TRUE(Until([] { return Seen(YondelBattleRoomWindow, "readyObj").size() == 2; }, 10));
    Ref(Seen(YondelBattleRoomWindow, "messageInput").at(0)->FirstBelow<UIInput>())->SetValue("Let's go!");
    Press(YondelBattleRoomWindow, "OnClickSendChat");
    Wait(1);
    Picture("yondel_battle_room");
    // Texts joins all labels with a comma and a space, so this is two chat lines and not one.
    EXPECT_EQ(Texts(YondelBattleRoomWindow, "lineLabel"), "Mira: Let's go!, Runa: Hello! May I join you?");
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());

    Press(YondelBattleRoomWindow, "OnClickStart");
    EXPECT_EQ(Dialog(), "There are free places in the room. Start all the same?");
    Tap("OK");
    ASSERT_TRUE(Until([] { return YondelBattleManager::GetInstance()->IsRoundStart(); }, 60));
    Wait(1);
    Picture("yondel_battle_begun");
    EXPECT_EQ(starts.size(), 1u);
    EXPECT_EQ(YondelBattleManager::GetInstance()->CurrentGameData->code, BattleRoomsWorld::hunt);
    // Once the round runs, neither a window of the lobby nor the waiting sign may cover the
    // battle.
    EXPECT_FALSE(IsOpen(YondelBattleTopMenu) || IsOpen(YondelBattleRoomWindow) || CommunicationWaiting::IsWaiting());
}

TEST_F(PlayingBattleLobby, ATutorialOfTheFieldWaitsUntilThePlayerHasLeftTheRoom)
{
    OpenRoom();
    // Arrives while the room is open. The wait of a second gives the tutorial time to appear
    // wrongly, and only after the player has confirmed leaving may its map window open.
    world.area.Send(tutorial_start{1000 + std::uint32_t(TutorialType::Map)});
    Wait(1);
    ASSERT_TRUE(IsOpen(YondelBattleRoomWindow)) << "for the server, the player is still in the room";
    stage->Back();
    Tap("OK");
    EXPECT_TRUE(Until([] { return IsOpen(TutorialMap); }, 10));
}

TEST_F(PlayingBattleLobby, AGuestChoosesATeamWaitsForTheBattleAndIsRemovedFromTheRoom)
{
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Until([] { return Seen(YondelBattleTopMenu, "OnClickJoin").size() == 1; }, 10));
    Wait(1);
    Picture("yondel_battle_rooms");
    Press(YondelBattleTopMenu, "OnClickJoin");
    ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    Press(YondelBattleRoomWindow, "OnClickReady");
    EXPECT_EQ(Dialog(), "You have not chosen a team. Let chance decide?");
    // Declining has to leave the player in the room and not ready, so that a team can be chosen
    // and the same button pressed again.
    Tap("CANCEL");
    Press(YondelBattleRoomWindow, "OnClickJoinBlueTeam");
    Press(YondelBattleRoomWindow, "OnClickReady");
    Picture("yondel_battle_team_room");
    EXPECT_EQ(Texts(YondelBattleRoomWindow, "readyLabel"), "Not ready");

    Press(YondelBattleRoomWindow, "OnClickCell", 1);
    ASSERT_TRUE(Opens(YondelBattlePresetListWindoww));
    EXPECT_EQ(Server().Self().status, 1u) << "a player who is ready can't change their yondel";
    Press(YondelBattlePresetListWindoww, "OnClickCell", 1);
    Picture("yondel_battle_presets");
    Press(YondelBattlePresetListWindoww, "OnClickConfim");
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattlePresetListWindoww); }, 5));
    // The second cell has index 1, and the server has to receive that same number as the preset in
    // use.
    EXPECT_EQ(Server().player.use_presetno, 1u);

    // From here the test plays the server's part: it changes the status and tells the client. The
    // status matching opens the matching window, active closes it again.
    Server().room.status = enum_yondelbattle_room_status::matching;
    Server().TellRoom();
    ASSERT_TRUE(Opens(YondelBattleMatchingWindow));
    Picture("yondel_battle_matching");
    Server().room.status = enum_yondelbattle_room_status::active;
    // A copy, as the next line removes everyone but the player from the room's own list. The
    // members are put back later without telling the client at once; it learns of them with the
    // next TellRoom.
    const auto both = Server().room.members;
    std::erase_if(Server().room.members, [](const auto& one) { return one.accountid != BattleRoomsWorld::self; });
    Server().TellRoom();
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleMatchingWindow); }, 5));
    EXPECT_EQ(Seen(YondelBattleRoomWindow, "OnClickCell").size(), 1u) << "the other player has left meanwhile";
    Server().room.members = both;
    // Opens the question about leaving and leaves it unanswered, so that the match begins while a
    // dialog is still open.
    Press(YondelBattleRoomWindow, "OnClickLeaveRoom");
    EXPECT_NE(Dialog(), "");
    Server().room.status = enum_yondelbattle_room_status::matching;
    Server().TellRoom();
    ASSERT_TRUE(Opens(YondelBattleMatchingWindow));
    EXPECT_EQ(Dialog(), "") << "the question about leaving closes, since the battle begins";
    Server().room.status = enum_yondelbattle_room_status::active;
    // The server removes the player without any tap. Both the room and the matching window have to
    // close, even though no message with the status active was sent before.
    Server().Leave(BattleRoomsWorld::self);
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleRoomWindow) && !IsOpen(YondelBattleMatchingWindow); }, 5));
    EXPECT_TRUE(IsInField());
    // The first step back leads from the list of rooms to the types of games, the second one
    // closes the menu.
    stage->Back();
    stage->Back();
    Wait(1);
    EXPECT_TRUE(stage->Shows("OnClickGameMenu"));
}

TEST_F(PlayingBattleLobby, LeavingARoomLeadsToTheMenuAndThenToTheField)
{
    // Asks for the current music on each call, whereas fieldMusic keeps the number from before the
    // lobby opened.
    const auto music = [] { return SoundManager::GetInstance()->PlayBGMID(); };
    const int fieldMusic = music();
    OpenRoom();
    EXPECT_EQ(music(), YondelBattleManager::BGM_MenuInPvE);
    Press(YondelBattleRoomWindow, "OnClickLeaveRoom");
    Tap("OK");
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleRoomWindow); }, 5));
    Wait(1);
    Picture("yondel_battle_left_room");
    // Leaving leads to the list of rooms and not to the types of games, so two steps back are
    // needed to reach the field. The music changes as well: the menu plays BGM_MenuInPvP although
    // the room was for PvE.
    EXPECT_EQ(Seen(YondelBattleTopMenu, "OnClickRoomCreate").size(), 1u);
    EXPECT_EQ(music(), YondelBattleManager::BGM_MenuInPvP);
    stage->Back();
    stage->Back();
    Wait(1);
    EXPECT_TRUE(stage->Shows("OnClickGameMenu"));
    EXPECT_EQ(music(), fieldMusic);
}

TEST_F(PlayingBattleLobby, ThePlayerLeavesTheRoomForTheFieldWhenAMonsterAttacks)
{
    OpenRoom();
    // A monster's attack takes precedence over the room: the window for choosing a team has to
    // open without a question about leaving. When it is over, the button of the field's menu has
    // to be visible, which shows that no lobby window covers it.
    world.area.Send(A2C_battle_request_select_team{});
    ASSERT_TRUE(Opens(BattleNormalSelectTeamWindow));
    Wait(8); // until the time for choosing a team is over
    EXPECT_TRUE(IsInField());
    EXPECT_TRUE(stage->Shows("OnClickGameMenu"));
}

TEST_F(PlayingBattleLobby, TheBackKeyClosesTheBadgeWindowAndLeadsFromTheRoomsToTheGameTypes)
{
    // Set before the menu opens, so that the menu is first built for a player without a badge.
    Server().player.equipment_badgecode = 0;
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickBadge");
    ASSERT_TRUE(Opens(YondelBattleBadgeSelectWindow));
    stage->Back();
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleBadgeSelectWindow); }, 5));
    Picture("yondel_battle_no_badge");
    Press(YondelBattleTopMenu, "OnClickPvE");
    // Choosing a type replaces the buttons for the types with the list. Their absence here gives
    // the last check its meaning, when going back has to show the button again.
    EXPECT_TRUE(Seen(YondelBattleTopMenu, "OnClickPvE").empty());
    Wait(3); // until rooms of all kinds have been searched
    stage->Back();
    Wait(0.5f);
    EXPECT_EQ(Seen(YondelBattleTopMenu, "OnClickPvE").size(), 1u);
}

TEST_F(PlayingBattleLobby, AMatchThatBeginsBeforeTheRoomWindowExistsOpensTheMatchingWindow)
{
    Server().room.status = enum_yondelbattle_room_status::active;
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Until([] { return Seen(YondelBattleTopMenu, "OnClickJoin").size() == 1; }, 10));
    Wait(1);
    // The player is the last to join a quick match, so the battle is prepared at once.
    world.area.On<C2A_request_yondelbattle_room_join>([this](const auto&) {
        Server().room.status = enum_yondelbattle_room_status::matching;
        Server().TellRoom();
    });
    Press(YondelBattleTopMenu, "OnClickJoin");
    EXPECT_TRUE(Opens(YondelBattleMatchingWindow));
}

TEST_F(PlayingBattleLobby, PlayersWhoJoinAQuickMatchBeforeItsWindowOpensAreShown)
{
    world.area.On<C2A_request_yondelbattle_quickjoin>([this](const auto&) {
        // Runa joins before TellRoom, so the client gets her and the status matching in one state
        // of the room, while the matching window doesn't exist yet. The window has to show players
        // whom it never saw joining.
        Server().Join(BattleRoomsWorld::runa);
        Server().room.status = enum_yondelbattle_room_status::matching;
        Server().TellRoom();
    });
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Shows("OnClickJoin"));
    Press(YondelBattleTopMenu, "OnClickRoomQuickMatch");
    ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
    Press(YondelBattleGameSelectWindow, "OnClickStart");
    ASSERT_TRUE(Opens(YondelBattleMatchingWindow));
    EXPECT_EQ(Seen(YondelBattleMatchingWindow, "readyObj").size(), 3u);
}

TEST_F(PlayingBattleLobby, TheMatchingWindowOfARoomThatHasClosedDoesNotOpen)
{
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Until([] { return Seen(YondelBattleTopMenu, "OnClickJoin").size() == 1; }, 10));
    Wait(1);
    Press(YondelBattleTopMenu, "OnClickJoin");
    ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    // Both states are sent with no wait between them, so the room is deleted while the matching
    // window is still about to open.
    for (const auto status : {enum_yondelbattle_room_status::matching, enum_yondelbattle_room_status::deleted}) {
        Server().room.status = status;
        Server().TellRoom();
    }
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleRoomWindow); }, 5));
    // The check below is for something that must not happen, so a window that opens late gets two
    // seconds to show up. Without the wait the test could pass too early.
    Wait(2);
    EXPECT_FALSE(IsOpen(YondelBattleMatchingWindow)) << "nothing would close this window";
}

TEST_F(PlayingBattleLobby, ABattleInTheFieldClosesAllWindowsOfTheLobby)
{
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvE");
    Wait(3); // until rooms of all kinds have been searched
    Press(YondelBattleTopMenu, "OnClickRoomCreate");
    ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
    Press(YondelBattleGameSelectWindow, "OnClickStart");
    ASSERT_TRUE(Opens(YondelBattleRoomCreateWindow));
    // Opened directly, on top of those reached by pressing buttons, so that the battle finds
    // windows from several branches of the lobby at once.
    for (const WindowIndex window : {YondelBattlePresetListWindoww, YondelBattleOptionMenu}) {
        WindowManager::CreateAndOpen(window);
        ASSERT_TRUE(Opens(window));
    }
    world.Piece<BattleWorld>().Begin();
    ASSERT_TRUE(BattleBegins());
    // Includes the lobby's background, which the test never opens itself. The name is printed on
    // failure, as the loop would otherwise hide which window stayed open.
    for (const WindowIndex window : {YondelBattleTopMenu, YondelBattleGameSelectWindow, YondelBattleRoomCreateWindow,
             YondelBattleBackGroundMenu, YondelBattlePresetListWindoww, YondelBattleOptionMenu})
        EXPECT_FALSE(IsOpen(window)) << NameOf(window);
}

TEST_F(PlayingBattleLobby, AfterABattleThatLedBackToItsRoomTheInventoryIsRequestedInTheNextArea)
{
    OpenRoom();
    // A copy of the room from before the battle. It is sent back after the end, so the client
    // returns to this room instead of the field.
    const yondelbattle_room_struct room = Server().room;
    world.Piece<YondelBattleWorld>().Begin();
    ASSERT_TRUE(Until([] { return YondelBattleManager::GetInstance()->IsRoundStart(); }, 60));
    world.Piece<YondelBattleWorld>().Finish();
    world.area.Send(T2C_yondelbattle_room_join{room});
    ASSERT_TRUE(Until([] { return IsOpen(YondelBattleRoomWindow); }, 20));
    Wait(1);
    WindowManager::GetWindow(YondelBattleRoomWindow)->object.Send("OnClickLeaveRoom");
    Tap("OK");
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleRoomWindow); }, 5));
    EXPECT_FALSE(IsInField()) << "no area has been loaded";
    // Watched only from here, so that requests from the first area or the battle don't count.
    // Leaving the room loads no area; SendArea provides the next one, and its loading has to lead
    // to exactly one request.
    const auto& requests = Watch<C2A_request_inventory>();
    world.SendArea();
    ASSERT_TRUE(Until(&IsInField, 25));
    EXPECT_EQ(requests.size(), 1u);
}

TEST_F(PlayingBattleLobby, ASpectatorFindsABattleWatchesItAndLeaves)
{
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Shows("OnClickJoin"));
    Wait(7); // the client doesn't request the next list earlier
    Press(YondelBattleTopMenu, "OnClickVisitTab");
    // The text of all labels together has to equal this name, so the list has to hold this one
    // battle and none of the rooms shown before.
    ASSERT_TRUE(Until([] { return Texts(YondelBattleTopMenu, "gameNameLabel") == "Wren's crew"; }, 10));
    Wait(0.5f);
    Picture("yondel_battle_battles");
    Press(YondelBattleTopMenu, "OnClickJoin");
    const auto& battle = *YondelBattleManager::GetInstance();
    ASSERT_TRUE(Until([&] { return battle.IsRoundStart(); }, 60));
    EXPECT_TRUE(battle.IsVisitor);
    // A spectator comes in through the same join button as a player, and the waiting sign has to
    // be gone for them too once the round runs.
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    Wait(1);
    Picture("yondel_battle_watching");
    Tap("OnClickSwitchVisitorCameraMode");
    Wait(0.5f);
    Picture("yondel_battle_watching_freely");
    Tap("OnClickExit");
    EXPECT_FALSE(Dialog().empty());
    Tap("OK");
    EXPECT_TRUE(Until([] { return IsInField(); }, 60));
}

TEST_F(PlayingBattleLobby, TutorialsLeadThroughANewPlayersWeaponsAndIntoTheirFirstBattle)
{
    constexpr std::uint64_t tutorials = 2, equipment = 5231, battle = 5232;
    const auto& saved = Watch<C2A_request_yondelbattle_preset_save>();
    // Only the flag for equipment is sent first, so the menu leads through the weapons. The second
    // part sends both flags, and the same menu then leads into the battle.
    world.area.Send(A2C_request_flag{.flagcategory = tutorials, .flags = {{.index = equipment}}});
    Wait(1);
    YondelBattleModel::Get().OpenYondelBattleTopMenu();
    Listen(0);
    Follow("loadout");
    Listen(1);
    // Each lit button appears only after the one before was tapped, so this order is part of what
    // is tested. The whole lesson has to save the preset exactly once.
    for (const char* step : {"slot", "weapon", "confirm", "save", "saved", "close"}) Follow(step);
    Listen(2);
    EXPECT_EQ(saved.size(), 1u);
    EXPECT_TRUE(Until([] { return TutorialManager::IsTutorialEnd("FLAG_TUTORIAL_YONDEL_BATTLE_TOP_MENU"); }, 5));

    stage->Back();
    world.area.Send(A2C_request_flag{.flagcategory = tutorials, .flags = {{.index = equipment}, {.index = battle}}});
    Wait(1);
    YondelBattleModel::Get().OpenYondelBattleTopMenu();
    Listen(0);
    Follow("battle");
    // A reference to the manager's own member, so the wait sees a game that is set later. It is
    // checked before its code is read, because no game may be set yet.
    const auto& game = YondelBattleManager::GetInstance()->CurrentGameData;
    EXPECT_TRUE(Until([&] { return game && game->code == BattleRoomsWorld::tutorial; }, 10));
}

TEST_F(PlayingBattleLobby, TheEnergyForBattlesReturnsWithTime)
{
    Server().player.battleenergy = 4;
    OpenMenu();
    EXPECT_EQ(Texts(YondelBattleTopMenu, "currentStaminaLabel"), "4");
    stage->Back();
    // The time passes while the menu is closed, so the new value has to be worked out on opening.
    // The step of 360'000 is expected to bring two points, from 4 to 6, which makes 180'000 for
    // each.
    clock.Pass({6 * 60'000});
    OpenMenu();
    EXPECT_EQ(Texts(YondelBattleTopMenu, "currentStaminaLabel"), "6");
}

TEST_F(PlayingBattleLobby, AQuickMatchFindsOpponentsAndCountsDownToTheBattle)
{
    OpenMenu();
    Press(YondelBattleTopMenu, "OnClickPvP");
    ASSERT_TRUE(Shows("OnClickJoin"));
    ASSERT_TRUE(Opens(YondelBattleTopMenu));
    Press(YondelBattleTopMenu, "OnClickRoomQuickMatch");
    ASSERT_TRUE(Opens(YondelBattleGameSelectWindow));
    Press(YondelBattleGameSelectWindow, "OnClickStart");
    ASSERT_TRUE(Opens(YondelBattleRoomWindow));
    // Until is expected to run out here: for six seconds the match must not begin. Pressing ready
    // then makes the same condition come true.
    EXPECT_FALSE(Until([] { return IsOpen(YondelBattleMatchingWindow); }, 6)) << "the player isn't ready";
    Press(YondelBattleRoomWindow, "OnClickReady");
    ASSERT_TRUE(Until([] { return IsOpen(YondelBattleMatchingWindow); }, 10));
    EXPECT_TRUE(Until([] { return Seen(YondelBattleMatchingWindow, "readyObj").size() == 4; }, 5));
    Wait(1);
    Picture("yondel_battle_opponents");
    // Read once, so that both comparisons and the failure message use the same value. The wait
    // above takes one second and finding the players adds a little, so of six seconds five or four
    // are left.
    const std::string left = Texts(YondelBattleMatchingWindow, "timeLeftLabel"); // the countdown starts at six seconds
    EXPECT_TRUE(left == "4 s" || left == "5 s") << left;
    EXPECT_TRUE(Until([] { return !IsOpen(YondelBattleMatchingWindow); }, 20));
}

} // namespace

} // namespace yondel
