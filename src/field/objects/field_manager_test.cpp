/*
 * Runs a staged field in which the player is already present: the tests feed it screen touches,
 * server messages and passing time, then read back positions, states, stored data and the messages
 * sent to the server. A list returned by Watch is held by reference and grows as messages reach
 * the server, so the tests compare its size before and after. Several expected values lie just on
 * either side of a limit, so a change to ranges, speeds or pauses in the field will show up here.
 */
#include "boot/game_main_object.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/testing/field_stage.h"
#include "input_sound/input/input_control.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/raids/raid_manager.h"
#include "protocol/field.h"
#include "protocol/items.h"

#include <gtest/gtest.h>

#include <ranges>

namespace yondel {
namespace {

struct FieldManagerTest : testing::Test, FieldStage {
    FieldManagerTest()
    {
        Root().Need<ScreenInputController>();
        Enter();
    }
    // Needs the Enter() of the constructor, because field.Self is null until the player is in the
    // field.
    SelfPlayerFieldData& Self() { return *field.Self; }
};

// The monster stands 1.1 away, within reach. While it is peaceful nothing is sent, and its
// collider is only switched off for a short time. Being hostile or focused is enough for a report.
TEST_F(FieldManagerTest, TouchingAMonsterIsReportedOnlyIfItIsHostileOrFocused)
{
    // offline mode, in which nothing is sent, is on while there is no application
    scene.Create("application").Add<GameMainObject>().SetEnabled(false);
    const BattleTableData peaceful{}, fierce{.isActive = true};
    const auto& touched = Watch<C2A_block_objecttouch>();
    // Returns only the touches that reached the server during this period, not the total.
    const auto touchesIn = [&](float seconds) {
        const std::size_t before = touched.size();
        Pass(seconds);
        server.Exchange();
        return touched.size() - before;
    };
    auto& mob = Add<MobFieldData>(5, {1.1f, 0, 0});
    mob.battleData = &peaceful;
    EXPECT_EQ(touchesIn(0.5f), 0u);
    EXPECT_FALSE(mob.CharacterCtrl->Enabled()) << "a peaceful monster lets the player pass";
    EXPECT_EQ(touchesIn(1), 0u);
    EXPECT_TRUE(mob.CharacterCtrl->Enabled());

    mob.battleData = &fierce;
    // Counts as entering a block, which holds touches back for a moment even though the monster is
    // hostile and within reach.
    field.OnFinishAreaBlockChange();
    EXPECT_EQ(touchesIn(0.9f), 0u) << "just after entering";
    // Exactly one, although contact lasts for the whole period: further touches have to wait.
    EXPECT_EQ(touchesIn(2.5f), 1u);
    mob.battleData = &peaceful;
    field.SetFocusedCharacter(&mob);
    EXPECT_EQ(touchesIn(1), 1u);
    // The monster is still focused, but 1.3 is out of reach where 1.1 wasn't.
    mob.transform.SetPosition({1.3f, 0, 0});
    EXPECT_EQ(touchesIn(3), 0u);
}

// `moved` is a velocity per second. A drag of 200 upwards gives 5 forward, so 2 in the 0.4 s
// measured; a drag of 50 to the right gives half that speed. The drag that starts at x = 900 is on
// the right half and steers nothing.
TEST_F(FieldManagerTest, ADragOnTheLeftHalfOfTheScreenMovesThePlayerRelativeToTheCamera)
{
    int padUpdates = 0;
    struct : Tracked {
    } pad;
    field.OnDirectMove.Add(pad, [&](bool isEnd, Vec2, Vec2, float) { padUpdates += !isEnd; });
    field.InitializeInteractive(); // attaches the input again, as after an event scene
    const struct {
        Vec2 start, way;
        Vec3 moved;
    } cases[] = {
        {{300, 500}, {0, 200}, {0, 0, 5}}, {{300, 500}, {50, 0}, {2.5f, 0, 0}}, {{900, 500}, {0, 200}, {0, 0, 0}}};
    for (const auto& [start, way, moved] : cases) {
        // Puts the player back to the same place, so that the way covered in one case can't affect
        // the next.
        Self().RemoteCtrl->OnRecvTeleport({0, 0.02f, 0});
        Down(start);
        Move(start + way);
        const Vec3 before = Self().Position();
        Pass(0.4f);
        EXPECT_LT(glm::distance(Self().Position() - before, moved * 0.4f), 0.2f) << way.x;
        Up(start + way);
        Pass(1);
        EXPECT_TRUE(Self().RemoteCtrl->isArrived());
    }
    // One update for each of the two drags that steer, and none for the one on the right half.
    EXPECT_EQ(padUpdates, 2);
}

// The block's top is at 5 + 10 / 2 = 10 and its edge at z = 8 / 2 = 4. Steering ends at about z =
// 3.3, so a target left over from the drag and lying beyond the edge would make the player fall.
TEST_F(FieldManagerTest, APlayerWhoStopsSteeringBeforeACliffStaysOnIt)
{
    Block({0, 5, 0}, {20, 10, 8});
    field.InitializeInteractive();
    Self().transform.SetPosition({0, 10.02f, 0});
    Down({300, 500});
    Move({300, 700});
    while (Self().Position().z < 3.3f) Pass(frame);
    Up({300, 700});
    Pass(2);
    EXPECT_NEAR(Self().Position().y, 10, 0.1f);
}

// The two relative boosts add up to 1 + 0.4 + 0.2 = 1.6. With the player's speed of 5 and the
// factor 1.25 that makes 5 * 1.25 * 1.6 = 10 in one second; the move_up_add entry has no part in
// it.
TEST_F(FieldManagerTest, BoostsSpeedThePlayerUpAndAStopSendsTheDirectionInWholeDegrees)
{
    using Boost = enum_boost_effect_type::type;
    field.SelfBoosts = {{Boost::move_up, 0.4f}, {Boost::fortune_telling_move_up, 0.2f}, {Boost::move_up_add, 5}};
    const auto& stops = Watch<C2A_request_move_stop>();
    field.SendObjectMoveRequest(Self(), {{0, 0, 50}}, 1.25f);
    Pass(1);
    EXPECT_NEAR(Self().Position().z, 10, 0.1f);
    field.SelfMoveStop({0, 0, 10}, -30.5f, false);
    Exchange();
    ASSERT_EQ(stops.size(), 1u);
    // -30.5 is the same direction as 329.5, which goes out as the whole number 330.
    EXPECT_EQ(stops[0].position.direction, 330u);
}

TEST_F(FieldManagerTest, OtherPlayersWalkToTheirReportedPositionOrJumpTowardItIfItIsFarAway)
{
    auto& player = Add<AnotherPlayerFieldData>(7, {0, 0, 20});
    for (const auto& [x, atOnce] : {std::pair(14.9f, 0.0f), {15.0f, 14.5f}}) {
        player.RemoteCtrl->OnRecvTeleport({0, 0, 20});
        server.Send(A2C_block_update_position{{{7, {x, 0, 20}}, {99, {}}}});
        server.Exchange();
        EXPECT_EQ(player.Position().x, atOnce);
        Pass(1.3f);
        EXPECT_EQ(player.Position().x, x);
    }
}

TEST_F(FieldManagerTest, AnEmotionOfAPlayerWhoHasJustStoppedIsShownWhenTheyHaveArrived)
{
    constexpr std::uint32_t wave = 300;
    auto& player = Add<AnotherPlayerFieldData>(7, {0, 0, 20});
    Teach(player, {{wave, 0}});
    Receive(A2C_block_update_position{{{7, {5, 0, 20}}}});
    Pass(0.4f);
    Receive(A2C_block_move_stop{{{7, {5, 0, 20, 90}}}});
    // Arrives while the player is still on the way to x = 5, so it has to wait; shown at once, it
    // would interrupt the walk.
    Receive(A2C_blockobject_emotion{7, wave, 0});
    Pass(1.5f);
    EXPECT_EQ(player.Position().x, 5);
    EXPECT_EQ(player.StateCtrl->GetActiveState(), OBJECT_STATE::REACTION);
}

// Ids 2 and 3 are the boss and its part, which a removal by the server leaves in place. The
// repeated 4 and the 0 in that message must be harmless.
TEST_F(FieldManagerTest, ARaidsBossStaysUntilABlockChangeRemovesAllCharactersButThePlayer)
{
    RaidManager raid;
    RaidManager::SetInstance(raid);
    raid.SetRaidBossData(&Add<MobFieldData>(2, {20, 0, 0}));
    raid.RaidBossPartsDataList = {&Add<MobFieldData>(3, {20, 0, 0})};
    Add<MobFieldData>(4, {20, 0, 0});
    Add<FieldObjectData>(5, {20, 0, 0});
    Add<NpcFieldData>(6, {20, 0, 0});
    Add<AnotherPlayerFieldData>(7, {20, 0, 0});
    const auto ids = [&] {
        const auto keys = std::views::keys(field.CharacterList);
        return std::vector<std::uint32_t>(keys.begin(), keys.end());
    };
    Receive(A2C_block_remove_objects{{2, 3, 4, 4, 0}});
    EXPECT_EQ(ids(), (std::vector<std::uint32_t>{1, 2, 3, 5, 6, 7}));
    field.RequestDestoryCharacters(false, true, true, true);
    Pass(frame);
    // Id 5 survives too, since a plain FieldObjectData is neither a player, a monster nor an NPC.
    // The removal itself happens in the update that Pass runs.
    EXPECT_EQ(ids(), (std::vector<std::uint32_t>{1, 5}));
}

TEST_F(FieldManagerTest, UpdatesOfTheYondelAreStoredInThePlayersData)
{
    Receive(
        A2C_update_self_yondel{99, {.exp = 5, .main_body_serial = 3, .facilities = {{.serial = 1}, {.serial = 2}}}});
    Receive(A2C_update_self_yondel{99, {.exp = 77}});
    EXPECT_EQ(Self().YondelExp(), 5u) << "an update without a yondel's body is ignored";
    Receive(A2C_update_yondel_experience{5, 8});
    Receive(A2C_update_yondel_experience{8, 13});
    // Two updates before the notification is consumed are merged: the oldest value of the first,
    // 5, and the newest of the second, 13.
    EXPECT_EQ(Self().YondelExpNotification.OldExp, 5u);
    EXPECT_EQ(Self().YondelExpNotification.NewExp, 13u);
    Receive(A2C_update_yondel_facility{{{{.serial = 2, .time = 4}}, {{.serial = 3}}, {{.serial = 2, .time = 6}}}});
    // Changes are matched by serial. The unknown serial 3 isn't added, and of the two changes to
    // serial 2 the later one wins.
    ASSERT_EQ(Self().Facilitys().size(), 2u);
    EXPECT_EQ(Self().Facilitys()[1].time, 6u);

    field.OnInitializeBattleImmediatelyFollowing();
    Receive(A2C_update_yondel_experience{13, 20});
    EXPECT_EQ(Self().YondelExp(), 13u) << "the field ignores updates during a battle";
}

// 4294967000 + 1000 is 705 more than 32 bits can hold and would wrap round to 704, so the limit
// has to stop at 4294967295.
TEST_F(FieldManagerTest, AWarehouseDoesntTurnAVeryHighGoldLimitIntoALowOne)
{
    constexpr std::uint64_t warehouse = DataUtility::TokenToCode(enum_item_code_token::yondel_facilities) + 1;
    master.Settings({{"DEFAULT_LIMIT_GOLD", "4294967000"}});
    master.Set(&YondelDatabase::YondelFacilityTable,
        {{warehouse, {.effectType = enum_yondelfacility_effect_type::gold_warehouse_expansion, .effectValue = 1000}}});
    ItemInventoryModel::Get().OnSetupReceiver();
    Receive(A2C_update_inventory{{.flag = 0x20, .another = {.items = {{.serial = 7, .itemcode = warehouse}}}}});
    // The facility names its item only by serial 7; the item code, and with it the effect, comes
    // from the inventory.
    Receive(A2C_update_self_yondel{99, {.main_body_serial = 3, .facilities = {{.serial = 7}}}});
    EXPECT_EQ(ItemInventoryModel::GoldLimit(), 4'294'967'295u);
}

// The requests come at 0, 1.4 and 1.6 s. The second is dropped and the third is sent, so the pause
// ends between 1.4 and 1.6 s, and a dropped request doesn't start it again.
TEST_F(FieldManagerTest, AnEmotionDuringTheCooldownIsntSent)
{
    const auto& sent = Watch<C2A_request_blockobject_emotion>();
    for (std::uint32_t code = 0; const float pause : {1.4f, 0.2f, 0.0f}) {
        field.RequestEmotion({.emotionCode = ++code});
        Pass(pause);
    }
    Exchange();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1].emotioncode, 3u);
}

TEST_F(FieldManagerTest, APlayerWhoFellOutOfTheMapIsOfferedAWayBack)
{
    Self().transform.SetPosition({0, -150, 0});
    Pass(1.1f);
    Frames(5);
    EXPECT_EQ(DialogKey(), "DIC_STACK_CHECK_HEIGHT_ESC_DIALOG");
}

} // namespace
} // namespace yondel
