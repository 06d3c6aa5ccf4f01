/*
 * Runs a BlockManager on small text files and table rows, and checks what appears in the scene, in
 * the sent messages and in the kept fog. The fixture gives each test two maps: 1 has art, camera,
 * way points and fog, while 2 has only its id. Tests write their files first, run a load to its
 * end with Finish, and let frames pass where timers or messages matter.
 */
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/camera/field_camera_control.h"
#include "field/map/art/distance_clip.h"
#include "field/map/testing/map_stage.h"
#include "field/objects/yondel_object_data.h"
#include "field/rendering/point_light.h"
#include "input_sound/sound/sound_events.h"
#include "player/user_info_model.h"
#include "protocol/field.h"

#include "engine/world/light.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct BlockManagerTest : testing::Test, MapStage {
    BlockManagerTest()
    {
        // Three cleared cells finish map 1. Map 2 has a full count of 0 and thus no fog.
        master.Set(&YondelDatabase::MapTable, {{.id = 1,
                                                   .fieldPaths = master.Rows<std::string_view>({"art"}),
                                                   .cameraPath = "camera",
                                                   .wayPointPath = "way",
                                                   .fullOpenGridNum = 3},
                                                  {.id = 2}});
        master.Set(&YondelDatabase::BlockTable, {{1, {.areaCode = 7, .blockId = 1, .mapId = 1, .sameBlockFogId = 5}}});
        TemplateFile("OP_tree.prefab",
            R"({ "components": [ { "type": "MeshRenderer" }, { "type": "DistanceClipObject", "ClipDistance": 100 } ] })");
        UserInfoModel::Get().MasterAreaCode = 7;
    }
    std::vector<std::string> Art()
    {
        std::vector<std::string> names;
        for (const Transform* child : blocks.FieldDataRoot()->transform.Children()) names.push_back(child->object.name);
        return names;
    }
    SceneObject& Art(int index) { return blocks.FieldDataRoot()->transform.Child(index).object; }
    const std::string tree = "Assets/ExternalResources/OP_tree.prefab";
};

TEST_F(BlockManagerTest, ABlockIsBuiltFromItsFilesAndInvalidLinesAreSkipped)
{
    // Three lines yield an object: Anchor, which needs no prefab, the sound se_12 and the last
    // tree. The others are too short, have an x for a number or name a prefab that doesn't exist.
    TextFile(
        "art", "no,x\nunlinked,Anchor,1,2,3,0,90,0,1,1,1\n" + tree + ",1,x,1,0,0,0,1,1,1,,\n" + tree + ",1,1\n" +
                   "Assets/ExternalResources/gone.prefab,0,0,0,0,0,0,1,1,1,,\na/se_12.prefab,0,0,0,0,0,0,1,1,1,,\n" +
                   tree + ",5,0,0,0,0,0,2,2,2,,,0,-1,2,-1,0\n");
    // Depth isn't a number and DepthMin follows a space after another tag, so neither is taken;
    // DepthMax appears twice, and the first value, 9, counts.
    TextFile("camera", "<Camera.Depth=x><Camera.DepthMax=9><Camera.DepthMax=1>\n<Light.AmbientMode=flat>\n"
                       "<Light.AmbientGroundColor=255,0,51,255> <Camera.DepthMin=3>\n");
    // Point1 lacks a coordinate and Point2 repeats the number 1, so two of the four points remain.
    TextFile("way",
        "<Way.PointCount=4>\n<Way.Point0=1,0,0,0,2,9><Way.Point1=2,1,0><Way.Point2=1,5,5,5><Way.Point3=2,1,0,1>\n");
    std::vector<std::size_t> pointsAtChange;
    // Records the number of way points at each event. The single 2 expected below shows that it
    // fires once, after they are read.
    blocks.OnBlockChange.Add(blocks, [&](const auto&) { pointsAtChange.push_back(blocks.WayPoint.DataDic().size()); });
    Finish(blocks.ReloadBlockData(1, 0, 1));

    ASSERT_EQ(Art(), (std::vector<std::string>{"Anchor", "se_12", "OP_tree"}));
    EXPECT_EQ(Art(0).transform.Position(), Vec3(1, 2, 3));
    EXPECT_TRUE(Near(Art(0).transform.Forward(), rightAxis));
    EXPECT_EQ(Art(1).Get<SEGenerator>()->id, 12);
    EXPECT_EQ(Art(2).Get<PointLightTarget>()->PointLightIndex, (std::vector{2, 0}));
    const CameraAttributeHolder& attributes = FieldCameraControl::Current()->Attribute;
    EXPECT_EQ(Vec3(attributes.Depth, attributes.DepthMax, attributes.DepthMin), Vec3(8, 9, 1.6f));
    EXPECT_EQ(RenderSettings::Current().ambientMode, AmbientMode::Flat);
    EXPECT_EQ(RenderSettings::Current().ambientGround, (Color{1, 0, 0.2f, 1}));
    EXPECT_EQ(pointsAtChange, std::vector<std::size_t>{2});
}

