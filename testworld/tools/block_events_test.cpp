// A developer scans a map's heights for the servers, and places the objects that the servers put into it.
#include "core/text/control_text.h"
#include "testworld/tools/map_tools.h"
#include "tools/maps/block_events/block_event_generator.h"

#include "engine/input/raw_input.h"
#include "engine/numbers.h"
#include "engine/platform/files.h"
#include "engine/text.h"

namespace yondel {
namespace {

class BlockEventsTest : public MapTools {
protected:
    // A file that was not written reads as "none", so a comparison fails with a clear text.
    std::string Written(const std::string& file) { return ReadFile(folder / "server" / file).value_or("none"); }
};

TEST_F(BlockEventsTest, AMapsHeightsAreScannedForTheServers)
{
    stage->scene.Load("HeightScan");
    ChooseMap("2000001");
    ASSERT_TRUE(Until([this] { return stage->Shows("progressLabel") && !stage->Text("progressLabel").empty(); }));
    Wait(1);
    Picture("height scan");
    ASSERT_TRUE(Until([this] { return stage->Text("progressLabel").starts_with("written: "); }, 600));
    Picture("height scan done");
    const TextLines heights = ControlText::Lines(Written("map/2000001/map_height.txt"));
    // One header line and then a line for each of the 200 by 200 samples, 40001 in all.
    ASSERT_EQ(heights.size(), 1 + 200 * 200);
    // The header gives the sample counts, the step of 0.5 and the corner at -50,-50. The first
    // sample lies half a step inside that corner, at -49.75.
    EXPECT_EQ(heights[0], "200,200,0.5,-50,-50");
    EXPECT_EQ(heights[1], "-49.75,-1,-49.75") << "outside of the meadow there is no ground";
    // Samples run along z first, then x, two to a unit. For (0, 14) the index is 1 + 50 * 2 * 200
    // + 64 * 2 = 20129, and the height is the middle value of that line. Text that is no number
    // gives -2, which differs from the -1 of missing ground.
    const auto height = [&](std::size_t x, std::size_t z) {
        return Parse<float>(Split(heights[1 + (x + 50) * 2 * 200 + (z + 50) * 2], ",")[1]).value_or(-2);
    };
    EXPECT_NEAR(height(0, 0), 0, 0.01f);
    EXPECT_NEAR(height(0, 14), 0.75f, 0.01f) << "on the wall";
    EXPECT_NEAR(height(35, 10), 0.7f, 0.1f) << "on a hill";
}

TEST_F(BlockEventsTest, EventsArePlacedCheckedAndExported)
{
    stage->scene.Load("BlockEventEdit");
    ChooseMap("2000001");
    const auto& editor = BlockEventGenerator::Instance();
    // The condition tests the instance before it reads the list, since the editor may not exist
    // yet just after loading.
    ASSERT_TRUE(Until([&] { return editor && editor->m_UnitEventList.size() == 2; }));
    Wait(3);
    Picture("block events");
    Click({3, 0.5f, 2});
    EXPECT_EQ(stage->Text("eventLabel"), "1_1_NPC_Old Tamsin");
    // With an event chosen, a click on the ground moves it there. Its height becomes 0.3, which
    // the export below repeats.
    Click({5, 0, -6});
    EXPECT_TRUE(Near(editor->m_UnitEventList[0]->transform.Position(), {5, 0.3f, -6}, 0.1f));
    stage->Down({60, 1026}); // on the panel, not the ground behind it
    stage->Up({60, 1026});
    Tap("OnClickCopyMenu");
    Picture("block event chosen");
    Tap("OnClickNew");
    EXPECT_TRUE(Until([&] { return stage->Text("eventLabel") == "0_UNKOWN"; }, 2));
    // The values are typed as JSON members without the outer braces. The next click on the ground
    // gives the new event its place, and it is exported as the CIRCLE line with 34913011.
    stage->Get<UIInput>("valueInput").SetValue(R"("m_EventType": 8, "m_BlockRectType": 6, "m_EffectID": 34913011)");
    Tap("OnClickSet");
    Click({-3, 0, -3});
    Picture("block event new");
    Tap("OnClickEffect");
    Wait(1);
    Picture("block event effect");
    Tap("OnClickCheck");
    EXPECT_EQ(Read(), "Players can get to all events.");
    Tap("OnClickSave");
    Picture("block events saved");
    Read();
    const std::string block = "areas/country_01/field_001/block001/";
    EXPECT_EQ(Written(block + "eventlocation.txt"),
        "# to the arch\n1,RECT,0.00,0.00,33.00,0.00,6,2,2,1,AREAMOVE,2,1,3,0False,arch,\n"
        "0,CIRCLE,-3.00,0.30,-3.00,0.00,2,1,2,1,EFFECT,34913011,0False,,\n");
    // Old Tamsin still stands at 5, -6, so the press on the panel has not moved him.
    EXPECT_EQ(Written(block + "unitevent.txt"),
        "1,1,LOCATION,1,Old Tamsin,1,,1,5.00,0.30,-6.00,180.00,0,0,0,False,Old Tamsin,\n"
        "2,2,LOCATION,2,Bramble Imp,5,imp,1,8.00,0.00,-4.00,200.00,0,0,0,False,Bramble Imp,\n");
}

TEST_F(BlockEventsTest, TheFightersOfABattleEventAreShown)
{
    stage->scene.Load("BlockEventEdit");
    ChooseMap("2000001");
    const auto& editor = BlockEventGenerator::Instance();
    ASSERT_TRUE(Until([&] { return editor && editor->m_UnitEventList.size() == 2; }));
    constexpr std::uint64_t monster = 36001, hero = 60'134'000'103;
    float x = -6;
    // The id 0 selects the formation event, the others a battle with that fighter. Since x grows
    // before use, they stand at -3, 0 and 3.
    for (const std::uint64_t who : {monster, hero, std::uint64_t{0}}) {
        BlockEventData& event = editor->MakeEvent(who ? BlockEventType::BATTLE : BlockEventType::BATTLE_FORMATION);
        event.m_UniqueID = who;
        event.transform.SetPosition({x += 3, 0, -4});
        event.transform.SetAngles({0, 180, 0});
        event.MakeModel(true);
        // The model may appear some time after MakeModel(), so the test waits for it.
        EXPECT_TRUE(Until([&] { return bool(event.m_ModelObject); }, 5)) << who;
    }
    Picture("battle events");
}

TEST_F(BlockEventsTest, ADeveloperCanWalkThroughABlockToCheckIt)
{
    stage->scene.Load("BlockDataCheck");
    ASSERT_TRUE(Until([this] { return stage->scene.Find("OP_red_cottage") && stage->scene.FindTag("Player"); }));
    Wait(2);
    Picture("block check");
    const Transform& player = stage->scene.FindTag("Player")->transform;
    // A copy, because the reference above follows the player as it walks.
    const Vec3 start = player.Position();
    stage->scene.Service<RawInput>().Post(KeyEvent{Key{'w'}});
    EXPECT_TRUE(Until([&] { return glm::distance(player.Position(), start) > 4; }, 5));
    Picture("block check walk");
}

} // namespace
} // namespace yondel
