/*
 * Plays dungeons through the game's own windows while the simulated server answers, and compares
 * windows, models and recorded requests. The fixture's helpers follow the path of a visit: open
 * the menu, pick a room, give a ticket, arrive. Some tests instead send the player to an area
 * through Away directly, which starts no visit in DungeonWorld and needs neither room nor ticket.
 * Watch is set up at the start of a test, ahead of the steps whose requests it records.
 */
#include "battle/formations/editor/ui_team_formation.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "characters/menu/character_window.h"
#include "core/player_prefs.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/boosts/stack_item_manager.h"
#include "menus/dungeons/dungeon_windows.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/dungeon_result_manager.h"
#include "modes/dungeons/rooms/room_list.h"
#include "modes/dungeons/ui_instance_dungeon_menu_window.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "story/quests/quest_model.h"
#include "testworld/characters/characters_world.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/menus/menus_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/dungeon_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/story/quests_world.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

using enum WindowIndex;
constexpr auto menu = InstanceDungeonMenuWindow, join = InstanceDungeonJoinRoomWindow,
               create = InstanceDungeonRoomCreateWindow;

// The void helpers use ASSERT_TRUE, which on failure leaves the helper but not the test that
// called it, so the steps after a failed helper still run.
class DungeonsTest : public PlayingMode {
protected:
    DungeonWorld& Dungeons() { return world.Piece<DungeonWorld>(); }
    static InstanceDungeonModel& Model() { return InstanceDungeonModel::Get(); }
    void OpenMenu()
    {
        WindowManager::CreateAndOpen<&UIInstanceDungeonMenuWindow::Setup>(DungeonWorld::vault);
        ASSERT_TRUE(Opens(menu));
    }
    auto& Room(const char* name) { return SeekText<UIInstanceDungeonRoomListCell>(name); }
    // Opens the window for joining the room but does not confirm, so no join request is sent yet.
    void Join(const char* room)
    {
        stage->Tap(Room(room).object.FirstBelow<UIButton>()->object);
        ASSERT_TRUE(Opens(join));
    }
    // Sets the input's value directly instead of typing letter by letter. If the window has no
    // such input, at(0) throws.
    void Type(WindowIndex window, std::string_view input, std::string_view text)
    {
        Seen(window, input).at(0)->FirstBelow<UIInput>()->SetValue(text);
    }
    void GiveTicket()
    {
        ASSERT_TRUE(Opens(UseTicketSelectionWindow));
        Press(UseTicketSelectionWindow, "OnConfirmButton");
    }
    // Waits for the area code first and then for the end of the arrival's performance, up to 30
    // for each. When the player goes from an area back into the same one, the code matches from
    // the start, so a caller must first wait until the field is gone.
    bool Arrives(std::uint32_t area)
    {
        return Until([=] { return UserInfoModel::Get().MasterAreaCode == area; }, 30) &&
               Until([] { return FieldScene::GetInstance()->HasCompletedPerformanceOfAfterAreaInitialization; }, 30);
    }
    // The text may stand in either label, so both are joined before comparing; the one that is not
    // in use has to be empty.
    bool Banner(const std::string& text)
    {
        constexpr auto window = InstanceDungeonNotificationWindow;
        return Until(
            [&] { return IsOpen(window) && Texts(window, "messageLabel") + Texts(window, "limitTimeLabel") == text; },
            15);
    }
};

