/*
 * Tests the field map's projection, fog and markers. Some tests drive a single group of markers on
 * the fixture's bare canvas, where one metre takes 4 pixels; others instantiate a whole UIFieldMap
 * and let frames pass. The BlockManager, the master tables and the models supply the data, which a
 * test fills in before it looks at the map. Markers are then found by name in the scene and
 * checked by place, width, alpha or visibility.
 */
#include "field/map/block_manager.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/testing/field_stage.h"
#include "menus/maps/field/location_markers.h"
#include "menus/maps/field/object_markers.h"
#include "menus/maps/field/passing_markers.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/map_stamp.h"
#include "menus/maps/register.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "social/chat/chat_log_model.h"
#include "story/chapters/ui_field_map_story_start_icon.h"
#include "story/quests/quest_model.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Icon = MapIconType;

// The picture has 800 pixels, so one metre takes 4.
constexpr MapInfo plain{
    .id = 1, .realWidth = 200, .realHeight = 200, .realOriginX = -100, .realOriginZ = -100, .realMaxSize = 200};

// The picture's 400 pixels stand for 550 metres, so the 200 metres of the field take 145 whole
// pixels, from 128 to 273, with the middle at 200.5.
TEST(MapProjection, FitsTheFieldIntoThePictureAndMovesPlacesOutsideOfItToTheEdge)
{
    MapInfo map = plain;
    map.realMaxSize = 550;
    const MapProjection projection(map, 400, 400);
    EXPECT_EQ(projection.WorldToMiniMap({-100, 7, 100}), Vec2(128, 273));
    EXPECT_EQ(projection.WorldToMiniMap({-300, 0, 0}), Vec2(128, 200.5f));
    // Not clamped: 200 metres left of the field's edge is 145 pixels left of 128, hence -17.
    EXPECT_EQ(projection.WorldToOverScopeMiniMap({-300, 0, 0}), Vec2(-17, 200.5f));
    EXPECT_EQ(projection.MiniMapToWorld({200.5f, 400}), Vec3(0, 0, 100));
    EXPECT_TRUE(projection.InMap({128, 128}));
    EXPECT_FALSE(projection.InMap({273, 128}));

    // Without a size in the MapInfo a place falls on 0, yet a pixel near the far corner counts as
    // inside. A default projection doesn't even contain 0, 0.
    const MapProjection blank(MapInfo{}, 400, 400);
    EXPECT_EQ(blank.WorldToMiniMap({5, 0, 5}), Vec2(0));
    EXPECT_TRUE(blank.InMap({399, 399}));
    EXPECT_FALSE(MapProjection().InMap({0, 0}));
}

struct FieldMapTest : testing::Test, FieldStage {
    FieldMapTest()
    {
        RegisterMaps();
        BlockManager::SetInstance(blocks);
        // Matches the area and block of the quests below, so they belong to the player's own
        // block.
        UserInfoModel::Get().MasterAreaCode = UserInfoModel::Get().MasterAreaBlock = 1;
        canvas.SetRoot(Child("canvas", Root()).transform, nullptr);
        canvas.projection = MapProjection(plain, 800, 800);
    }

    SceneObject& Child(const std::string& name, SceneObject& parent)
    {
        SceneObject& child = scene.Create(name);
        child.transform.SetParent(&parent.transform, false);
        return child;
    }
    UIFieldMap& Map()
    {
        auto& map = *UIUtility::Instantiate(&Root(), "UI/Parts_Field/Prefab/UIFieldMap.prefab")->Get<UIFieldMap>();
        map.SetMap(plain);
        Frames();
        return map;
    }
    // Also enters the location in the BlockManager's list, for tests with a whole UIFieldMap. The
    // x scale of 4 and the turn of 30 degrees determine the widths and angles expected of wall
    // markers.
    ActiveBlockEventLocation& Location(enum_event_type::type kind, std::uint32_t id, Vec3 place)
    {
        auto& added = *blocks.ActiveEventLocationList.emplace_back(Shared<ActiveBlockEventLocation>::Make());
        added.locationType = kind;
        added.location = {.eventlocid = id, .scale = {4, 1, 1}, .active = true, .typeargs = {0}};
        added.rectInfo = {.gameObj = &scene.Create("location"), .isActive = true};
        added.rectInfo.gameObj->transform.SetPosition(place);
        added.rectInfo.gameObj->transform.SetAngles({0, 30, 0});
        return added;
    }
    Vec2 PlaceOf(std::string_view marker) { return Find(marker).transform.LocalPosition(); }

