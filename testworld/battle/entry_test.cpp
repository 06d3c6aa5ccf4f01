/*
 * Tests how a battle takes over from the field when something else happens at the same moment: a
 * spectator who joins, a defeat during loading, a late block change, tutorial or fade-in, and open
 * windows. The tests send the battle's start and the disturbing message in a chosen order, or wait
 * for a certain state of FieldScene or the battle in between. What counts is this moment, so the
 * Until conditions before a message are part of the scenario. Where the test goes on in the field,
 * SendArea brings the player back.
 */
#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/camera/battle_camera_control.h"
#include "battle/hud/battle_hud.h"
#include "colosseum/colosseum_manager.h"
#include "field/field_scene.h"
#include "input_sound/input/input_control.h"
#include "menus/tutorials/tutorial_type.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/field/area_world.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using BattleEntryTest = PlayingBattle;

TEST_F(BattleEntryTest, ASpectatorCanMoveTheCameraAndJoinTheBattle)
{
    constexpr std::uint32_t visitor = 7;
    EnterField();
    world.area.Send(A2C_battle_visit_fail{.result = enum_result_state::error_join_battle});
    EXPECT_EQ(Read(), "This battle can no longer be joined.");

    A2C_battle_initialize fight = world.Piece<BattleWorld>().Start();
    // The message for a visitor carries no player of his own, so the list holds just the one who
    // fights. That fits the numbers below: with one of four places taken, three remain.
    fight.battle_base.objects.players = {fight.selfplayer.playerinformation};
    world.area.Send(A2C_battle_visit_initialize{
        fight.battle_base, visitor, {.remain_join_num = 3, .limit_join_num = 4, .limit_visit_num = 1}});
    ASSERT_TRUE(Opens());
    EXPECT_TRUE(stage->Shows("OnClickBattleLeave") && stage->Shows("OnClickBattleJoin"))
        << "a visitor can leave or join";
    EXPECT_FALSE(stage->Shows("OnClickKibidan")) << "a visitor can't throw bait";
    EXPECT_FALSE(Battle().SelfPlayerInfo().inbattle);
    EXPECT_EQ(Battle().CurrentPlayers(), 1u);
    // A Ref becomes empty when its object is destroyed. After joining, this shows that the old
    // fighters are really gone.
    const Ref<BattleObjectData> watched = Battle().GetBattleData(BattleWorld::hero);
    ASSERT_TRUE(watched && watched->IsFriendPlayer());

    // A drag to the left scrolls to the right, as far as the map goes.
    InputControl& input = *InputControl::GetInstance();
    input.OnScreenPressed(nullptr, true, {1200, 400});
    // Eleven drags of 100 each, from 1100 down to 100, add up to 1100 and push the camera against
    // its limit, so its x must equal the limit of the range.
    for (float x = 1100; x > 0; x -= 100) input.OnScreenDragged(nullptr, nullptr, {-100, 0}, {x, 400}, false);
    Wait(0.2f);
    EXPECT_NEAR(Eye().Position().x, Eye().MovableRange.x, 0.01f);
    input.OnScreenPressed(nullptr, false, {100, 400});
    input.OnScreenDragEnd(nullptr, nullptr, {100, 400});

    // To join, the visitor becomes the player of the message and hero 13 is his. Because the two
    // ids agree, hero 13 counts as the player's own fighter.
    fight.selfplayer.playerinformation.playerid = visitor;
    fight.battle_base.objects.characters.push_back(BattleWorld::Hero(13, visitor, 4));
    world.area.Send(fight);
    world.area.Send(A2C_battle_update_wave_information{2, 3});
    ASSERT_TRUE(Opens());
    EXPECT_EQ(stage->Text("waveLabel"), "2/3");
    EXPECT_FALSE(watched) << "the fighters whom the visitor saw are made anew";
    ASSERT_EQ(Battle().CharacterList.Count(), 4);
    EXPECT_TRUE(Battle().GetBattleData(13)->IsSelf());
    EXPECT_TRUE(Eye().EnableInteractive);
}

TEST_F(BattleEntryTest, ABattleThatEndsWhileLoadingShowsItsResultWithoutTheOpeningEffect)
{
    EnterField();
    int openings = 0;
    Battle().OnBattleStartEffectAction.Add(world, [&openings] { ++openings; });
    world.Piece<W>().Begin();
    // The defeat has to arrive between these two waits: the hud exists, but the battle isn't
    // initialized yet.
    ASSERT_TRUE(Until([] { return BattleHud::Exists(); }, 20));
    world.Piece<W>().Lose();
    ASSERT_TRUE(Until([] { return Battle().IsBattleInitializeFinished; }, 20));
    // Gives an opening effect that was merely late the time to be counted.
    Wait(4);
    EXPECT_TRUE(BattleManager::IsShowingResult());
    EXPECT_EQ(openings, 0);
}

