/*
 * Tests the large map window and its parts on a simulated stage, with master data set by hand,
 * messages received as if from the server, and taps and drags on the widgets. The fixture
 * registers the maps, fixes the clock and puts the player in area 1. `Show` then opens the window
 * on a page and lets a second pass. Master data and asset sources have to be in place before
 * `Show`, because the window reads them while it opens.
 */
#include "items/spending/count_picker.h"
#include "menus/maps/expand/ui_enigma_boss_panel.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/expand/ui_map_scroll_view.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/register.h"
#include "menus/maps/travel/ui_warp_point.h"
#include "menus/maps/travel/ui_world_map.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/ui_join_elite_dungeon_window.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Page = UIExpandMap::OpenMapType;

struct ExpandMapTest : testing::Test, ServerStage {
    // Both in milliseconds: an hour is 3,600 times 1,000.
    static constexpr std::int64_t now = 1'700'000'000'000, hour = 3'600'000;

    ExpandMapTest()
    {
        RegisterMaps();
        ServerClock::GetInstance().Set(now);
        UserInfoModel::Get().MasterAreaCode = 1;
    }
    ~ExpandMapTest() override
    {
        // The clock is a singleton and would carry the fixed time into the next test; the empty
        // source likewise drops a loader that a test has put in.
        SetAssetSource({});
        ServerClock::GetInstance().Reset();
    }

    // Moves the time nine hours ahead, to UTC+9, and turns milliseconds into ticks, 10,000 to
    // each. A time of 0 becomes 32,400,000 * 10,000 = 324,000,000,000 ticks after `ticksAt1970`,
    // which is nine o'clock in the morning.
    static Date DateAt(std::int64_t time) { return {Date::ticksAt1970 + (time + 9 * hour) * 10'000}; }
    UIExpandMap& Show(Page page)
    {
        auto& map = Open<UIExpandMap>();
        map.SetMap(0, page);
        // Gives the maps that `SetMap` has requested time to load and appear before a test looks
        // at them.
        Seconds(1);
        return map;
    }
    /// Runs events 1 to 8, listed from the last to the first. Event 1 is open only to players with a flag, and event 2
    /// has no map.
    void RunEvents()
    {
        static constexpr const char* names[] = {"", "A", "B", "C", "D", "E", "F", "G", "H"};
        // Only event 1 names a flag category, so it alone stays closed until a test updates
        // category 9.
        const auto event = [this](std::uint32_t code) -> Entry<std::uint32_t, EventMapGroupData> {
            const EventMapData place{.code = 100 + code,
                .eventCode = code,
                .name = "Place",
                .flagCategory = code == 1 ? 9u : 0u,
                .flagBitFrom = 2,
                .flagBitTo = 3,
                .startTime = DateAt(now),
                .endTime = DateAt(now + hour)};
            // The last value is the display priority: event 8 gets 9 - 8 = 1 and event 1 gets 8,
            // so sorting by priority reverses the order in which the table is filled.
            return {code, {code, names[code], DateAt(now), DateAt(now + hour), master.Rows({place}), 9 - code}};
        };
        master.Set(&YondelDatabasePartial::EventMapTable,
            {event(1), event(2), event(3), event(4), event(5), event(6), event(7), event(8)});
        SetAssetSource([](const std::string& path) -> std::shared_ptr<Asset> {
            const std::size_t at = path.find("UIEventMap_");
            if (at == path.npos) return ResourceStore::Instance().LoadBuiltIn(path);
            // "UIEventMap_" has 11 characters, so this is the first digit of the event code.
            if (path[at + 11] == '2') return nullptr;
            // Puts the underscore and the digit of the path in place of "_N", so event 3 gets the
            // name "UIEventMap_3". Two characters are enough because the codes have one digit.
            const std::string text = Replace(R"({ "components": [ { "type": "UIWidget" },
                { "type": "UIEventMap", "rootWidget": "#root", "mapTexture": "#picture" } ], "children": [
                { "id": "picture", "components": [ { "type": "UITexture" } ] } ], "name": "UIEventMap_N" })",
                "_N", path.substr(at + 10, 2));
            return std::const_pointer_cast<ObjectTemplate>(ObjectTemplate::Parse(text, path));
        });
    }
};