// Goes from the refusals of the create window through a visit to the list of items at its end. The
// messages about Corin's victory and the boss's halved health are sent by hand, so DungeonWorld
// still has an unhurt boss for the real battle at the end.
TEST_F(DungeonsTest, APlayerCreatesARoomWithAPasswordDefeatsItsBossAndSeesTheItemsFound)
{
    const auto& created = Watch<C2A_request_instancedungeon_create>();
    WindowManager::CreateAndOpen(OthersPopupMenuWindow);
    Tap("OnClickInstanceDungeon");
    ASSERT_TRUE(Opens(menu));
    Press(menu, "OnClickCreateButton");
    ASSERT_TRUE(Opens(create));
    // Asking for a password without entering one has to be refused before anything is sent.
    Press(create, "passwordCheckBox");
    Picture("dungeon_create");
    Press(create, "OnClickStartButton");
    EXPECT_EQ(Read(), "Please enter the password.");
    Type(create, "passwordInput", "fern");
    // Thirteen characters with the space, one more than allowed.
    Type(create, "roomNameInput", "Thirteen long");
    Press(create, "OnClickStartButton");
    EXPECT_EQ(Read(), "A room's name has 12 letters at most.");
    Type(create, "roomNameInput", "");
    Press(create, "OnClickStartButton");
    GiveTicket();
    ASSERT_TRUE(Arrives(5701));
    ASSERT_EQ(created.size(), 1u);
    // Name and password are compared as one string: "Mira's room" followed by "fern".
    EXPECT_EQ(created[0].param.name + created[0].param.password, "Mira's roomfern");
    EXPECT_EQ(created[0].automatching, 1u);
    EXPECT_NE(created[0].customteam.leader_serial, 0u);
    EXPECT_FALSE(IsOpen(menu) || IsOpen(create));
    EXPECT_TRUE(Model().IsNowInstanceDungeon() && !Model().IsSpectateMode());
    EXPECT_TRUE(Banner("Find and defeat Vault Keeper!"));

    // The server piece adds Corin to the player's room and sends the new member list; the banner
    // has to follow from that list.
    Dungeons().Join(200, "Corin");
    EXPECT_TRUE(Banner("Corin has joined."));
    // Tells only the game that half of the boss's health is gone; bossHp on the server's side
    // stays 1.
    world.area.Send(A2C_update_instancedungeon_information{{4, "fern", 1, 0.5f}});
    Wait(0.5f);
    EXPECT_EQ(Seen(FieldMenu, "hpGauge").at(0)->FirstBelow<UIProgressBar>()->Value(), 0.5f);
    Picture("dungeon_field");
    Tap("OnClickDetail");
    ASSERT_TRUE(Opens(InstanceDungeonRoomDetailWindow));
    EXPECT_EQ(Texts(InstanceDungeonRoomDetailWindow, "nameLabel"), "Mira, Corin");
    EXPECT_EQ(Texts(InstanceDungeonRoomDetailWindow, "passwordLabel"), "fern");
    // A new room has 30 minutes, so the time shown has just fallen below that.
    EXPECT_TRUE(Texts(InstanceDungeonRoomDetailWindow, "remainTimeLabel").starts_with("29"));
    Picture("dungeon_room");
    Press(InstanceDungeonRoomDetailWindow, "OnClickClose");
    world.area.Send(A2C_instancedungeon_subjugation_boss{{{"Corin", {20, 141}}}});
    EXPECT_TRUE(Banner("Corin has defeated Vault Keeper!"));
    EXPECT_TRUE(Banner("The dungeon is cleared!"));

    // Taken before the battle, because the count is compared by its gain. The boss's rewards hold
    // 2 + 3 + 5 = 10 leaves; the ten dungeon points do not count.
    const std::uint64_t leaves = world.Piece<RewardsWorld>().leaves;
    // The touch is sent directly, so the test need not walk to the boss.
    Sender().Send(C2A_block_objecttouch{.toobjectid = DungeonWorld::boss});
    ASSERT_TRUE(BattleBegins());
    Strike(3);
    ASSERT_TRUE(Shows("banner"));
    EXPECT_EQ(world.Piece<RewardsWorld>().leaves, leaves + 10) << "leaves of three kinds count for the world challenge";
    world.SendArea();
    // The area is 5701 before and after the battle, so Arrives alone could succeed at once.
    // Waiting until the field is gone makes it wait for the new arrival.
    ASSERT_TRUE(Until([] { return !IsInField(); }, 5) && Arrives(5701));
    FieldManager::ExitSpecialArea();
    Wait(1);
    Picture("dungeon_leave");
    stage->Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([] { return IsOpen(InstanceDungeonResultWindow); }, 30));
    Wait(1);
    EXPECT_FALSE(Model().IsNowInstanceDungeon());
    EXPECT_EQ(Texts(InstanceDungeonResultWindow, "labelName"), "Azure Leaf, Verdant Leaf, Ashen Leaf, Dungeon Points")
        << "the rewards that the dungeon's menu lists";
    EXPECT_EQ(Texts(InstanceDungeonResultWindow, "labelNum"), "2, 3, 5, 10");
    Picture("dungeon_result");
}

