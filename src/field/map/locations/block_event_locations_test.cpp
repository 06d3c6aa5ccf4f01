/*
 * Drives the event locations of a MapStage as the server and a walking player would. Place builds
 * a block with a single location, the OnRecv calls stand in for the server's messages, and StandAt
 * moves the player, runs the locations once and counts the touch messages sent. Other cases check
 * collision shapes, walls, stored block data and timed erasures directly.
 */
#include "engine/device_clock.h"
#include "field/map/testing/map_stage.h"
#include "field/objects/yondel_object_data.h"
#include "player/user_info_model.h"
#include "protocol/field.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using namespace enum_event_type;

struct EventLocationsTest : testing::Test, MapStage {
    EventLocationsTest() { player.ObjectID = 9; }
    ActiveBlockEventLocation& Place(
        enum_event_type::type kind, std::uint32_t direction = 0, std::int32_t argument = 0, bool isOn = true)
    {
        // A box around the origin that reaches 5 to each side in x and y, and 1 in z. Each call
        // replaces the previous location, so a reference from an earlier call mustn't be used
        // afterwards.
        blocks.InitEventLocation({.eventlocations = {{.eventlocid = 4,
                                      .type = enum_blockrect_type::rect,
                                      .position = {.direction = direction},
                                      .scale = {10, 10, 2},
                                      .active = isOn,
                                      .locationtype = static_cast<std::uint32_t>(kind),
                                      .typeargs = {argument}}}});
        return *blocks.ActiveEventLocationList.at(0);
    }
    /// The number of touches that the player's character has reported there.
    std::size_t StandAt(Vec3 place)
    {
        const std::size_t before = touches.size();
        player.transform.SetPosition(place);
        blocks.RunEventLocations(player);
        Exchange();
        return touches.size() - before;
    }
    YondelObjectData& player = scene.Create("player").Add<YondelObjectData>();
    const std::vector<C2A_block_recttouch>& touches = Watch<C2A_block_recttouch>();
};

TEST_F(EventLocationsTest, EnteringALocationIsReportedOnceForTheKindsThatTheServerNeeds)
{
    // battle and buffarea aren't in the table of kinds and so count as events. A warp post is
    // reported only if HasYondel is true, which isn't the case here.
    for (const auto& [kind, count] : {std::pair(unkown, 1u), {areamove, 1}, {battle, 1}, {wall2, 1}, {buffarea, 1},
             {warppost, 0}, {material, 0}, {wall, 0}, {fishing_spot, 0}}) {
        Place(kind);
        EXPECT_EQ(StandAt(Vec3(0)), count) << kind;
    }
    Place(blockmove);
    EXPECT_EQ(StandAt({0, 0, 2}), 0u);
    EXPECT_EQ(StandAt({0, 0, 0}), 1u);
    EXPECT_EQ(StandAt({1, 0, 0}), 0u);
    blocks.OnRecvBlockEventlocationActive({{4, false}});
    // This step is needed: the run while the location is inactive forgets the player, so that the
    // next activation reports a touch again.
    EXPECT_EQ(StandAt({1, 0, 0}), 0u);
    blocks.OnRecvBlockEventlocationActive({{4, true}});
    EXPECT_EQ(StandAt({1, 0, 0}), 1u);
    EXPECT_EQ(std::pair(touches.back().objectid, touches.back().rectid), std::pair(9u, 4u));
}

TEST_F(EventLocationsTest, ALocationDetectsThePlayerOnceTheServerActivatesIt)
{
    for (const auto kind : {warppost, blockmove}) {
        const auto& place = Place(kind, 0, 0, false);
        blocks.OnRecvBlockEventlocationActive({{4, true}});
        EXPECT_TRUE(BlockManager::CollisionDetection({3, 0, 0.5f}, place)) << kind;
    }
}

TEST_F(EventLocationsTest, ARotatedLocationIsTouchedOnlyWithinItsRotatedRectangleAndARoundOneFromAllSides)
{
    const auto& turned = Place(blockmove, 45);
    // Turned by 45 degrees, the long side runs from (-x, +z) to (+x, -z). The point (3, 0, 3) lies
    // in the bounding box, which reaches about 4.2, but is 4.2 away from the long axis, where only
    // 1 is allowed.
    for (const auto& [point, isInside] :
        {std::pair(Vec3(3, 0, -3), true), {Vec3(3, 4.5f, -3), true}, {Vec3(3, 0, 3), false}, {Vec3(0, 6, 0), false}})
        EXPECT_EQ(BlockManager::CollisionDetection(point, turned), isInside) << point.x << point.y << point.z;

    // The direction is still 45, so a check against the rectangle would fail with a depth of 0;
    // round shapes must skip it.
    eventlocation_struct round = turned.location;
    round.type = enum_blockrect_type::pole;
    round.scale = {3, 4, 0}; // its radius and its height
    EXPECT_TRUE(BlockManager::CollisionDetection({2, 0, 0}, *blocks.CreateActiveBlockEventLocation(round)));
}

TEST_F(EventLocationsTest, AWallStandsOnTheGroundAndLoadsItsModelOnlyOnce)
{
    TemplateFile(ResourcesPath::LocationWallModelPath(500000100), R"({ "name": "Barrier" })");
    // The solid's top is at -2.5 + 0.5 = -2, where the wall must stand.
    Solid({0, -2.5f, 0}, {9, 1, 9}, 12);
    const SceneObject& barrier = *Place(wall, 0, 500000100).rectInfo.gameObj;
    EXPECT_NEAR(barrier.transform.Position().y, -2, 0.01f);
    // The second activation in a row loads the model again, which must replace the first.
    for (const bool active : {false, true, true}) {
        blocks.OnRecvBlockEventlocationActive({{4, active}});
        EXPECT_EQ(barrier.Active(), active);
    }
    EXPECT_EQ(barrier.transform.Count(), 1);
}

TEST_F(EventLocationsTest, ChangesOfALocationAreStoredEvenWhileAnEventScenePlaysOnAnotherMap)
{
    UserInfoModel::Get().MasterAreaBlock = 1;
    blocks.SetBlockInformation(
        {{.blockid = 1, .eventlocations = {{.eventlocid = 4, .active = true, .typeargs = {500}}}}});
    const auto& sent = blocks.GetAreaBlockData(1)->svData->block;
    // In the second pass the list of locations is empty, so the changes can reach only the stored
    // data.
    for (const int shadow : {501, 502}) {
        blocks.OnRecvBlockEventLocationParameterUpdate({{4, {shadow}}});
        blocks.OnRecvBlockEventlocationActive({{4, shadow == 501}});
        EXPECT_EQ(sent.eventlocations[0].typeargs, std::vector{shadow});
        EXPECT_EQ(sent.eventlocations[0].active, shadow == 501);
        blocks.DestroyEventLocation();
    }
}

TEST_F(EventLocationsTest, ALocationIsDeactivatedAtTheAnnouncedTimeOnlyIfThePlayerIsStillInItsBlock)
{
    const ManualClock time;
    for (const bool staysInBlock : {true, false}) {
        ServerClock::GetInstance().Set(1000);
        const auto& point = Place(material);
        blocks.OnRecvBlockEventlocationTimeErase({{4, 2000}});
        blocks.OnUpdate();
        EXPECT_TRUE(point.location.active);
        // Leaving the block before the time is up must cancel the erasure.
        if (!staysInBlock) ++UserInfoModel::Get().MasterAreaBlock;
        ServerClock::GetInstance().Set(2000);
        blocks.OnUpdate();
        EXPECT_EQ(point.location.active, !staysInBlock);
    }
}

} // namespace
} // namespace yondel