TEST_F(BlockManagerTest, AMapContainsThePartsWhoseUserFlagsAreSet)
{
    master.Set(&YondelDatabasePartial::MapFlagTable,
        {{1,
            master.Rows<MapFlagData>({{.fieldPath = "ruin", .flagIndex = 1}, {.fieldPath = "fair", .flagIndex = 2}})}});
    for (const std::string name : {"art", "ruin", "fair"}) TextFile(name, "unlinked," + name + ",0,0,0,0,0,0,1,1,1\n");
    // Accepts flag index 2 alone, so "ruin" with index 1 stays out.
    Finish(blocks.ReloadBlockData(1, 0, 1, {}, true, [](auto, std::uint64_t index, auto, auto) { return index == 2; }));
    EXPECT_EQ(Art(), (std::vector<std::string>{"art", "fair"}));
}

TEST_F(BlockManagerTest, TheFieldIsCachedDuringABattleOnlyIfTheSettingsAllowIt)
{
    for (const bool caches : {true, false}) {
        Config::GetGameConfig().CacheMode = caches ? GameConfig::CACHE_MODE_LV3 : GameConfig::CACHE_MODE_LV1;
        Finish(blocks.ReloadBlockData(1, 0, 1, BlockManager::CacheTypeField));
        const Ref<SceneObject> field = blocks.FieldDataRoot();
        Finish(blocks.ReloadBlockData(2, 0, -1, BlockManager::CacheTypeBattle));
        // The old field is either kept but hidden, or destroyed, which empties the Ref.
        EXPECT_EQ(field && !field->Active(), caches);
        Finish(blocks.ReloadBlockData(1, 0, 1, BlockManager::CacheTypeField));
        // Once the field is loaded anew, the old object is gone with either setting.
        EXPECT_FALSE(field);
    }
}

TEST_F(BlockManagerTest, SceneryAppearsAtItsHoursAndUpToTheDistanceThatThePlayerHasSet)
{
    // The first tree's hours run past midnight, with the start included and the end not. The
    // second has no hours and stands at x = 90, within its clip distance of 100 but too far for
    // the Low setting.
    TextFile("art", tree + ",0,0,0,0,0,0,1,1,1,22:00,4:30\n" + tree + ",90,0,0,0,0,0,1,1,1,,\n");
    clock.Set(12, 0);
    Finish(blocks.ReloadBlockData(1, 0, 1));
    for (const auto& [hour, minute, isSeen] :
        {std::tuple(21u, 59u, false), {22, 0, true}, {4, 29, true}, {4, 30, false}}) {
        clock.Set(hour, minute);
        for (int frame = 0; frame < 30; ++frame, Frames(1, 0.1f)) blocks.OnUpdate();
        EXPECT_EQ(Art(0).Active(), isSeen) << hour << ":" << minute;
    }

    using Clip = GraphicsConfig::DistanceObjectClip;
    for (const auto& [setting, isDrawn] : {std::pair(Clip::Low, false), {Clip::None, true}, {Clip::Default, true}}) {
        GraphicsConfig::Instance().DistanceClip = setting;
        GraphicsConfig::Instance().Apply();
        Frames();
        EXPECT_EQ(Art(1).Get<MeshRenderer>()->Enabled(), isDrawn);
    }
}