    BlockManager blocks;
    MapCanvas canvas;
};

TEST_F(FieldMapTest, AnNpcsIconDependsOnItsQuestAndAMonstersOnItsBattle)
{
    using enum NpcFieldData::QuestProgressType;
    const QuestData usual{}, seasonal{.seasonEventID = 3};
    QuestData duel{};
    duel.clearType = 47;
    // A seasonal quest has its own icons for ACCEPT and RECEIVED but shares the one for
    // GET_BOUNTY. A quest with clearType 47 shows the colosseum icon at NOT_ACCEPT and the plain
    // Npc one at CLEAR.
    const struct {
        const QuestData* quest;
        NpcFieldData::QuestProgressType progress;
        Icon icon;
    } npcs[] = {{nullptr, NONE, Icon::Npc}, {&usual, ACCEPT, Icon::QuestAccept}, {&seasonal, ACCEPT, Icon::SeasonQuest},
        {&usual, RECEIVED, Icon::QuestReceived}, {&seasonal, RECEIVED, Icon::SeasonQuestReceived},
        {&seasonal, GET_BOUNTY, Icon::QuestGetBounty}, {&duel, NOT_ACCEPT, Icon::NpcQuestColosseum},
        {&duel, CLEAR, Icon::Npc}};
    auto& npc = Add<NpcFieldData>(2, {0, 0, 0});
    npc.HasDisplayQuest = true;
    for (const auto& [quest, progress, icon] : npcs) {
        npc.CurrentProgressInfo = {quest, progress};
        EXPECT_EQ(ObjectMarkers::GetIconType(npc, {}), icon);
    }

    // Group 1 holds code 5 and group 2 code 6, while group 9 has no row. Code 6 is both the boss
    // and a medium boss of the dungeon below.
    master.Set(&YondelDatabasePartial::BattleWaveDataTable,
        {{1, master.Rows<BattleWaveTableData>({{.code = 5}})}, {2, master.Rows<BattleWaveTableData>({{.code = 6}})}});
    const InstanceDungeonData dungeon{.bossCode = 6, .mediumBossCode = master.Rows<std::uint64_t>({5, 6})};
    auto& mob = Add<MobFieldData>(3, {0, 0, 0});
    const auto iconOf = [&](std::uint32_t waves, std::initializer_list<std::uint64_t> groups) {
        mob.battleData = master.One(BattleTableData{.wavenum = waves, .waveGroups = master.Rows(groups)});
        return ObjectMarkers::GetIconType(mob, {.isDungeon = true, .dungeon = &dungeon});
    };
    // With one wave only group 9 is looked at, so the boss in group 2 doesn't count.
    EXPECT_EQ(iconOf(1, {9, 2}), Icon::Enemy);
    // The wave count exceeds the two groups, and the missing group 9 is passed over. Code 6 then
    // gives the boss icon, although it is listed as a medium boss too.
    EXPECT_EQ(iconOf(5, {9, 2}), Icon::DungeonBoss);
    // The first wave with a match decides: code 5 comes before the boss in group 2.
    EXPECT_EQ(iconOf(2, {1, 2}), Icon::DungeonMediumBoss);
}

TEST_F(FieldMapTest, MonstersAreMarkedInAWarOrWithAnUpgradedWarpFacilityAndMarkersAreReused)
{
    ObjectMarkers markers(canvas);
    auto& mob = Add<MobFieldData>(3, {10, 0, -5});
    EXPECT_TRUE(markers.Add(mob));
    EXPECT_FALSE(markers.Add(mob));
    const auto isSeen = [&](MapSituation situation) {
        canvas.situation = situation;
        markers.Update();
        return Get<UISprite>("Enemy").Enabled();
    };
    EXPECT_TRUE(isSeen({.warpFacilityLevel = 2}));
    EXPECT_TRUE(isSeen({.isWar = true}));
    EXPECT_FALSE(isSeen({.warpFacilityLevel = 1}));
    EXPECT_EQ(PlaceOf("Enemy"), Vec2(40, -20));

    markers.Remove(mob);
    EXPECT_FALSE(Shows("Enemy"));
    // Takes over the object that the removed marker left, hence the single child below. Its sprite
    // was last disabled, so it has to be enabled again without waiting for an Update.
    markers.Add(Add<MobFieldData>(4, {0, 0, 0}));
    EXPECT_EQ(Find("canvas").transform.Count(), 1);
    EXPECT_TRUE(Get<UISprite>("Enemy").Enabled());
}

