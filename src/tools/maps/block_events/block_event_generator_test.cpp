/*
 * Tests the block event editor against a temporary server folder and a small scene. Tests build
 * events, way points and ground through the fixture, and those that depend on ids, lists or labels
 * call Frames so that the components start first. An event gets its free id and enters the
 * generator's list when it starts, so fields that matter for this are set before Frames.
 * Afterwards the tests run the generator's checks, saving or loading and compare fields, scene
 * objects and written files. The generator reads its folders from the deployment settings, which
 * therefore have to be set before it is created.
 */
#include "core/names.h"
#include "core/platform/deployment.h"
#include "field/map/testing/map_stage.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/maps/block_events/block_event_generator.h"
#include "tools/maps/register.h"

#include "engine/platform/files.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using namespace enum_event_type;

struct BlockEventGeneratorTest : testing::Test, MapStage {
    BlockEventGeneratorTest()
    {
        RegisterMapTools();
        RegisterComponent<SkillEditorUI_LableController>();
        Deployment::Set("authoredContent", (folder / "content").string());
        Deployment::Set("serverResource", (folder / "server").string());
        // BlockEventData::MakeNameUI instantiates this template. Without it m_NameUI would stay
        // null, and the label test reads m_NameUI without a check.
        TemplateFile(SkillEditorUI_LableController::PrefabPath,
            R"({ "components": [ { "type": "SkillEditorUI_LableController", "m_UILabel": "#label" } ],
            "children": [ { "id": "label", "components": [ { "type": "UILabel" } ] } ] })");
        TemplateFile(
            "Editor/WayPoint/Prefabs/SearchResultLine.prefab", R"({ "components": [ { "type": "LineRenderer" } ] })");
        // Two areas with different blocks let a test switch the area and see another block list.
        // "areas/notes" must not be listed as a country. The nested battle folder makes three
        // entries: cave, forest and forest/night.
        for (const char* path : {"areas/country_01/field_001/block001", "areas/country_01/field_001/block002",
                 "areas/country_01/town_001/block001", "areas/notes", "battle/forest/night", "battle/cave"})
            create_directories(folder / "server" / path);
    }
    ~BlockEventGeneratorTest() override
    {
        // The settings are static and would otherwise carry over into later tests of the same
        // process, pointing at a folder that is deleted here.
        Deployment::Set("authoredContent", "");
        Deployment::Set("serverResource", "");
        std::filesystem::remove_all(folder);
    }
    // Creates the generator at the first call, so a test can change settings or master data before
    // it. Tests that use the member `generator` directly must have called this once.
    BlockEventGenerator& Generator()
    {
        if (!generator) generator = &scene.Create("generator").Add<BlockEventGenerator>();
        return *generator;
    }
    // Every event asks for id 7, so that events of one kind collide and the choice of a free id is
    // exercised. The id is settled only when the event starts, in a later frame, so callers can
    // still set fields on the returned event before calling Frames.
    BlockEventData& Event(BlockEventType kind, Vec3 place = Vec3(0), enum_event_type::type type = {})
    {
        auto& event = scene.Create("event").Add<BlockEventData>();
        event.m_BlockEventType = kind, event.m_EventType = type, event.m_UniqueID = 7;
        event.transform.SetPosition(place);
        return event;
    }
    // Adds the point to PointList by hand. The list keeps the order of the calls, which tests rely
    // on when they compare with PointList[0].
    void WayPoint(Vec3 place)
    {
        auto& point = scene.Create("point").Add<EditWayPoint>();
        point.SetPosition(place);
        Generator().PointList.emplace_back(&point);
    }

    // The process id keeps test processes that run side by side out of each other's files. The
    // initializer runs before the constructor's body, which already uses the folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("block_events_" + std::to_string(getpid()));
    Ref<BlockEventGenerator> generator;
};

using Names = BlockEventGenerator::Names;