TEST_F(BlockManagerTest, TheMapsFogClearsWhereThePlayerWalksAndEntirelyOnceEnoughIsExplored)
{
    const auto& sent = Watch<C2A_request_update_mapfog>();
    const auto& regions = Watch<C2A_request_get_region_mapfog>();
    const auto walk = [&](Vec3 to) {
        for (int frame = 0; frame < 12; ++frame, Frames()) blocks.UpdateMapFog(to);
        Exchange();
    };
    blocks.SetupMapFog(1, 7, 1, 1, false);
    walk({30, 0, 30});
    // The first walk cleared cell 36 (column 4, row 4). Cell 37 begins at z = 67.5 and is widened
    // to 52.5, so 52.4 adds nothing and no second message goes out.
    walk({30, 0, 52.4f});
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].fogclear, 1 | std::uint64_t{1} << (4 * 8 + 4));
    EXPECT_EQ(BlockManager::GetBlockFogData(0, 5)->FogReleaseRate, 66u);
    // Touches cell 37, the third of three, so the message has all 64 bits instead of three.
    walk({30, 0, 52.5f});
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1].fogclear, ~std::uint64_t{0});
    EXPECT_TRUE(BlockManager::GetBlockFogData(0, 5)->IsCanReceiveReward());
    blocks.OnRecvGetRewardMapFog(0, 7, 1, {}, {});
    EXPECT_FALSE(BlockManager::GetBlockFogData(0, 5)->IsCanReceiveReward());

    blocks.SetupMapFog(2, 7, 2, 0, false);
    walk({1, 0, 1});
    EXPECT_EQ(sent.size(), 2u) << "a map without fog reports no progress";
    // The first setup entered the region, so the second sends no request.
    EXPECT_EQ(regions.size(), 1u);
    Database::GetInstance().ResetModelAll();
    EXPECT_FALSE(BlockManager::GetBlockFogData(0, 5)) << "the next account has explored nothing";
}

TEST_F(BlockManagerTest, TheDestinationOfATapIsTheTappedGroundOrAPointInFrontOfTheObstacle)
{
    const auto& walker = scene.Create("walker").Add<YondelObjectData>();
    const auto tapAt = [&](Vec3 above) { return BlockManager::MoveRaycast(walker, Vec3(0), {above, -upAxis}); };
    // The floor on layer 12 has its top at y = 0 and ends at x = 20; the wall's near face is at z
    // = 5. The box at x = 50 therefore has no floor around it.
    Solid({0, -0.5f, 0}, {40, 1, 40}, 12);
    Solid({0, 2, 5.5f}, {10, 4, 1});
    Solid({50, -9, 0}, {1, 1, 1});
    EXPECT_TRUE(Near(tapAt({4, 9, -3})->point, {4, 0, -3}, 0.01f));
    EXPECT_TRUE(Near(tapAt({0, 9, 10})->point, {0, 0, 3.7f}, 0.05f));
    EXPECT_TRUE(Near(tapAt({0, 9, 10})->firstHitPoint, {0, 0, 10}, 0.01f));
    EXPECT_GT(tapAt({50, 9, 0})->point.x, 49) << "without ground in front of an obstacle, the tapped point counts";
    EXPECT_FALSE(tapAt({99, 9, 0}));
}

TEST_F(BlockManagerTest, WithoutAServerABlockIsReadFromTextFiles)
{
    TextFile("BlockCheck/AreaBlock007",
        "block,1\nmapcode,1\nblockObject,other\nblock,x\nblock,2\nmapcode,2\nblockObject,events\n");
    // The commented line and the mob with too few fields give no object, and the first start point
    // wins over the second. The last mob names the npc, 6, as its parent.
    TextFile("events", "// mob,1\nMOVE,RECT,4,1,2,3,90,2,2,2,0,7,1\nmob,5,0,Wolf\nstartpoint,1,0,2,180\n"
                       "startpoint,9,9,9,0\nnpc,6,Ann,11,3,0,4,0\nmob,7,6,Wolf,12,0,0,0,0\n");
    // Takes references as parameters and captures nothing, because captures would live in the
    // lambda object and not in the coroutine's frame.
    const auto load = [](BlockManager& blocks, std::uint32_t block, bool& found) -> Routine {
        found = co_await blocks.OfflineReloadBlockData(7, block);
    };
    bool found = true;
    Finish(load(blocks, 3, found));
    EXPECT_FALSE(found);
    Finish(load(blocks, 2, found));
    ASSERT_TRUE(found);
    EXPECT_EQ(blocks.NowBlockMapID, 2u);
    EXPECT_EQ(blocks.ActiveEventLocationList.front()->offlineData->blockId, 1u);
    EXPECT_EQ(blocks.GetOfflineStartPoint().direction, 180u);
    const auto objects = blocks.GetOfflineObjectList();
    ASSERT_EQ(objects.size(), 2u);
    EXPECT_EQ(objects[0].baseinformatin.name, "Ann");
    EXPECT_EQ(objects[1].baseinformatin.modelsocket.parentobjectid, 6u);
}

} // namespace
} // namespace yondel