TEST_F(FieldMapTest, WallMarkersDependOnTheKindOfAreaAndGatheringPointsOnTheWarpFacilitysLevel)
{
    LocationMarkers markers(canvas);
    auto& wall = Location(enum_event_type::wall, 1, {0, 0, 0});
    // The width is the location's 4 metres times the pixels per metre of the case: 7 or 5 in a
    // war, 2 in a dungeon, 5 in a light dungeon, 8 in an enigma.
    const struct {
        MapSituation situation;
        bool isMiniMap;
        const char* marker;
        int width;
    } cases[] = {{{.isWar = true}, true, "VisibleWall", 28}, {{.isWar = true}, false, "VisibleWall", 20},
        {{.isDungeon = true}, false, "DungeonWall", 8}, {{.isLightDungeon = true}, true, "DungeonWall", 20},
        {{.isEnigma = true}, true, "EnigmaRoadClosed", 32}};
    for (const auto& [situation, isMiniMap, marker, width] : cases) {
        canvas.situation = situation;
        canvas.isMiniMap = isMiniMap;
        // Passing true drops the marker of the previous case; otherwise the wall would keep it.
        markers.Add(wall, true);
        markers.Update();
        EXPECT_EQ(Get<UISprite>(marker).Width(), width) << marker;
        // A turn of 30 degrees in the field becomes -30 on the picture, read back as 330.
        EXPECT_NEAR(Find(marker).transform.LocalAngles().z, 330, 0.1f);
    }
    canvas.situation = {};
    markers.Add(wall, true);
    EXPECT_TRUE(Find("canvas").Below<UISprite>().empty());

    markers.Add(Location(enum_event_type::material, 2, {0, 0, 0}), false);
    for (const std::uint32_t level : {2, 3}) {
        canvas.situation.warpFacilityLevel = level;
        markers.Update();
        // The marker is hidden by its alpha, so its sprite can be found at level 2 too.
        EXPECT_EQ(Get<UISprite>("Material").Alpha(), level == 3 ? 1 : 0);
    }
}

TEST_F(FieldMapTest, GoalsOfQuestsAndStartsOfStoriesAreMarkedUntilTheyAreGone)
{
    // The errand leads to the NPC with index 7, the mission to location 8, which is the story tag
    // below.
    QuestData errand{.code = 1}, mission{.code = 2};
    errand.areaCode = errand.blockid = mission.areaCode = mission.blockid = 1;
    errand.npcindexid = 7;
    mission.category = enum_quest_category::mission;
    mission.locationid = 8;
    mission.fieldSearchType = 2;
    master.Set(&YondelDatabase::QuestTable, {{1, errand}, {2, mission}});
    auto& tag = Location(enum_event_type::storytag, 8, {0, 0, 10});
    UIFieldMap& map = Map();
    map.SetScale(map.defaultScale = UITextureMapBase::MinScale * 2.0f);
    QuestModel::Get().OnSetupReceiver();
    Receive(A2C_response_quest_list{1, 2, 0, {{1, quest_list_flag::order}, {2, quest_list_flag::order}}});
    auto& goal = Add<NpcFieldData>(2, {5, 0, 0}); // arrives after the quest list, as in each new block
    goal.BlockObject.blocknpctableindex = 7;
    FieldManager::GetInstance()->OnAddObject(goal);
    Frames();
    // At this scale a metre takes 10.4 pixels: an x of 5 gives 52, and the story's z of 10 gives
    // 104.
    EXPECT_NEAR(PlaceOf("ActiveQuest").x, 52, 0.1f);
    EXPECT_FALSE(Shows("ActiveMission")) << "the search circle already marks the mission";
    EXPECT_NEAR(Get<UISprite>("SearchCircle").Width(), 800, 1);
    EXPECT_NEAR(PlaceOf("storyStart").y, 104, 0.1f);

    scene.DestroyNow(tag.rectInfo.gameObj.Get());
    Frames();
    EXPECT_FALSE(Shows("SearchCircle") || Shows("storyStart"));
    EXPECT_TRUE(Shows("ActiveQuest"));
}