TEST_F(BlockEventGeneratorTest, ListsTheServersFoldersByCountryAreaAndBlock)
{
    BlockEventGenerator& editor = Generator();
    EXPECT_EQ(editor.m_AbsoluteGlobalAreaPathArray, Names{"country_01"});
    EXPECT_EQ(editor.CurrentAbsoluteLocalAreaPathArray(), (Names{"field_001", "town_001"}));
    EXPECT_EQ(editor.CurrentAbsoluteBlockPathArray(), (Names{"block001", "block002"}));
    // An index past the end gives the last entry: 9 with two blocks gives block002. Below, area
    // index 9 gives town_001, whose single block is then chosen although the block index is still
    // 9.
    editor.m_AbsoluteBlockPathIndex = 9;
    EXPECT_EQ(editor.CurrentAbsoluteBlockPath(), "block002");
    editor.m_AbsoluteLocalAreaPathIndex = 9;
    EXPECT_EQ(editor.BlockFolder(), folder / "server/areas/country_01/town_001/block001");
    ASSERT_EQ(editor.m_BattleSubDirectoryNameArray.size(), 3u);
    editor.m_BattleSelectDirectoryIndex = 2;
    EXPECT_EQ(editor.BattleFolder(), folder / "server/battle/forest/night");

    // A second generator in the scene destroys its own object, and the shared instance stays the
    // first one.
    auto& second = scene.Create("second");
    second.Add<BlockEventGenerator>();
    EXPECT_TRUE(second.Destroyed());
    EXPECT_EQ(BlockEventGenerator::Instance(), generator);
    // The first generator has to be gone before the next is made, or the new one would be
    // destroyed as the second.
    scene.DestroyNow(&editor.object);

    // Simulates a developer who doesn't have the servers' files.
    Deployment::Set("serverResource", (folder / "none").string());
    generator = nullptr;
    // With no folders to list, the block list is empty, yet BlockFolder must still give a full
    // path. Local area 3 leads to town_001 here.
    Generator().m_LocalArea = 3;
    EXPECT_EQ(Generator().CurrentAbsoluteBlockPath(), "");
    EXPECT_EQ(Generator().BlockFolder(), folder / "none/areas/country_01/town_001/block001");
}

TEST_F(BlockEventGeneratorTest, NewEventsGetFreeIdsAndImportedOnesKeepTheirs)
{
    Generator();
    // Ids are unique within a kind only. The second location moves from 7 to 8, while the monster
    // keeps 7 because it is compared with another list.
    const BlockEventData &first = Event(BlockEventType::LOCATION), &second = Event(BlockEventType::LOCATION),
                         &unit = Event(BlockEventType::MONSTER);
    Frames(2);
    EXPECT_EQ(first.m_UniqueID, 7u);
    EXPECT_EQ(second.m_UniqueID, 8u);
    EXPECT_EQ(unit.m_UniqueID, 7u);
    EXPECT_EQ(unit.object.name, "7_0_MOB");
    // While the import flag is set, a starting event keeps its id even if it is taken, so 7 now
    // occurs twice among the locations. The flag must be off again after the import, or later
    // events would keep duplicates too.
    generator->ImportFlagControl();
    const BlockEventData& imported = Event(BlockEventType::LOCATION);
    Frames(2);
    EXPECT_EQ(imported.m_UniqueID, 7u);
    EXPECT_FALSE(generator->m_IsImport);
    EXPECT_EQ(generator->m_EventlocationList.size(), 3u);
    // Destroying an event takes it out of the generator's list through BlockEventData::OnDestroy.
    scene.DestroyNow(&imported.object);
    EXPECT_EQ(generator->m_EventlocationList.size(), 2u);
}

TEST_F(BlockEventGeneratorTest, AnEventIsReachableByAStraightLineFromAWayPoint)
{
    BlockEventData& npc = Event(BlockEventType::CHARACTER);
    // Seen from the event at the origin, the points are 25, 5 and 50 away. The wall spans x from
    // -2.25 to -1.75, so it cuts off only the point at x = -5. Within a range of 10 that blocked
    // point is the single candidate.
    WayPoint({0, 0, 25});
    WayPoint({-5, 0, 0});
    WayPoint({0, 0, 50});
    Solid({-2, 0, 0}, {0.5f, 9, 9});
    Frames(2);
    EXPECT_FALSE(generator->CheckEventLocationReachable(npc, true, true, 10)); // a wall is in the way
    EXPECT_EQ(npc.nearEditWayPointList.size(), 1u);
    EXPECT_TRUE(generator->wayPointSearchResultLine->points.empty());
    // This check takes no range from the caller. It gets past the limit of 10 used above and
    // reaches the first point, 25 away, where no wall stands between.
    EXPECT_TRUE(generator->CheckAllNPCReachable().empty());
    EXPECT_EQ(npc.reachedPoint, &generator->PointList[0]->object);
    EXPECT_FALSE(generator->CheckEventLocationReachable(npc, true, true, 0.4f));
    EXPECT_TRUE(npc.reachedPoint) << "a range out of bounds changes nothing";
    EXPECT_TRUE(generator->CheckEventLocationReachable(npc, true, true, 30));
    // The result line runs from the way point to the event, raised by 0.5 at both ends.
    EXPECT_EQ(generator->wayPointSearchResultLine->points, (std::vector{Vec3(0, 0.5f, 25), Vec3(0, 0.5f, 0)}));
}