// Tries a wrong password, looks at another room, and then enters with the right one. The failed
// attempt must leave nothing behind that blocks the second or sends a request for the wrong room.
TEST_F(DungeonsTest, TheMembersOfALockedRoomAreShownButJoiningItNeedsThePassword)
{
    const auto& joins = Watch<C2A_request_instancedungeon_join>();
    OpenMenu();
    EXPECT_EQ(Texts(menu, "roomNameLabel", 2), "After dinner, Second try");
    Room("Corin's room");
    EXPECT_EQ(Seen(menu, "lockIcon").size(), 1u);
    // The room has 75 minutes, so in its first ten seconds the label reads 74:5 and one more
    // digit. The comma before it comes from the joined labels: this is not the first room in the
    // list.
    EXPECT_TRUE(Texts(menu, "remainTimeLabel").find(", 74:5") != std::string::npos);
    Wait(2);
    Picture("dungeon_menu");
    Join("Corin's room");
    // An answer about a different room arrives while Corin's is shown; the window must keep
    // showing Corin.
    world.area.Send(A2C_response_instancedungeon_room_detail{{.instancedungeonid = DungeonWorld::fullRoom}});
    Wait(0.5f);
    EXPECT_EQ(Texts(join, "nameLabel"), "Corin");
    Picture("dungeon_join");
    Press(join, "OnClickCheckbox");
    Press(join, "OnConfirmButton");
    constexpr auto password = InstanceDungeonPasswordInputWindow;
    ASSERT_TRUE(Opens(password));
    Type(password, "passwordInput", "fern");
    Press(password, "OnClickStartButton");
    EXPECT_EQ(Read(), "The password is wrong.");
    // After a refusal the game must stop waiting, or the player could not try again.
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    Press(password, "OnClickClose");

    // The player's confirmation only counts for the room for which it was given.
    Join("All welcome");
    WindowManager::Close(join);
    Wait(1);
    // One request so far, the one with the wrong password: opening and closing the window of the
    // other room has sent none.
    EXPECT_EQ(joins.size(), 1u);

    Join("Corin's room");
    Press(join, "OnConfirmButton");
    ASSERT_TRUE(Opens(password));
    Type(password, "passwordInput", "moss");
    Press(password, "OnClickStartButton");
    ASSERT_TRUE(Arrives(5701));
    EXPECT_EQ(joins.back().instancedungeonid, DungeonWorld::lockedRoom);
    EXPECT_EQ(joins.back().automatching, 0u);
    // Corin and the player.
    EXPECT_EQ(Model().AccountDataList.size(), 2u);
    EXPECT_TRUE(Until([] { return FieldManager::GetInstance()->GetFieldData(200); }, 5)) << "Corin is in his room";
    EXPECT_FALSE(IsOpen(password));
    ASSERT_TRUE(Shows("remainTimeLabel"));
    EXPECT_EQ(stage->Text("remainTimeLabel").find("74:5"), std::string::npos) << "the time went on since the list";
    world.Piece<Away>().Return(); // as after a warp
    ASSERT_TRUE(Arrives(1));
    EXPECT_FALSE(stage->Shows("remainTimeLabel"));
}

// The connection breaks while the editor is still open, so the team cannot have been stored by
// closing the window. After the second login it must be found again, but not under the key that
// does not belong to a player.
TEST_F(DungeonsTest, TheTeamThatAPlayerIsEditingWhenTheConnectionIsLostIsStoredForThisPlayerOnly)
{
    OpenMenu();
    Press(menu, "OnClickTeamEditButton");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    auto& editor = *Ref(CharacterWindow::Active()->object.FirstBelow<UITeamFormation>());
    // Tapping the first two slots changes the team; the checks at the end expect corin and brenna
    // in them.
    for (const int slot : {0, 1}) stage->Tap(editor.GetSelectedTeamFormationPageList()->Cell(slot)->object);
    world.area.HangUp();
    Read();
    ASSERT_TRUE(Until([this] { return IsTitleReady(); })) << Dialog();
    EXPECT_FALSE(MyPlayerPrefs::HasKey(InstanceDungeonModel::INSTANCE_DUNGEON_PLAYER_PREFS_KEY));
    Login();
    // The second entry into the world is awaited, so the team is read after the new login.
    ASSERT_TRUE(Until([this] { return world.entered == 2 && IsInField(); })) << Dialog();
    const auto team = Model().teams.ToSend(10);
    ASSERT_TRUE(team);
    EXPECT_EQ(team->slots.at(0).serial, corin);
    EXPECT_EQ(team->slots.at(1).serial, brenna);
}