// The story's npcindexid and the location's id are both 8 but number different things, so the
// match must not produce a marker.
TEST_F(FieldMapTest, AStoryThatAnNpcTellsIsNotMarkedAtTheLocationWithTheSameNumber)
{
    QuestData tale{.code = 1};
    tale.areaCode = tale.blockid = 1;
    tale.seasonEventID = QuestModel::StoryQuestNumber;
    tale.npcindexid = 8;
    master.Set(&YondelDatabase::QuestTable, {{1, tale}});
    Location(enum_event_type::areamove, 8, {0, 0, 10});
    QuestModel::Get().OnSetupReceiver();
    Receive(A2C_update_order_quest{{{1, quest_list_flag::order}}});
    Map();
    Frames();
    EXPECT_FALSE(Shows("storyStart"));
}

TEST_F(FieldMapTest, FogCoversOnlyThePictureAndExploredCellsFadeWhenTheMapIsShown)
{
    MapInfo fogged = plain;
    fogged.fullOpenGridNum = 64;
    master.Set(&YondelDatabase::MapTable, {fogged});
    blocks.SetupMapFog(1, 1, 1, 0, false);
    UIFieldMap& map = Map();
    const auto count = [&] { return Find("fogs").Below<UISprite>().size(); };
    EXPECT_EQ(count(), 4u);
    const int width = Find("fogs").Below<UISprite>()[0]->Width();
    map.SetScale(Vec3(2));
    Frames();
    // Sizes are cut to whole pixels, so a width of 10.6 counts as 10 but as 21 at double scale;
    // hence the tolerance.
    EXPECT_NEAR(Find("fogs").Below<UISprite>()[0]->Width(), width * 2, 2);

    // A cell explored while the map is hidden still has its fog when the map is shown, and then
    // fades: four sprites after two frames, three after another 1.5 seconds.
    map.Hide();
    blocks.UpdateMapFog({30, 0, 30});
    map.Show();
    Frames(2);
    EXPECT_EQ(count(), 4u);
    Seconds(1.5f);
    EXPECT_EQ(count(), 3u);
}

TEST_F(FieldMapTest, PartyRecruitersAreMarkedForALimitedTimeAndBattlesOnlyInAWar)
{
    master.Settings({{"CHAT_COOL_TIME_PARTY_RECRUIT", "30"}});
    auto& someone = Add<MobFieldData>(3, {10, 0, 0});
    ChatLogModel::GetChatLog().AddChatLog(
        {.type = enum_chattype::normal, .accountId = 3, .objectId = 3, .message = "[pt_recruit]5,2[/recruit]Come"});
    // 3 of the 30 seconds are gone when the markers are built. 26.5 more make 29.5, so the marker
    // still shows; one more second passes the limit.
    clock.Pass({3000});
    RecruitMarkers recruits(canvas);
    recruits.Rebuild();
    recruits.Update(26.5f);
    EXPECT_EQ(PlaceOf("PartyMemberRecruit"), Vec2(40, 0));
    recruits.Update(1);
    EXPECT_FALSE(Shows("PartyMemberRecruit"));

    // Only object 3 has been added to the field, so the battle of 4 gets no marker, which the
    // count at the end checks.
    field.BattleInfoList = {{3, {3}}, {4, {4}}};
    BattleMarkers battles(canvas);
    battles.Rebuild();
    EXPECT_FALSE(Shows("FieldBattle"));
    canvas.situation.isWar = true;
    battles.Rebuild();
    // The battle's marker has to keep its place at 40 although the fighter moves to the middle.
    someone.transform.SetPosition({0, 0, 0});
    battles.Update();
    EXPECT_EQ(PlaceOf("FieldBattle"), Vec2(40, 0));
    EXPECT_EQ(Find("canvas").Below<UISprite>().size(), 1u);
}

TEST_F(FieldMapTest, AStampIsHiddenUntilItIsActivatedAndStaysUprightOnATurnedMap)
{
    struct BattleMap : UIYondelBattleFieldMap {
        Vec3 CalculateObjectInfoLocalPosition(Vec3 place) const override { return {place.x, place.z, 0}; }
    };
    Find("canvas").transform.SetAngles({0, 0, 40});
    auto& sprite = Child("stamp", Find("canvas")).Add<UISprite>();
    sprite.object.SetActive(false);
    MapStampStruct stamp(scene.Create("map").Add<BattleMap>(), sprite);
    stamp.Update("smile", {3, 0, 4});
    EXPECT_FALSE(Shows("stamp"));
    stamp.Activate();
    EXPECT_EQ(PlaceOf("stamp"), Vec2(3, 4));
    // Compares the rotation in the world, so the stamp has to make up for the canvas's 40 degrees.
    EXPECT_LT(AngleBetween(sprite.transform.Rotation(), noTurn), 0.1f);
}

} // namespace
} // namespace yondel