TEST_F(BlockEventGeneratorTest, FishAreReachableWithinCastingRangeOfAFishingSpot)
{
    // The expected reach is 5 from the spot's centre along x and 2 along z, taken from the turned
    // scale, plus the line length of 2 around that rectangle.
    master.Settings({{"FISHING_TOOLS_LINE_LENGTH", "2"}});
    BlockEventData& spot = Event(BlockEventType::LOCATION, {10, 0, 0}, fishing_spot);
    spot.transform.SetLocalScale({2, 1, 5});
    spot.transform.SetAngles({0, 90, 0}); // the fishing spot's longer side then lies along the x axis
    BlockEventData& fish = Event(BlockEventType::LOCATION, {}, fishing_spawn);
    Generator();
    Frames(2);
    // Along x the limit is 10 + 5 + 2 = 17, so 16.5 passes and 17.5 fails. Along z it is 2 + 2 =
    // 4. The height of 5 doesn't count. Corners are round: (16, 3) is 1 past each side, about 1.41
    // from the corner, while (16.9, 3.9) is 1.9 past each, about 2.69, and fails.
    const std::pair<Vec3, bool> cases[] = {{{10, 0, 0}, true}, {{16.5f, 0, 0}, true}, {{17.5f, 0, 0}, false},
        {{10, 5, -3.5f}, true}, {{10, 0, 4.5f}, false}, {{16, 0, 3}, true}, {{16.9f, 0, 3.9f}, false}};
    for (const auto& [place, expected] : cases) {
        fish.transform.SetPosition(place);
        EXPECT_EQ(generator->CheckAllFishSpawnReachable().empty(), expected) << place.x << " " << place.z;
    }
}

TEST_F(BlockEventGeneratorTest, SavedEventsCanBeLoadedAndAreExportedForTheServers)
{
    BlockEventData& location = Event(BlockEventType::LOCATION, {1, 2, 3}, warppost);
    master.Set(&YondelDatabase::FieldNpcTable, {{8, {.code = 8, .name = "Bram"}}});
    for (const auto kind : {BlockEventType::CHARACTER, BlockEventType::MONSTER}) {
        BlockEventData& unit = Event(kind);
        unit.m_TypeID = 8, unit.m_UnitName = "Smith", unit.m_BackGameObjectName = "Bram";
    }
    Event(BlockEventType::BATTLE).m_AI_FileName = "wolf";
    Event(BlockEventType::BATTLE_FORMATION).m_EventIndex = 0;
    Generator();
    Frames(2);
    // A comment of several lines must get a "#" on each, or its second line would be read as a
    // record.
    location.m_Comment = "here\nand there";
    ASSERT_TRUE(generator->SaveEvents());
    const auto written = [this](const char* file) { return ReadFile(folder / "server" / file).value_or("none"); };
    const char* const locations = "areas/country_01/field_001/block001/eventlocation.txt";
    EXPECT_EQ(written(locations), "# here\n# and there\n7,UNKOWN,1.00,2.00,3.00,0.00,1,1,1,1,WARPPOST,0,False,,\n");
    const std::string units = written("areas/country_01/field_001/block001/unitevent.txt");
    EXPECT_TRUE(units.starts_with("7,0,LOCATION,8,Smith,0,,1,")) << units;
    EXPECT_EQ(std::ranges::count(units, '\n'), 2);
    // Only the BATTLE event gives a row here; the formation event adds none to this file.
    EXPECT_EQ(written("battle/cave/enemies.txt"), "0,7,0,0.00,0.00,0.00,0.00,wolf\n");

    const std::string kept = ReadFile(generator->EventFile()).value_or("none");
    // The other four events stay in the scene. Loading has to replace them, since adding the five
    // saved events would give nine.
    scene.DestroyNow(&location.object);
    ASSERT_TRUE(generator->LoadEvents());
    Frames(2);
    EXPECT_EQ(scene.All<BlockEventData>().size(), 5u);
    EXPECT_EQ(generator->m_BattleFormationDataList.size(), 1u);
    ASSERT_TRUE(generator->SaveEvents());
    // Saving what was just loaded must give the same file, which shows that no field is lost on
    // the way.
    EXPECT_EQ(ReadFile(generator->EventFile()).value_or("none"), kept);

    // Records that can't be exported are stored for the author, and the servers' files stay unchanged.
    const std::string before = written(locations);
    // A line break inside a field would split a record that takes one line in the servers' file.
    generator->m_EventlocationList[0]->m_BackGameObjectName = "a\nb";
    EXPECT_FALSE(generator->SaveEvents());
    EXPECT_EQ(written(locations), before);
    EXPECT_NE(ReadFile(generator->EventFile()), kept);
    // A file that can't be parsed must leave the events in the scene as they are.
    WriteFile(generator->EventFile(), "{");
    EXPECT_FALSE(generator->LoadEvents());
    EXPECT_EQ(scene.All<BlockEventData>().size(), 5u);
}