/// The player has walked on into the next block while the battle that a monster or an opponent started was on the way.
TEST_F(BattleEntryTest, ALateMoveToTheNextBlockDoesntInterruptTheStartOfABattle)
{
    const auto begins = [] { return FieldScene::GetInstance()->IsEntering(); };
    const auto fights = [] { return FieldScene::IsInBattle() && Battle().IsBattleInitializeFinished; };
    const auto duels = [] { return WindowManager::IsActiveWindow(WindowIndex::ColosseumBattleMainOnline); };
    const auto fight = [this] { world.Piece<W>().Begin(); };
    const auto duel = [] {
        ColosseumManager::GetInstance()->OnRequestConnectionColosseum(2, enum_colosseum_type::duel, 0, "", 0, false);
    };
    // Each way into a fight is tried at two moments: while the scene is just being entered, and
    // when the battle or colosseum is already the current place. The last member tells when the
    // fight is ready.
    const struct {
        std::function<void()> begin;
        std::function<bool()> hasCome, isThere;
    } cases[] = {{fight, begins, fights}, {fight, FieldScene::IsInBattle, fights}, {duel, begins, duels},
        {duel, FieldScene::IsInColosseum, duels}};
    EnterField();
    const auto& changes = Watch<C2A_end_block_change>();
    for (const auto& [begin, hasCome, isThere] : cases) {
        // Names the case in a failure message: the number of block changes completed so far, from
        // 0 to 3.
        SCOPED_TRACE(changes.size());
        begin();
        ASSERT_TRUE(Until(hasCome, 20));
        // Touching the exit is what makes the server send the change of block, here when the fight
        // is already on its way.
        Sender().Send(C2A_block_recttouch{.rectid = AreaWorld::exit});
        EXPECT_TRUE(Until(isThere, 40));
        world.SendArea();
        ASSERT_TRUE(EntersAgain());
    }
    // Four cases, four completed changes: a change must neither stop the fight nor be left without
    // its reply to the server.
    EXPECT_EQ(changes.size(), std::size(cases));
}

TEST_F(BattleEntryTest, ATutorialOfTheFieldWaitsForTheEndOfABattle)
{
    EnterField();
    const auto isTaught = [] { return WindowManager::IsActiveWindow(WindowIndex::TutorialFieldMove); };
    // In the first round the tutorial's message follows the battle's start at once, in the second
    // it comes when the player has left the area.
    for (const bool isLoading : {false, true}) {
        world.Piece<W>().Begin();
        if (isLoading) ASSERT_TRUE(Until([] { return !FieldScene::IsInArea(); }, 10));
        world.area.Send(tutorial_start{1000 + std::uint32_t(TutorialType::FieldMove)});
        ASSERT_TRUE(Opens());
        Wait(1);
        EXPECT_FALSE(isTaught());
        world.SendArea();
        EXPECT_TRUE(Until(isTaught, 40));
        // Left open, the window would make isTaught true from the start of the second round.
        WindowManager::Close(WindowIndex::TutorialFieldMove);
        Wait(0.5f);
    }
}

/// The area server lifts the loading screen while a monster already attacks.
TEST_F(BattleEntryTest, ALateFadeInForTheAreaDoesntLiftTheLoadingScreenOfABattle)
{
    EnterField();
    // The request is only recorded, so the test itself can send the fade-in, and does so after the
    // battle has begun.
    world.Ignore<C2A_end_area_initialize>();
    const auto& ends = Watch<C2A_end_area_initialize>();
    world.SendArea();
    ASSERT_TRUE(Until([&] { return !ends.empty(); }, 20));
    world.Piece<W>().Begin();
    world.area.Send(A2C_screen_fade_in{});
    world.delay = {2000};
    const auto hasLoaded = [] {
        return FieldScene::GetInstance()->InternalState() == FieldScene::InternalStateType::BattleScene;
    };
    ASSERT_TRUE(Until(hasLoaded, 20));
    // A second is enough for a wrong fade-in to take the loading screen away before the check.
    Wait(1);
    EXPECT_TRUE(stage->Shows("SceneLoading(Clone)")) << "otherwise the screen would get dark once more";
    ASSERT_TRUE(Opens());
    Wait(3);
    EXPECT_TRUE(FieldScene::IsInBattle());
}

TEST_F(BattleEntryTest, WindowsThatWereOpenedInTheFieldCloseWhenABattleBegins)
{
    using enum WindowIndex;
    EnterField();
    constexpr WindowIndex windows[] = {InventoryWindow, ConfirmSaleHighRealityItemDialog, ConfirmSellGoldOverflowDialog,
        CommonPurchaseDialog, NameFilterWindow, SoundPlayerWindow, YondelFacilitySelectTalkWindow,
        DirectMoveCameraCheckWindow};
    for (const WindowIndex window : windows) WindowManager::CreateAndOpen(window);
    Wait(0.5f);
    ASSERT_TRUE(Fights());
    // The window's name is added because all of them share this one check.
    for (const WindowIndex window : windows) EXPECT_FALSE(WindowManager::IsActiveWindow(window)) << NameOf(window);
}

} // namespace
} // namespace yondel