TEST_F(ExpandMapTest, ALargeMapCanBeDraggedUntilItCoversOnlyThreeQuartersOfTheView)
{
    auto& view = Make(R"({ "components": [ { "type": "UIPanel", "clipping": "Hard", "region": [0, 0, 800, 600] },
        { "type": "UIMapScrollView" } ] })")
                     .Need<UIMapScrollView>();
    // The view reaches from -400 to 400. The map is wider and may leave a quarter of the view,
    // 200, empty, so its left edge may lie at -200 at most: from 300 that is an offset of -500.
    // Its height fits already.
    EXPECT_EQ(view.CalculateConstrainOffset({300, -100}, {2300, 100}), Vec2(-500, 0));
    // A map smaller than the view stays within the middle half, -200 to 200 by -150 to 150. The
    // left edge moves from -390 to -200 and the top from 200 to 150.
    EXPECT_EQ(view.CalculateConstrainOffset({-390, 0}, {-90, 200}), Vec2(190, -50));

    UIExpandMap& map = Show(Page::World);
    map.WorldMap()->SetScale({2, 2, 1});
    map.CenteringPosition(map.WorldMap(), {100, 50});
    auto& shown = Get<UIMapScrollView>("mapScrollView");
    // At twice the size, the point (100, 50) of the map lies at (200, 100).
    EXPECT_EQ(shown.Panel().FinalRegion().Center(), Vec2(200, 100));
    // Four drags ask for more than the limit allows, so the view stops with the right edge of the
    // map three quarters of the way across.
    for (int i = 0; i < 4; ++i) Drag("mapArea", {-500, 0});
    EXPECT_NEAR(shown.Panel().FinalRegion().At({0.75f, 0}).x, 1080, 1);
}

TEST_F(ExpandMapTest, TheFieldMapStaysOpenIfTheRegionHasNoMapAndHasNoButtonsWithoutAWarpFacility)
{
    // Area 1 lies in region 5, which has no map to load, so the field map shown in the meantime
    // has to remain.
    master.Set(&YondelDatabase::WorldAreaTable, {{1, {.code = 1, .mapRegionCode = 5}}});
    UIExpandMap& map = Show(Page::Area);
    EXPECT_EQ(map.CurrentMap().Type(), UIExpandMap::MapType::Field);
    EXPECT_EQ(map.FieldMap().Scale(), UIExpandMap::MinScale);
    for (const char* button :
        {"worldMapButton", "areaMapButton", "favoritePostButton", "autopilotButton", "enigmaBossRoot"})
        EXPECT_FALSE(Shows(button)) << button;
    Tap("closeButton");
    EXPECT_FALSE(map.IsOpen());
}

TEST_F(ExpandMapTest, EventMapsAreBrowsedInOrderAndThePageButtonsShowTheNearestOnes)
{
    RunEvents();
    UIExpandMap& map = Show(Page::EventMap);
    // H is event 8, with the lowest priority value. Event 1 lacks its flag and event 2 loses its
    // page for want of a map, which leaves six pages: H, G, F, E, D and C.
    EXPECT_EQ(Text("areaTitleLabel"), "H");
    EXPECT_EQ(Texts("numberLabel"), "1, 2, 3, 4, 5");
    EXPECT_FALSE(Shows("eventMapLeftButton"));
    map.OnClickEventMap(3);
    Seconds(1);
    // Event 3 is the last page, with index 5. Five numbers fit, so the strip starts at index 5 + 1
    // - 5 = 1, which is labelled 2.
    EXPECT_EQ(Texts("numberLabel"), "2, 3, 4, 5, 6");
    EXPECT_FALSE(Shows("eventMapRightButton"));
    // The tap lands on the first number of the strip, now 2, and so leads to G.
    Tap("eventMapSelectPageGrid");
    Seconds(1);
    EXPECT_EQ(Text("areaTitleLabel"), "G");
    // Dragging to the left brings in the page on the right, from G to F.
    Drag("eventMapPages", {-600, 0}, 3);
    Seconds(2);
    EXPECT_EQ(Text("areaTitleLabel"), "F");

    map.Close();
    // The flag opens event 1. The window is closed and shown again because it compares its pages
    // with the running events when it appears.
    UserFlagModel::GetCategory(9).Update(0, 3);
    Show(Page::EventMap).OnClickEventMap(1);
    Seconds(1);
    EXPECT_EQ(Text("areaTitleLabel"), "A");
    Tap("OnClickBackToFieldButton");
    Seconds(1);
    // The field map has to be fully opaque, which shows that the fade has run to its end.
    EXPECT_EQ(map.FieldMap().GetMapTexture().FinalAlpha(), 1);
    EXPECT_FALSE(Shows("eventMapPages"));
}