TEST_F(BlockEventGeneratorTest, AnEventTakesTheNameOfItsCharacter)
{
    master.Set(&YondelDatabase::FieldNpcTable, {{8, {.code = 8, .name = "Bram"}}});
    BlockEventData& npc = Event(BlockEventType::CHARACTER);
    npc.m_TypeID = 8;
    npc.MakeModel(false);
    EXPECT_EQ(npc.m_UnitName + "," + npc.m_BackGameObjectName, "Bram,");
    npc.MakeModel(true);
    EXPECT_EQ(npc.m_BackGameObjectName, "Bram");
    // Type 9 has no row in the table, so the earlier names stay.
    npc.m_TypeID = 9;
    npc.MakeModel(true);
    EXPECT_EQ(npc.m_UnitName, "Bram");
}

TEST_F(BlockEventGeneratorTest, CopiesAreScatteredAndEventsAreMovedToTheGround)
{
    BlockEventData& event = Event(BlockEventType::MONSTER, {0, 8, 0});
    SceneObject& units = scene.Create("units");
    // The parent lies 100 away, which shows that copies keep their place in the world when they
    // move under it.
    units.transform.SetPosition({100, 0, 0});
    Generator().m_UnitEventTransform = &units.transform;
    Frames(2);
    event.m_NumberOfCopies = 0;
    event.CopyCreate();
    EXPECT_EQ(units.transform.Count(), 0);
    event.m_NumberOfCopies = 20;
    // The area is a full size, so copies lie at most 2 from the event along x and 3 along z, at
    // the same height.
    event.m_CopyArrangementOffsetArea = {4, 1, 6};
    event.CopyCreate();
    Frames(2);
    std::set<std::uint64_t> ids{event.m_UniqueID};
    float widest = 0;
    for (const BlockEventData* copy : units.Below<BlockEventData>()) {
        const Vec3 place = copy->transform.Position();
        EXPECT_TRUE(std::abs(place.x) <= 2 && place.y == 8 && std::abs(place.z) <= 3) << place.x << " " << place.z;
        widest = std::max(widest, std::abs(place.z));
        ids.insert(copy->m_UniqueID);
    }
    // The 20 copies start with the event's id and must each end up with their own, which with the
    // original makes 21.
    EXPECT_EQ(ids.size(), 21u);
    // A single copy lies within 1 along z with a chance of one in three, so 20 of them practically
    // can't all do so.
    EXPECT_GT(widest, 1);

    // There is no ground yet, so the event must stay where it is.
    event.MapHitCheck();
    EXPECT_EQ(event.transform.Position().y, 8);
    Solid({0, 1, 0}, {9, 2, 9});
    event.MapHitCheck();
    // The top of the block is at 1 + 2 / 2 = 2, and the event is set 0.3 above it.
    EXPECT_NEAR(event.transform.Position().y, 2.3f, 0.01f);
}

TEST_F(BlockEventGeneratorTest, LabelsAreShownForVisibleEventsOfTheSelectedKind)
{
    const BlockEventData &npc = Event(BlockEventType::CHARACTER, {0, 0, 10}),
                         &gate = Event(BlockEventType::LOCATION, {1, 0, 10}),
                         &behind = Event(BlockEventType::LOCATION, {0, 0, -40});
    Generator();
    const auto shown = [&] {
        Frames(2);
        std::string names;
        for (const BlockEventData* event : {&npc, &gate, &behind})
            if (event->m_NameUI->UILabel->Enabled()) names += event->m_NameUI->UILabel->Text() + " ";
        return names;
    };
    // The third event is left out because it lies behind the camera, not because of its kind.
    EXPECT_EQ(shown(), "7_0_NPC 7_UNKOWN ");
    generator->m_ShowLabelNameType = ShowLabelNameType::UNIT_EVENT;
    EXPECT_EQ(shown(), "7_0_NPC ");
    generator->m_ShowLabelNameType = ShowLabelNameType::EVENTLOCATION;
    EXPECT_EQ(shown(), "7_UNKOWN ");
    generator->m_ShowLabelNameType = ShowLabelNameType::NONE;
    EXPECT_EQ(shown(), "");
    scene.DestroyNow(&npc.object);
    // The label of a destroyed event must go too, which leaves two for the two locations.
    Frames(2);
    EXPECT_EQ(scene.All<SkillEditorUI_LableController>().size(), 2u);
}

} // namespace
} // namespace yondel