// Visits the windows that the menu leads to, then edits the team and follows it into the dungeon,
// where the same leader must turn up in the request to join and in the later change of formation.
TEST_F(DungeonsTest, TheDungeonMenuFindsRoomsListsEnemiesAndSavesTheTeamForTheDungeon)
{
    const auto& joins = Watch<C2A_request_instancedungeon_join>();
    const auto& changes = Watch<C2A_request_instancedungeon_formation_change>();
    OpenMenu();
    Press(menu, "OnClickSearchButton");
    constexpr auto search = InstanceDungeonRoomListWindow;
    ASSERT_TRUE(Opens(search));
    Type(search, "searchInput", "Quick");
    Press(search, "OnClickSearch");
    EXPECT_EQ(Texts(search, "roomNameLabel"), "Quick run");
    // The search window has a list of its own: it shows one room while the menu behind it still
    // shows the others.
    EXPECT_GT(Seen(menu, "roomNameLabel").size(), 3u);
    Picture("dungeon_search");
    Press(search, "OnClickClose");
    Press(menu, "OnClickEnemyInfo");
    ASSERT_TRUE(Opens(InstanceDungeonEnemyListWindow));
    EXPECT_EQ(Texts(InstanceDungeonEnemyListWindow, "enemyNameLabel"), "Vault Keeper");
    Picture("dungeon_enemies");
    Press(InstanceDungeonEnemyListWindow, "OnClickBattleInfo");
    ASSERT_TRUE(Opens(RegulationInfoWindow));
    WindowManager::Close({RegulationInfoWindow, InstanceDungeonEnemyListWindow});
    Press(menu, "OnClickPointShopButton");
    ASSERT_TRUE(Opens(ShopWindow));
    EXPECT_TRUE(Until([] { return Texts(ShopWindow, "nameLabel") == "Dungeon Ticket, Scholar's Tonic"; }));
    Picture("dungeon_shop");
    WindowManager::Close(ShopWindow);
    ASSERT_TRUE(Opens(menu));

    Press(menu, "OnClickTeamEditButton");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    // With the stored teams deleted while the editor is open, a team found afterwards can only
    // come from closing the window.
    PlayerPrefsFormationController(InstanceDungeonModel::INSTANCE_DUNGEON_PLAYER_PREFS_KEY).DeleteAllFormationData();
    bool wasSaved = false;
    // Reads the store inside the event, so the test also proves the order: the team is stored
    // before the game announces it.
    Model().OnSaveBattleFormationData.Add(world, [&] { wasSaved = Model().teams.Stored(10).has_value(); });
    WindowManager::Close(WindowIndex::CharacterWindow);
    ASSERT_TRUE(Opens(menu));
    EXPECT_TRUE(wasSaved);
    // The handler refers to the local wasSaved and has done its work; later saves must not run it
    // again.
    Model().OnSaveBattleFormationData.Clear();

    Press(menu, "OnClickQuickButton");
    GiveTicket();
    ASSERT_TRUE(Arrives(5701));
    // A quick join names no room but sends 0, which the server turns into openRoom.
    EXPECT_EQ(joins.at(0).instancedungeonid, 0u);
    // Closing the formation window in the dungeon is what sends the change that is checked below.
    WindowManager::ShowCharacterWindow([](WindowBase& window) {
        dynamic_cast<yondel::CharacterWindow&>(window).ShowInstanceDungeonFieldFormation(
            Model().CurrentBattleFormation(), Model().CharacterHpList());
    });
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    WindowManager::Close(WindowIndex::CharacterWindow);
    Wait(1);
    ASSERT_FALSE(changes.empty());
    EXPECT_EQ(changes[0].customteam.leader_serial, joins[0].customteam.leader_serial);

    Sender().Send(C2A_block_objecttouch{.toobjectid = DungeonWorld::boss});
    ASSERT_TRUE(BattleBegins());
    EXPECT_TRUE(Model().IsNowInstanceDungeon());
}

