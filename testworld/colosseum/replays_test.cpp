/*
 * Tests replays in the guild log and in the replay list, and beside them the map window, an
 * offline battle and the arithmetic of results. The window tests prepare the state of the server
 * or the client, tap through the interface, and then compare the texts shown and the requests that
 * Watch has recorded. Replay files matter by name, which is made from a start time and an account,
 * so a saved or served file belongs to a battle only if both agree. The last two tests need no
 * world and call the functions directly.
 */
#include "boot/game_main_object.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "colosseum/battle/ui_colosseum_map_info_window.h"
#include "colosseum/battle/ui_colosseum_npc_enemy_info_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/hud/ui_colosseum_battle_end_message.h"
#include "colosseum/offline/colosseum_offline_ai.h"
#include "colosseum/offline/ui_colosseum_battle_main.h"
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "field/field_scene.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "net/network_manager.h"
#include "net/replay_file.h"
#include "protocol/social.h"
#include "testworld/colosseum/duel_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/social/guild_world.h"

#include "engine/camera.h"

namespace yondel {

namespace {

using enum WindowIndex;
using ReplaysTest = PlayingMode;

// The smallest replay used here: one character on each side and a single empty record. Tests
// choose the version because it decides whether the replay may be played.
std::string EmptyReplay(std::uint64_t version)
{
    return WriteReplay({.version = version,
        .playerTeam = {DuelWorld::Character(1)},
        .enemyTeam = {DuelWorld::Character(2)},
        .records = {{}}});
}

TEST_F(ReplaysTest, ReplaysInTheGuildLogReportWhyTheyCantBePlayedOrShared)
{
    // Watching starts before the taps. These are references, so requests made later appear in
    // them.
    const auto& cools = Watch<C2A_request_colosseum_history_favorite>();
    const auto& shares = Watch<C2A_request_colosseum_share_update>();
    GuildWorld& guilds = world.Piece<GuildWorld>();
    guilds.Join(GuildWorld::lanterns, GuildWorld::self);
    // Two kinds of entry with differently shaped keywords: a finished duel in which the player is
    // the second team, and a replay shared by someone else. Their history ids, 901 and 902, differ
    // from the battle ids inside the keywords, 4 and 5.
    guilds.GuildOf(GuildWorld::self)->history = {{.history_id = 901,
                                                     .account_id = GuildWorld::corin,
                                                     .keyword = {R"({"history_id": 4, "startdate": 500,
            "team1data": {"account_id": 200, "authlevel": 255, "leader_character": [60134000203, 1, 5], "name": "Corin", "result": 1},
            "team2data": {"account_id": 1, "authlevel": 0, "leader_character": [60134000103, 2, 5], "name": "Mira", "result": 2}})"},
                                                     .type = enum_guild_log_type::duel_battle_end,
                                                     .created_at = 1'699'900'000},
        {.history_id = 902,
            .account_id = GuildWorld::ilse,
            .keyword = {R"({"comment": "What an ending!", "historyid": 5, "replayrank": 1, "seasonid": 2,
            "starttime": 600, "team1": [7, "Ann", "Iron Oath", 1, 1], "team2": [8, "Bob", "", 0, 3]})"},
            .type = enum_guild_log_type::replay_share,
            .created_at = 1'699'999'000}};
    // The name uses the first entry's start time, 500, and the player's account, 1, so that
    // battle's replay counts as being on the device.
    NetworkManager::GetInstance()->GetReplay().SaveRecord(ColosseumManager::GetReplayFileName(500, 1), EmptyReplay(1));
    // The second entry's replay is only on the server, under its start time and the account of its
    // second team. Its different version is what the download has to complain about.
    world.gate.Answer(
        "/fileupload/upload/" + ColosseumManager::GetReplayFileName(600, 8) + ".gz", ServedAnswer{200, EmptyReplay(2)});

    Tap("OnClickGameMenu");
    Wait(1);
    Tap("OnClickGuild");
    ASSERT_TRUE(Opens(GuildWindow));
    Tap("historyTab");
    // Both buttons are needed at once, as each is tapped below for a different entry.
    ASSERT_TRUE(Shows("shareButton") && Shows("downloadButton"));
    Picture("colosseum_guild_log");
    EXPECT_EQ(Texts(GuildWindow, "leftResultLabel"), "Defeat, Defeat");
    Tap("OnClickDownload");
    EXPECT_EQ(Read(), "This replay is from another version of the game.");
    Tap("OnClickCool");
    EXPECT_EQ(Read(), "You called this battle cool.");
    // The request carries 5, the battle's id from the keyword, and not 902, the id of the log
    // entry.
    EXPECT_EQ(cools.at(0).history_id, 5u);
    EXPECT_TRUE(ColosseumModel::IsCooled(5));

    // The upload is made to fail just before sharing. Sharing uploads the file first, so after a
    // 404 the server must not be told of a replay that nobody could fetch.
    world.gate.Answer("/fileupload/upload.php", ServedAnswer{404});
    Tap("OnClickShare");
    EXPECT_EQ(Read(), "Replays can't be shared just now.");
    EXPECT_TRUE(shares.empty());
}

TEST_F(ReplaysTest, ALongListOfReplaysAppearsStepByStepAndInItsOrder)
{
    DuelWorld& server = world.Piece<DuelWorld>();
    // Leaves one finished battle on the server, which the following lines turn into a duel and
    // then multiply.
    server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::timeup);
    server.battles.at(0).type = enum_colosseum_type::duel;
    server.battles.at(0).team1share = 1;
    server.battles.resize(20, server.battles.at(0));
    std::string names;
    for (std::size_t i = 0; i < server.battles.size(); ++i) {
        // The copies are otherwise alike, so the left names are replaced by numbers; without them
        // a wrong order would go unnoticed. The expected text starts "0, Garrick, 1, Garrick".
        server.battles[i].team1result.name = std::to_string(i);
        names += (i ? ", " : "") + std::to_string(i) + ", Garrick";
    }
    WindowManager::CreateAndOpen<&UIColosseumReplayMenu::CreateList>(UIColosseumReplayMenu::ListType::WorldHistory);
    ASSERT_TRUE(Opens(ColosseumBattleReplay));
    // The rows don't all appear at once, so the names are read only after a second.
    Wait(1);
    EXPECT_EQ(Texts(ColosseumBattleReplay, "PlayerNameLabel"), names);
}

TEST_F(ReplaysTest, TheReplayListShowsTheBattlesOfARankAndSharesThemWithTheGuild)
{
    const auto& asked = Watch<C2A_request_colosseum_history_data>();
    const auto& told = Watch<C2A_request_colosseum_history_guild_share>();
    DuelWorld& server = world.Piece<DuelWorld>();
    server.Finish(enum_colosseum_result_state::win, enum_colosseum_result_reason::timeup);
    server.battles.at(0).type = enum_colosseum_type::duel;
    server.battles.at(0).team1share = 1;
    WindowManager::CreateAndOpen<&UIColosseumReplayMenu::CreateList>(UIColosseumReplayMenu::ListType::WorldHistory);
    ASSERT_TRUE(Opens(ColosseumBattleReplay));
    Press(ColosseumBattleReplay, "OnClickLeftArrowButton");
    // One step to the left from where the list opens goes round to the last rank, whose id equals
    // the number of rows in the table. The only battle isn't listed there.
    EXPECT_EQ(asked.back().rank_id, DuelRankingTableHelper::GetAll().size());
    EXPECT_TRUE(stage->Shows("emptyLabel"));
    world.Ignore<C2A_request_colosseum_history_data>();
    Press(ColosseumBattleReplay, "OnClickRightArrowButton");
    Tap("OnClickShare");
    stage->Get<UIInput>("guildShareInput").SetValue("Look!");
    Press(ColosseumBattleReplay, "SendGuildShare");
    // The request must name the battle's own id and carry the typed comment unchanged.
    EXPECT_EQ(told.at(0).history_id, DuelWorld::historyId);
    EXPECT_EQ(told.at(0).comment, "Look!");
    // The refusal is sent by hand to see that a failed attempt keeps the comment: when the dialog
    // opens again, "Look!" is still in it.
    world.area.Send(A2C_response_colosseum_history_guild_share{enum_result_state::error_guild_not_found});
    EXPECT_EQ(Read(), "You are in no guild.");
    Tap("OnClickShare");
    EXPECT_EQ(stage->Get<UIInput>("guildShareInput").Value(), "Look!");
    Press(ColosseumBattleReplay, "CloseGuildShareDialog");

    // The window lists only those of the player's own battles whose replays are on the device. A tap on a character
    // opens the character's window, and closing that returns to the list.
    ColosseumModel::Get().colosseumHistoryList = {server.battles.at(0), {.id = 1, .type = enum_colosseum_type::duel}};
    // A file for start time 0 and account 1 is saved, and the next line moves the second battle to
    // start time 1. Its file name then matches nothing on the device, so just one row can remain.
    NetworkManager::GetInstance()->GetReplay().SaveRecord(ColosseumManager::GetReplayFileName(0, 1), EmptyReplay(1));
    ColosseumModel::Get().colosseumHistoryList[1].starttime = 1;
    WindowManager::GetWindow<UIColosseumReplayMenu>()->CreateList(UIColosseumReplayMenu::ListType::MineHistory);
    Wait(0.5f);
    // One button of each kind means that a single battle is listed.
    EXPECT_EQ(Seen(ColosseumBattleReplay, "alreadySharedButton").size(), 1u);
    EXPECT_EQ(Seen(ColosseumBattleReplay, "playButton").size(), 1u);
    Press(ColosseumBattleReplay, "OnClickSlot");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    WindowManager::Close(WindowIndex::CharacterWindow);
    EXPECT_TRUE(Opens(ColosseumBattleReplay));
    Press(ColosseumBattleReplay, "OnClickSlot");
    ASSERT_TRUE(Opens(WindowIndex::CharacterWindow));
    // Unlike the plain Close above, this also forgets the windows to return to, so the list must
    // not come back.
    WindowManager::CloseHistoryIncludeWindows(); // as the home button does
    EXPECT_FALSE(WindowManager::IsActiveWindow(ColosseumBattleReplay));
    // The home button's way out has closed the list, and the single view below needs it open
    // again.
    WindowManager::Open(ColosseumBattleReplay);

    WindowManager::GetWindow<UIColosseumReplayMenu>()->CreateSingleView(server.battles.at(0));
    Wait(0.5f);
    EXPECT_EQ(Texts(ColosseumBattleReplay, "PlayerNameLabel"), "Mira, Garrick");
    // The battle was finished as a win, so the player on the left gets the winner's background and
    // the opponent the loser's.
    EXPECT_EQ(stage->Get<UISprite>("leftBgSprite").SpriteName(), "replay_win_bg");
    EXPECT_EQ(stage->Get<UISprite>("rightBgSprite").SpriteName(), "replay_lose_bg");
    // A single view shows the result alone, even though this battle's replay could be played from
    // the list.
    EXPECT_TRUE(Seen(ColosseumBattleReplay, "playButton").empty());
}

TEST_F(ReplaysTest, TheColosseumMapWindowClosesEvenIfItsPictureIsMissing)
{
    // Static because the row is made from its address, and the window may still use it after the
    // test's body has ended.
    static const ColosseumMapData map{.mapName = "Two Bridges", .prefabNo = 987};
    WindowManager::CreateAndOpen<&UIColosseumMapInfoWindow::SetUp>(Row<ColosseumMapData>(&map));
    ASSERT_TRUE(Opens(ColosseumMapInfoWindow));
    EXPECT_EQ(Texts(ColosseumMapInfoWindow, "mapNameLabel"), "Two Bridges");
    Press(ColosseumMapInfoWindow, "OnClickClose");
    // Closing is the point of the test: a picture that can't be found must not leave the window
    // stuck open.
    EXPECT_FALSE(IsOpen(ColosseumMapInfoWindow));
}

TEST_F(ReplaysTest, InAnOfflineBattleCardsCreateAiUnitsWhileTheElixirLasts)
{
    // Has to be chosen before the routine starts, which sets up the battle.
    GameMainObject::GetInstance()->OfflineColosseumBlock = 1;
    FieldScene::GetInstance()->StartRoutine(OfflineInitializeColosseum({}));
    // The camera appears some time after the routine begins, so it is awaited before the window is
    // checked.
    ASSERT_TRUE(Until([] { return ColosseumCameraControl::Current(); }) && Opens(ColosseumBattleMain));
    const Vec2 card = stage->PointOn(
        WindowManager::GetWindow(ColosseumBattleMain)->object.FirstBelow<UIClosseumCharacterDragItem>()->object);
    // The card is first pulled upwards and then over the field, with pauses so that the game sees
    // each position before the release.
    stage->Down(card), stage->Move(card + Vec2(0, 100)), Wait(0.1f), stage->Move({700, 500}), Wait(0.1f),
        stage->Up({700, 500});
    Wait(0.2f);
    const auto units = ColosseumBattle::Get().RootColosseumObject->Below<ColosseumOfflineAI>();
    // Must hold before units[0] is used below.
    ASSERT_EQ(units.size(), 1u);
    const Vec3 dropped = units[0]->transform.Position();
    // The unit has to walk by itself. A distance above 0.3 rules out mere settling after the drop,
    // and 8 limits the wait.
    EXPECT_TRUE(Until([&] { return glm::distance(units[0]->transform.Position(), dropped) > 0.3f; }, 8));
    auto& window = *WindowManager::GetWindow<UIColosseumBattleMain>();
    // No time is allowed to pass between these calls, so the two units must be paid for from what
    // is there, and the third finds too little left.
    EXPECT_TRUE(window.MakeUnit(4) && window.MakeUnit(4));
    EXPECT_FALSE(window.MakeUnit(3));

    // When the player returns to a view, the camera is where they left it. A lock keeps it there.
    ColosseumCameraControl& camera = *ColosseumCameraControl::Current();
    const auto drag = [this] {
        stage->Down({700, 700});
        // Nine moves, from 680 down to 520 in steps of 20, so the release at 520 adds no jump. The
        // wait afterwards lets the camera come to rest.
        for (float x = 680; x > 500; x -= 20) stage->Move({x, 700}), Wait(0.05f);
        stage->Up({520, 700}), Wait(2);
    };
    drag();
    const Vec3 left = camera.CameraTargetMoveTo;
    // Makes sure that the drag has moved the camera, for otherwise the comparison at the end would
    // prove nothing.
    EXPECT_GT(left.x, 1);
    // Three changes lead through the other views and back to the first.
    for (int i = 0; i < 3; ++i) camera.ChangeCameraType();
    camera.IsFumbleGuard = true;
    drag();
    // One comparison covers both rules: the position has survived the change of views, and the
    // locked camera has ignored the second drag.
    EXPECT_EQ(camera.CameraTargetMoveTo, left);
}

TEST(ColosseumHistory, TheServerMayGiveAStartTimeInSecondsOrMilliseconds)
{
    // Both numbers name the same instant, so the smaller must be multiplied by 1000 and the larger
    // left alone.
    for (const std::uint64_t told : {1'700'000'000ul, 1'700'000'000'000ul})
        EXPECT_EQ(ColosseumManager::BeganAt(told), DateTime{1'700'000'000'000});
}

TEST(ColosseumResult, HitPointRatiosDontOverflowAndAlwaysShowWhoHasMore)
{
    ColosseumIDAndFlag state;
    // Three of four billion is 75 percent, but 3'000'000'000 * 100 doesn't fit in 32 bits. The
    // opponent's maximum of 0 must give a ratio of 0 instead of a division by zero.
    state.Result = {.total_hp = 3'000'000'000, .max_hp = 4'000'000'000, .opponent_total_hp = 5, .opponent_max_hp = 0};
    EXPECT_EQ(state.SelfTowerHpRatio(), 75u);
    EXPECT_EQ(state.OpponentTowerHpRatio(), 0u);
    // Equal sides stay equal, though raised to 1.
    EXPECT_EQ(UIColosseumBattleEndMessage::ShownRatios(0, 0), std::pair(1u, 1u));
    // A lead of 0 to 1 is shown as 1 to 2: raising only the zero would make it look like a draw.
    EXPECT_EQ(UIColosseumBattleEndMessage::ShownRatios(0, 1), std::pair(1u, 2u));
}

} // namespace

} // namespace yondel