TEST_F(ExpandMapTest, AnEventForThisPlayerAloneHasAButtonWhileItLasts)
{
    SetAssetSource([](const std::string& path) -> std::shared_ptr<Asset> {
        if (path != ResourcesManager::PathOf(WindowIndex::ExpandMap))
            return ResourceStore::Instance().LoadBuiltIn(path);
        // Uses the built-in layout and changes one field of its root, the warp point of the event
        // button.
        constexpr const char* ofWorld =
            R"({ "use": "Layouts/UIExpandMap", "set": { "root.perPlayerEventWarpPointCode": 9001 } })";
        return std::const_pointer_cast<ObjectTemplate>(ObjectTemplate::Parse(ofWorld, path));
    });
    master.Settings({{"FLAG_CATEGORY_PER_PLAYER_EVENT_END_TIME", "9"}, {"FLAG_PER_PLAYER_EVENT_END_TIME", "1"}});
    master.Set(&YondelDatabase::WarpPointTable, {{9001, {.id = 9001}}});
    // The model has to listen before the message that opens the warp point arrives.
    WarpPointModel::Get().OnSetupReceiver();
    Receive(A2C_open_warppost{9001});
    const std::int64_t today = GameTime::DateToUnix(GameTime::DateNow());
    // No end time, one that has just passed and one still to come. The last one leaves the button
    // visible for the tap after the loop.
    for (const std::int64_t end : {std::int64_t{0}, today - 1, today + 600}) {
        UserFlagModel::GetCategory(9).Update(1, end);
        Show(Page::World);
        EXPECT_EQ(Shows("eventWarpRoot"), end > today);
    }
    Tap("eventWarpRoot");
    EXPECT_TRUE(Text("messageDialog").ends_with("DIC_MAP_WARP_NEED_DEVICE"));
}

TEST_F(ExpandMapTest, TheBossesOfAnEnigmaAreListedWithTheirEffectsHiddenAtFirst)
{
    // Outside an enigma the window gives the panel an empty list, which hides it, so the search
    // has to find inactive objects too.
    auto& panel = *Show(Page::Field).object.FirstBelow<UIEnigmaBossPanel>(true);
    // The second, shorter list shows that no cell of the first is left over and that a refill
    // hides the effects again, although the first round has shown them.
    for (const std::size_t count : {3, 2}) {
        panel.CreateEnigmaMediumBoss(std::vector<FieldEnigmaBossData>(count));
        Frames(2);
        EXPECT_EQ(panel.object.Below<UIEnigmaMediumBossInfoCell>().size(), count);
        Tap("showEnigmaBuffButton");
        EXPECT_TRUE(Shows("hideEnigmaBuffButton") && !Shows("showEnigmaBuffButton"));
    }
}