// Covers two kinds of reserved walk, first to a quest and then to a habitat. Neither may begin
// inside a dungeon, and both must begin once the player is back.
TEST_F(DungeonsTest, AWalkToAQuestOrAHabitatWaitsUntilThePlayerHasLeftTheDungeon)
{
    const auto isWalking = [] { return AutoMoveModel::Get().IsAutoMoving(); };
    const auto& touches = Watch<C2A_block_recttouch>();
    Sender().Send(C2A_request_order_quest{QuestsWorld::beyond});
    QuestModel::SendStartAutoQuestTargetMoveRequest(QuestsWorld::beyond);
    // Opening the menu halts the walk before the arch, so the player enters the dungeon with the
    // walk still pending.
    Tap("OnClickGameMenu");
    ASSERT_TRUE(Until(&UIYondelAlertRazuz::IsEventStacked, 20)) << "the player stops at the arch while a menu is open";
    OpenMenu();
    Press(menu, "OnClickQuickButton");
    GiveTicket();
    ASSERT_TRUE(Arrives(5701));
    // Waits the full time to show that no walk starts; a single look could come too early.
    EXPECT_FALSE(Until(isWalking, 3));
    world.Piece<Away>().Return();
    ASSERT_TRUE(Arrives(1));
    EXPECT_TRUE(Until(isWalking, 3));
    EXPECT_TRUE(touches.empty()) << "the player has not gone through the arch";

    FieldManager::ForceSelfMoveStop(true);
    AutoMoveModel::Get().ReserveHabitatAutoMove(1, 1, AreaWorld::gatheringPoint, 0);
    // Goes to the area without a room, so DungeonWorld starts no visit and plans no end for this
    // stay.
    world.Piece<Away>().Go(5713, [this](A2C_area_initialize& start) { world.area.Send(start); });
    ASSERT_TRUE(Arrives(5713));
    EXPECT_FALSE(Until(isWalking, 3));
    world.Piece<Away>().Return();
    ASSERT_TRUE(Arrives(1));
    EXPECT_TRUE(Until(isWalking, 3));
}

// openRoom lasts 30 minutes, and the clock is moved by 25, 4 and 1, so each step reaches exactly
// one of the planned events: the notice at five minutes, the notice at one, and the end.
TEST_F(DungeonsTest, WhenTheTimeIsUpThePlayerIsLedOut)
{
    OpenMenu();
    Press(menu, "OnClickQuickButton");
    GiveTicket();
    ASSERT_TRUE(Arrives(5701));
    EXPECT_EQ(Model().CharacterHpList().size(), 2u) << "the whole team has come";
    clock.Pass(TimeSpan{25 * 60'000});
    EXPECT_TRUE(Banner("Minutes left: 5"));
    clock.Pass(TimeSpan{4 * 60'000});
    EXPECT_TRUE(Banner("Minutes left: 1"));
    clock.Pass(TimeSpan{60'000});
    EXPECT_TRUE(Banner("Time is up."));
    // The way out begins four seconds after the last banner, well within the time that Arrives
    // allows.
    EXPECT_TRUE(Arrives(1));
}

// The same room is entered twice. After ten minutes it has about 20 left, more than the five below
// which End() renews it, so the second visit would show 19 minutes if leaving did not reset the
// room's end.
TEST_F(DungeonsTest, ASecondVisitCostsATicketAndHasTheWholeTime)
{
    const std::uint32_t tickets = world.Piece<Purse>().Count(DungeonWorld::ticket);
    for (const std::uint32_t visit : {1, 2}) {
        OpenMenu();
        Press(menu, "OnClickQuickButton");
        GiveTicket();
        ASSERT_TRUE(Arrives(5701));
        // One ticket fewer after the first visit, two after the second.
        EXPECT_EQ(world.Piece<Purse>().Count(DungeonWorld::ticket), tickets - visit);
        ASSERT_TRUE(Shows("remainTimeLabel"));
        EXPECT_TRUE(stage->Text("remainTimeLabel").find("29:") != std::string::npos) << stage->Text("remainTimeLabel");
        clock.Pass(TimeSpan{10 * 60'000});
        world.Piece<Away>().Return();
        ASSERT_TRUE(Arrives(1));
    }
}

// Both kinds of dungeon use the same window to create a room, so what was typed for one could slip
// into the request for the other.
TEST_F(DungeonsTest, ALightDungeonIsCreatedWithoutThePasswordThatWasTypedForAnotherRoom)
{
    const auto& created = Watch<C2A_request_instancelightdungeon_create>();
    const auto& members = Watch<C2A_request_instancedungeon_account_data>();
    OpenMenu();
    Press(menu, "OnClickCreateButton");
    ASSERT_TRUE(Opens(create));
    Press(create, "passwordCheckBox");
    Type(create, "passwordInput", "fern");
    WindowManager::Close({create, menu});
    WindowManager::CreateAndOpen<&UIInstanceLightDungeonMenuWindow::Setup>(DungeonWorld::grotto);
    ASSERT_TRUE(Opens(InstanceLightDungeonMenuWindow));
    Picture("light_dungeon_menu");
    Press(InstanceLightDungeonMenuWindow, "OnClickCreateButton");
    ASSERT_TRUE(Opens(create));
    Press(create, "OnClickStartButton");
    GiveTicket();
    ASSERT_TRUE(Arrives(5702));
    EXPECT_EQ(created.at(0).param.password, "");
    // The request for the members' data belongs to the dungeons with teams; a light dungeon must
    // not send it.
    EXPECT_TRUE(Model().IsNowInstanceLightDungeon() && !Model().IsNowInstanceDungeon() && members.empty());
}

// Follows one unit of time from payment to its end and extension. The mana, the blessing and the
// window that offers more time have to agree at each step.
TEST_F(DungeonsTest, AnEliteDungeonIsEnteredFromTheMapForManaAndOffersMoreTimeAtItsEnd)
{
    const auto& joins = Watch<C2A_request_join_elite_dungeon>();
    const auto& stays = Watch<C2A_request_update_extra_field_conditon>();
    constexpr auto window = JoinEliteDungeonWindow;
    Tap("frameButton");
    Tap("OnClickEliteDungeonMapButton");
    ASSERT_TRUE(Shows("point5711"));
    Wait(1.5f);
    EXPECT_EQ(stage->Text("point5712.limit"), "Needs warp level 5");
    Picture("elite_map");
    Tap("point5711");
    ASSERT_TRUE(Opens(window));
    // Two units cost 50, so one costs 25 and a third would need 75, more than the player has. The
    // count therefore stops at two despite three taps.
    for (int tap = 0; tap < 3; ++tap) Press(window, "OnClickIncrease");
    EXPECT_EQ(Texts(window, "requireManaLabel"), "50"); // the player has a little more than 60 mana
    EXPECT_TRUE(Texts(window, "remainTimeLabel").starts_with("Full in")) << "the yondel draws mana";
    Picture("elite_join");
    Press(window, "OnClickDecrease");
    Press(window, "OnClickConfirm");
    ASSERT_TRUE(Arrives(DungeonWorld::elite));
    EXPECT_EQ(joins.at(0).dungeonid, DungeonWorld::elite);
    EXPECT_EQ(joins[0].count, 1u);
    // A little over 60 less the 25 for one unit: below 50 only if the mana was really taken.
    EXPECT_LT(FieldManager::GetInstance()->Self->YondelMana.Now(), 50u);
    Wait(1);
    constexpr std::uint64_t tonic = 8000540001;
    Sender().Send(C2A_request_use_stackeditem{.itemcode = tonic, .count = 1});
    Wait(1);
    // The dungeon's blessing and the tonic's boost, side by side.
    EXPECT_EQ(StackItemManager::GetInstance()->GetAvailableBoostItemEffectState().size(), 2u);
    EXPECT_FALSE(IsOpen(window) || EliteDungeonModel::Get().IsInnerEliteLostMana());

    // Exactly the ten minutes that one unit bought, so the blessing runs out here.
    clock.Pass(TimeSpan{10 * 60'000});
    ASSERT_TRUE(Until([] { return IsOpen(window); }));
    // Presses the confirm button in the moment when the window appears. The window must stay open
    // and send nothing, so a player tapping the field does not pay by accident.
    const Vec2 confirm = stage->PointOn(stage->Find("OnClickConfirm"));
    stage->Down(confirm);
    Wait(0.1f);
    stage->Up(confirm);
    ASSERT_TRUE(Opens(window));
    Wait(1);
    EXPECT_TRUE(stays.empty()) << "the tap was meant for the field";
    EXPECT_TRUE(EliteDungeonModel::Get().IsInnerEliteLostMana());
    EXPECT_EQ(Texts(window, "confirmationLabel"), "Give mana for more time?");
    Press(window, "OnClickConfirm");
    // The extension is sent for one unit, and with the renewed blessing the game no longer counts
    // the mana as lost.
    EXPECT_EQ(stays.at(0).count, 1u);
    EXPECT_FALSE(EliteDungeonModel::Get().IsInnerEliteLostMana());

    // A player who arrives without having paid the mana is asked for it as soon as the field is shown.
    world.Piece<Away>().Go(DungeonWorld::elite + 1, [this](A2C_area_initialize& start) { world.area.Send(start); });
    EXPECT_TRUE(Until([] { return IsOpen(window); }, 30));
}

// Uses two dungeons with different result windows: the first lists the items found, the second
// shows the purse but not the leaf, together with the time spent.
TEST_F(DungeonsTest, ItemsFoundInATreasureOrGoldDungeonAreListedAtItsEnd)
{
    constexpr std::uint64_t leaf = 2000540011, blade = 1000540003;
    // Found before the player enters, so it must not appear in the result: the leaf's count would
    // be 57 instead of 7.
    DungeonResultManager::GetInstance()->SetItem(leaf, 50);
    world.Piece<Away>().Go(5713, [this](A2C_area_initialize& start) { world.area.Send(start); });
    ASSERT_TRUE(Arrives(5713));
    // The leaf comes twice, and its counts are added up: 3 + 4 = 7. The result lists the blade
    // first although it was found last, so the window does not follow the order of finding.
    for (const auto& [found, count] : {std::pair(leaf, 3u), {leaf + 2, 12}, {leaf, 4}, {blade, 1}})
        DungeonResultManager::GetInstance()->SetItem(found, count);
    world.Piece<Away>().Return();
    ASSERT_TRUE(Until([] { return IsOpen(InstanceDungeonResultWindow); }, 30));
    Wait(3);
    Picture("dungeon_treasures");
    EXPECT_EQ(Texts(InstanceDungeonResultWindow, "labelTitle"), "Treasures found");
    EXPECT_EQ(Texts(InstanceDungeonResultWindow, "labelName"), "Dawnbringer, Azure Leaf, Ashen Leaf");
    EXPECT_EQ(Texts(InstanceDungeonResultWindow, "labelNum"), "1, 12, 7");
    Press(InstanceDungeonResultWindow, "OnClickClose");
    EXPECT_FALSE(IsOpen(InstanceDungeonResultWindow));

    constexpr std::uint64_t purse = 8000000401;
    world.Piece<Away>().Go(5724, [this](A2C_area_initialize& start) { world.area.Send(start); });
    ASSERT_TRUE(Arrives(5724));
    // The stay is limited to five minutes, of which two pass. The window has to show the two that
    // were spent, not the three that were left.
    world.Piece<MenusWorld>().LimitStay(TimeSpan{5 * 60'000});
    Wait(1);
    // Both items are reported, but only the purse may be listed at the end.
    for (const std::uint64_t found : {leaf, purse}) DungeonResultManager::GetInstance()->SetItem(found, 2);
    clock.Pass(TimeSpan{2 * 60'000});
    world.Piece<Away>().Return();
    ASSERT_TRUE(Until([] { return IsOpen(DungeonResultWindow); }, 30));
    Wait(3);
    Picture("dungeon_gold");
    EXPECT_EQ(Texts(DungeonResultWindow, "nameLabels"), "Small Purse");
    EXPECT_TRUE(Texts(DungeonResultWindow, "timeLabel").starts_with("Time: 0 h 2 min"));
}

} // namespace

} // namespace yondel