TEST_F(ExpandMapTest, RegionsAndEliteDungeonsWithoutAMarkerInTheTemplateGetOne)
{
    // Regions 5 and 6 each get an area with a warp point that is opened below; region 7 has
    // neither, and its name must not come between the others.
    master.Set(&YondelDatabase::MapRegionTable, {{5, {5, "North"}}, {6, {6, "South"}}, {7, {7, "Unknown"}}});
    master.Set(
        &YondelDatabase::WorldAreaTable, {{1, {.code = 1, .mapRegionCode = 5}}, {2, {.code = 2, .mapRegionCode = 6}}});
    master.Set(
        &YondelDatabase::WarpPointTable, {{11, {.id = 11, .worldAreaCode = 1}}, {12, {.id = 12, .worldAreaCode = 2}}});
    master.Set(
        &YondelDatabase::EliteDungeonTable, {{71, {.code = 71, .name = "Depths"}}, {72, {.code = 72, .name = "Hall"}}});
    WarpPointModel::Get().OnSetupReceiver();
    EliteDungeonModel::Get().OnSetupReceiver();
    Receive(A2C_open_warppost{11});
    Receive(A2C_open_warppost{12});
    UIExpandMap& map = Show(Page::World);
    EXPECT_TRUE(Texts("label").find(", North, South,") != std::string::npos) << Texts("label");
    std::uint32_t tapped = 0;
    map.WorldMap()->OnClickPoint.Add(map, [&](std::uint32_t code) { tapped = code; });
    WindowStage::Tap(map.WorldMap()->GetWorldMapRegion(6)->object);
    EXPECT_EQ(tapped, 6u);

    Show(Page::EliteDungeon);
    // Only dungeon 72 is in the server's list, so its name is the only one shown, while the marker
    // of 71 exists but can't be pressed.
    Receive(A2C_response_elite_dungeon_list{{{72}}});
    EXPECT_EQ(Texts("nameLabel"), "Hall");
    EXPECT_FALSE(map.GetEliteDungeonPointByWarpPointCode(71)->object.Get<UIButton>()->Enabled());
}

TEST_F(ExpandMapTest, AMarkerAddedToAMapWithoutASizeLiesInTheMiddle)
{
    master.Set(&YondelDatabase::MapRegionTable, {{5, {5, "North"}}});
    auto& map = Make(R"({ "components": [ { "type": "UIWidget" },
        { "type": "UIWorldMap", "rootWidget": "#root", "mapTexture": "#picture" } ], "id": "root", "children": [
        { "id": "picture", "components": [ { "type": "UITexture", "width": 0, "height": 0 } ] } ] })")
                    .Need<UIWorldMap>();
    // The comparison with zero also fails for the infinite or undefined numbers that a division by
    // the size of 0 would give.
    EXPECT_EQ(map.GetWorldMapRegion(5)->transform.LocalPosition(), Vec3(0));
}

TEST_F(ExpandMapTest, AnEliteDungeonIsOfferedOnlyIfThePlayerMayLeaveTheArea)
{
    RegisterFor<UIJoinEliteDungeonWindow>(WindowIndex::JoinEliteDungeonWindow);
    master.Set(&YondelDatabase::EliteDungeonTable, {{7, {.code = 7}}});
    // The two areas differ only in their permission state, so the different outcomes below come
    // from that value.
    master.Set(&YondelDatabase::WorldAreaTable, {{1, {.code = 1, .limitTime = 60, .leavePermissionState = 2}},
                                                    {2, {.code = 2, .limitTime = 60, .leavePermissionState = 1}}});
    for (const std::uint32_t area : {1, 2}) {
        UserInfoModel::Get().MasterAreaCode = area;
        UIExpandMap& map = Show(Page::EliteDungeon);
        map.OnClickEliteDungeonWarpPoint(7);
        Frames(3);
        // In area 1 a notice is answered with OK and the map closes. In area 2 a question is
        // answered with Yes, and the window for joining opens while the map stays open.
        Answer(area == 1 ? CommonDialog::ButtonType::OK : CommonDialog::ButtonType::YES);
        EXPECT_EQ(map.IsOpen(), area == 2);
        EXPECT_EQ(WindowManager::IsActiveWindow(WindowIndex::JoinEliteDungeonWindow), area == 2);
    }
}

} // namespace
} // namespace yondel
