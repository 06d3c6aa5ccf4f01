/*
 * Walks through the minimap, the large map with its field, region, world and event views, the warp
 * windows and the presents for real places. The tests tap what a player would tap and compare the
 * screen with the client's models and with the requests that reach the simulated server. To play
 * out a refusal or a late answer, a test tells the world to ignore a request and sends the reply
 * itself. Opening a map, fading and changing blocks take time, so ShowsMap and Arrives wait for
 * the new state before anything else is tapped.
 */
#include "core/settings/game_config.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "menus/maps/warp/warp_point_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "testworld/field/area_world.h"
#include "testworld/menus/maps_world.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

using MapType = UIExpandMap::MapType;

class MapsTest : public Playing {
protected:
    // While a test runs, a log line about the use of a missing object makes it fail, even if the
    // screen looks right. The destructor removes the listener, so that it can't act on later
    // tests.
    MapsTest()
        : errorListener(AddLogListener(
              [](LogKind, std::string_view text) { EXPECT_EQ(text.find("object that is none"), text.npos) << text; }))
    {
    }
    ~MapsTest() override { RemoveLogListener(errorListener); }

    static SelfPlayerFieldData& Self() { return *FieldManager::GetInstance()->Self; }
    static UIExpandMap& Map() { return *Ref<UIExpandMap>(WindowManager::GetWindow<UIExpandMap>()); }
    // The window may not exist yet, so this is checked before Map dereferences it.
    static bool IsMapOpen() { return WindowManager::GetWindow<UIExpandMap>() && Map().IsOpen(); }

    // Waits up to 10 seconds, unlike the stage's own Shows, which looks at the present moment.
    // Checks that something is absent use the stage's version.
    bool Shows(const std::string& name)
    {
        return Until([&] { return stage->Shows(name); }, 10);
    }
    // Waits for the map to be open and to have switched to this type. The short wait afterwards
    // lets the new view settle before the next tap.
    bool ShowsMap(MapType type)
    {
        const bool isThere = Until([=] { return IsMapOpen() && Map().CurrentMap().Type() == type; }, 10);
        Wait(0.2f);
        return isThere;
    }
    // The block's name is compared after the field has been entered again, because before that the
    // current block is still the old one.
    bool Arrives(std::string_view block)
    {
        return EntersAgain() && FieldScene::GetCurrentBlockData()->blockName == block;
    }
    // Turns a place in the world into a pixel on the screen. The projection counts from a corner
    // of the picture, while the texture's own origin is its middle, so half the size is taken off:
    // the middle of the picture becomes (0, 0).
    Vec2 OnScreen(Vec3 place)
    {
        const UIFieldMap& map = Map().FieldMap();
        const Vec2 onPicture = map.Projection().WorldToMiniMap(place) - map.Projection().PictureSize() / 2.0f;
        return ScreenOf(map).ToPixels(map.GetMapTexture().transform.WorldPoint(Vec3(onPicture, 0)));
    }
    // Presses the bare point instead of a named button, so the map itself has to work out which
    // place was meant.
    void TapGround(Vec3 place)
    {
        const Vec2 point = OnScreen(place);
        stage->Down(point);
        stage->Up(point);
        Wait(0.1f);
    }
    /// Moves two fingers until their distance is `ratio` times that at the start.
    void Pinch(float ratio)
    {
        // The fingers start 60 to either side of the middle, 120 apart. A ratio of 2 ends with 240
        // between them and keeps the middle in place. The waits give the map a frame with the
        // first distance before it sees the second.
        const Vec2 middle = stage->PointOn(stage->Find("mapArea")), half(60, 0);
        stage->Down(middle - half, 0);
        stage->Down(middle + half, 1);
        Wait(0.1f);
        stage->Move(middle - half * ratio, 0);
        stage->Move(middle + half * ratio, 1);
        Wait(0.1f);
        stage->Up(middle - half * ratio, 0);
        stage->Up(middle + half * ratio, 1);
        Wait(0.1f);
    }
    // Needs the player to be in the meadow with its fog still there. Three jumps to different
    // sides each clear more of it, and the reward must become available after the third and not
    // earlier.
    void ExploreTheMeadow()
    {
        const BlockManager& block = *BlockManager::GetInstance();
        for (const Vec3 side : {Vec3(14, 0, 14), {-35, 0, 14}, {14, 0, -35}}) {
            EXPECT_FALSE(block.IsCanReceiveFogReward());
            BlockManager::ResetTransform(&Self(), side);
            // The count is copied when the wait begins, while the block is read live, so the wait
            // ends when more fog has been cleared.
            ASSERT_TRUE(
                Until([&, cleared = block.MapFogReleaseCount] { return block.MapFogReleaseCount > cleared; }, 5));
        }
        ASSERT_TRUE(block.IsCanReceiveFogReward());
    }

    const int errorListener;
};

TEST_F(MapsTest, TheMinimapShowsNearbyObjectsAndTurnsWithTheCamera)
{
    // The watch and the favourites are set up before the field is entered, since the client asks
    // for the list of warp points on entering.
    const auto& candidates = Watch<C2A_request_areamove_candidate_list>();
    world.Piece<MapsWorld>().favorites = {MapsWorld::coast};
    EnterField();
    EXPECT_FALSE(candidates.empty());
    EXPECT_TRUE(WarpPointModel::Get().IsActiveWarpPoint(MapsWorld::coast));
    EXPECT_TRUE(WarpPointModel::Get().IsFavorite(MapsWorld::coast));
    ASSERT_TRUE(Shows("minimap/WarpPost"));
    for (const char* marker : {"minimap/Npc", "minimap/Enemy", "minimap/Portal", "minimap/fog"})
        EXPECT_TRUE(stage->Shows(marker)) << marker;
    EXPECT_EQ(stage->Get<UISprite>("minimap/WarpPost").SpriteName(), "post_sleep");
    Picture("minimap");

    // Gives a marker's place relative to the middle of the minimap's frame, where the player
    // stands.
    const auto wayTo = [this](const char* marker) {
        const Transform& frame = stage->Find("mapClippingPanel").transform;
        return Vec2(frame.LocalPoint(stage->Find(marker).transform.Position()));
    };
    EXPECT_LT(glm::length(wayTo("minimap/player")), 1);
    CameraComponent& camera = *CameraUtil::FindCameraComponent();
    // The camera's own component would turn it back in the next frame, so it is switched off until
    // the minimap has been measured.
    camera.SetEnabled(false);
    camera.transform.SetAngles({20, 90, 0});
    Wait(0.1f);
    // The warp post stands 7 metres to the east and 11 to the south of the player. Half of the minimap's frame spans 30
    // metres.
    constexpr float unitsPerMetre = 166.0f / 30;
    // The camera looks east, so east is up on the minimap and south is to the right. The post, 7
    // metres east and 11 south, is therefore expected at (11, 7), and north lies to the left. The
    // marker's picture itself stays upright.
    EXPECT_LT(glm::distance(wayTo("minimap/WarpPost"), Vec2(11, 7) * unitsPerMetre), 2);
    EXPECT_LT(wayTo("northMarkerSprite").x, -100);
    EXPECT_LT(AngleBetween(stage->Find("minimap/WarpPost").transform.Rotation(), noTurn), 0.5f);
    // With this setting off the minimap stops turning with the camera and keeps north at the top,
    // so the same post moves to (7, -11).
    Config::GetGameConfig().IsFreeFixMiniMap = false;
    Wait(0.1f);
    EXPECT_LT(glm::distance(wayTo("minimap/WarpPost"), Vec2(7, -11) * unitsPerMetre), 2);
    camera.SetEnabled(true);

    world.Ignore<C2A_block_objecttouch>(); // no monster may start a battle on the way
    world.area.Send(A2C_open_warppost{MapsWorld::pond, 10});
    EXPECT_TRUE(Until([this] { return stage->Get<UISprite>("minimap/WarpPost").SpriteName() == "post_active"; }, 2));
    // The walk that may be under way must end first, or it would interfere with the jumps that
    // explore the meadow.
    ASSERT_TRUE(Until([] { return !AutoMoveModel::Get().IsAutoMoving(); }, 10));
    Picture("warp_post");
    ExploreTheMeadow();
    EXPECT_TRUE(stage->Shows("minimap/fog")) << "the fog fades slowly";
    EXPECT_TRUE(Until([this] { return !stage->Shows("minimap/fog"); }, 2));

    Tap("OnClickAutopilot");
    EXPECT_TRUE(AutopilotManager::GetInstance()->IsAutopilotActive());
    EXPECT_NE(stage->Get<UISprite>("autopilotSprite").SpriteName(), "autopilot_off");
    Tap("OnClickAutopilot");
    EXPECT_FALSE(AutopilotManager::GetInstance()->IsAutopilotActive());
}

TEST_F(MapsTest, TheLargeMapZoomsAndATapOnItStartsAWalkOrTheAutopilot)
{
    EnterField();
    Tap("frameButton");
    ASSERT_TRUE(ShowsMap(MapType::Field));
    EXPECT_EQ(stage->Text("areaTitleLabel"), "Greenhollow Vale");
    EXPECT_EQ(stage->Text("fogReleaseRaitoLabel"), "Explored: 12%");
    // The map opens with the player in the middle of its area, give or take 12 pixels.
    EXPECT_LT(glm::distance(OnScreen(Self().Position()), stage->PointOn(stage->Find("mapArea"))), 12);
    Picture("field_map");

    // A ratio of 6 asks for more than the map allows, so the scale must stop at its maximum. From
    // the minimum, the later pinch by 2 stays within the limits and gives about 2.6.
    Pinch(6);
    EXPECT_EQ(Map().FieldMap().Scale(), UIExpandMap::MaxFieldScale);
    Tap("OnClickWideArea");
    EXPECT_EQ(Map().FieldMap().Scale(), UIExpandMap::MinScale);
    Pinch(2);
    EXPECT_NEAR(Map().FieldMap().Scale().x, 2.6f, 0.05f);
    // Lifting the fingers after a pinch must not count as a tap on the ground.
    EXPECT_FALSE(AutoMoveModel::Get().IsAutoMoving());
    Tap("OnClickBackToFieldButton");
    TapGround({-6, 0, -20});
    ASSERT_TRUE(AutoMoveModel::Get().IsAutoMoving());
    EXPECT_LT(HorizontalDistance(*AutoMoveModel::Get().TargetPoint, {-6, 0, -20}), 1);
    EXPECT_FALSE(IsMapOpen());

    // Opened this way, the map starts the autopilot on a tap instead of a walk. It also comes back
    // with the scale that it had when it was closed.
    UIExpandMap::OpenForAutoPatrol();
    ASSERT_TRUE(ShowsMap(MapType::Field));
    EXPECT_NEAR(Map().FieldMap().Scale().x, 2.6f, 0.05f);
    // With the toggle off the map stays open after a tap on the ground, which is needed here
    // because the button that stops the autopilot is on it.
    Tap("closeMapOnClickToggle");
    EXPECT_FALSE(Config::GetGameConfig().CloseMapOnClick);
    TapGround({2, 0, 2});
    EXPECT_TRUE(AutopilotManager::GetInstance()->IsAutopilotActive());
    Tap("autopilotAbortButton");
    EXPECT_FALSE(AutopilotManager::GetInstance()->IsAutopilotActive());
    Tap("OnClickOptionMenu");
    EXPECT_TRUE(Until([] { return !IsMapOpen() && WindowManager::IsActiveWindow(WindowIndex::OptionMenuWindow); }, 5));
}

TEST_F(MapsTest, OnTheRegionMapThePlayerMarksAFavouriteCollectsARewardAndWarps)
{
    const auto& claims = Watch<C2A_request_get_reward_mapfog>();
    EnterField();
    Tap("warpButtonObject");
    ASSERT_TRUE(ShowsMap(MapType::Area));
    EXPECT_FALSE(stage->Shows("point4302"));
    EXPECT_TRUE(Shows("point1/YondelIcon"));
    Tap("point1");
    EXPECT_EQ(stage->Text("warpPointInfoReleaseRateLabel"), "Explored (%): 12");
    Tap("OnClickFavoriteButton");
    // Looks at the server's list and not at the client's, so the mark must have been sent.
    EXPECT_TRUE(Until([this] { return world.Piece<MapsWorld>().favorites == std::vector{MapsWorld::meadow}; }, 2));
    EXPECT_EQ(stage->Text("favoriteCountLabel"), "1/ 3");
    // Before the place is explored, the button explains the condition and claims nothing, which is
    // why two claims are expected at the end.
    Tap("warpPointInfoRewardButton");
    ASSERT_TRUE(Shows("descriptionDetailLabel"));
    EXPECT_EQ(stage->Text("descriptionDetailLabel"), "Explore all of this place to get this.");
    stage->Back();

    ExploreTheMeadow();
    Tap("point1");
    Picture("area_map");
    // The world's own answer is suppressed so that the loop can refuse the first claim with 1 and
    // grant the second with 0. The label checked at the start of the second round shows that a
    // refusal leaves the reward open to be claimed.
    world.Ignore<C2A_request_get_reward_mapfog>();
    for (const std::uint32_t result : {1u, 0u}) {
        EXPECT_TRUE(stage->Shows("warpPointInfoRewardLabel"));
        EXPECT_FALSE(stage->Shows("descriptionDetailLabel"));
        Tap("warpPointInfoRewardButton");
        world.area.Send(A2C_response_get_reward_mapfog{result, 1, 1, {{2000540012, 3}}});
        Wait(0.5f);
        if (result) Tap("CommonDialog/foot/buttons/OK"); // a notice tells of the refusal
    }
    ASSERT_EQ(claims.size(), 2u);
    // Compares area and block as one pair in the second claim, to show that the repeated request
    // still names the same place.
    EXPECT_EQ(std::pair(claims[1].area_code, claims[1].blockid), std::pair(1u, 1u));
    EXPECT_EQ(stage->Text("descriptionDetailLabel"), "The reward is yours.");
    stage->Back();
    EXPECT_EQ(stage->Text("warpPointInfoRewardUnRecievableLabel"), "Received");

    Tap("worldMapButton");
    ASSERT_TRUE(ShowsMap(MapType::World));
    EXPECT_FALSE(stage->Shows("warpPointInfoObj"));
    Picture("world_map");
    Tap("region43");
    ASSERT_TRUE(ShowsMap(MapType::Area));
    EXPECT_EQ(stage->Text("areaTitleLabel"), "Amber Coast");
    Tap("point4301");
    Tap("OnClickWarpPointInfoWarp");
    ASSERT_TRUE(Arrives("Amber Grove"));
    EXPECT_FALSE(WarpPointModel::Get().IsWarping());
    EXPECT_FALSE(stage->Shows("minimap/fog"));
    Picture("coast");

    // After a warp back from the coast, the map button shows the meadow's field map again.
    UIExpandMap::OpenWorldMap();
    Tap("region43");
    ASSERT_TRUE(ShowsMap(MapType::Area));
    Tap("favoritePostButton");
    ASSERT_TRUE(Shows("warpPointNameLabel"));
    Picture("favourites");
    // Leads back to the meadow, which was marked as a favourite earlier in this test.
    Tap("WarpModeRoot/OnClickWarp");
    ASSERT_TRUE(Shows("warpDiloag"));
    EXPECT_FALSE(stage->Shows("favoriteWarpButtonRoot"));
    Tap("OnConfirm");
    ASSERT_TRUE(Arrives("Greenhollow Meadow"));
    Tap("frameButton");
    ASSERT_TRUE(ShowsMap(MapType::Field));
    // The views of region and world hide the field map. It must be active and fully opaque again
    // after the warp, or the player would see an empty frame.
    EXPECT_EQ(Map().FieldMap().GetMapTexture().FinalAlpha(), 1);
    EXPECT_TRUE(Map().FieldMap().object.Active());
}

TEST_F(MapsTest, ARewardForExploringThatAFullInventoryCantTakeIsShownAndIsInThePresentBox)
{
    EnterField();
    ExploreTheMeadow();
    world.Ignore<C2A_request_get_reward_mapfog>();
    // The items are in the last list, for which there was no room, and the list of items received
    // is empty. The reward window must still show one cell, and a notice tells where the items
    // went.
    const A2C_response_get_reward_mapfog withoutRoom{0, 1, 1, {}, {{2000540012, 3}}};
    Tap("warpButtonObject");
    ASSERT_TRUE(ShowsMap(MapType::Area));
    Tap("point1");
    Tap("warpPointInfoRewardButton");
    world.area.Send(withoutRoom);
    Wait(0.5f);
    Picture("reward_without_room");
    EXPECT_EQ(Read(), "Items for which there was no room are in the present box.");
    EXPECT_EQ(stage->scene.All<UISimpleGetItemCell>().size(), 1u);
}

TEST_F(MapsTest, TheRewardForExploringIsGivenOnceAndTheMapStillOpensAfterAnEarlyClose)
{
    const auto& claims = Watch<C2A_request_get_reward_mapfog>();
    EnterField();
    ExploreTheMeadow();
    Tap("frameButton");
    Tap("OnClickFogReward");
    ASSERT_TRUE(Shows("OnClickConfirm"));
    Picture("fog_reward");
    world.Ignore<C2A_request_get_reward_mapfog>();
    for (const std::uint32_t result : {1u, 0u}) {
        EXPECT_EQ(Dialog(), "");
        Tap("OnClickConfirm");
        // A second tap before the answer must not send another claim. Two rounds with two taps
        // each therefore give two claims and not four.
        Tap("OnClickConfirm");
        world.area.Send(A2C_response_get_reward_mapfog{result, 1, 1});
        Wait(0.5f);
        // The message of success must appear when the result is 0 and must be missing after the
        // refusal.
        EXPECT_EQ(Read() == "The reward is yours.", result == 0);
    }
    EXPECT_EQ(claims.size(), 2u);
    Tap("OnClickConfirm");
    EXPECT_TRUE(Shows("receivedFogRewardObject"));

    Tap("worldMapButton");
    // Closes the map right after the change to the world view has begun. When it opens again,
    // nothing may be left of that change: the field map is opaque and no region's button shows.
    Map().Close();
    Tap("frameButton");
    Wait(1);
    EXPECT_EQ(Map().FieldMap().GetMapTexture().FinalAlpha(), 1);
    EXPECT_FALSE(stage->Shows("region1"));
    Tap("worldMapButton");
    ASSERT_TRUE(ShowsMap(MapType::World));
    // There is no such region. The call must leave the world map as it is, so that a tap on
    // region1 still works afterwards.
    Map().OnClickRegionPoint(77);
    Wait(1);
    Tap("region1");
    EXPECT_TRUE(ShowsMap(MapType::Area));
}

TEST_F(MapsTest, TheWarpWindowRejectsLockedPointsAndARefusedWarpBringsThePlayerBack)
{
    const auto& moves = Watch<C2A_request_areamove>();
    EnterField();
    // A closed post brings up a message in place of the warp window.
    UIYondelWarpWindow::OpenYondelWarpWindow(MapsWorld::pond);
    ASSERT_TRUE(Shows("messageDialog"));
    EXPECT_EQ(stage->Text("messageDialog"), "You haven't opened this warp post yet.");
    Tap("messageDialog/OnCancel");

    // Counts the calls of the window's callback, which must come once when the warp is confirmed.
    int told = 0;
    UIYondelWarpWindow::OpenYondelWarpWindow(
        MapsWorld::coast, UIYondelWarpWindow::eTitleType::Auto, true, [&] { ++told; });
    // The window asks the server first, so the wait for the communication to end comes before the
    // look at its content.
    ASSERT_TRUE(Until([] { return !CommunicationWaiting::IsWaiting(); }, 5) && Shows("warpDiloag"));
    Tap("OnClickFavoriteButton");
    EXPECT_EQ(stage->Get<UISprite>("favoriteUISprite").SpriteName(), "fav_star");
    Wait(1);
    Picture("warp_window");
    // The world must not carry out the move, as the test itself sends the refusal once the request
    // has arrived.
    world.Ignore<C2A_request_areamove>();
    Tap("OnConfirm");
    ASSERT_TRUE(Until([&] { return !moves.empty(); }, 15));
    EXPECT_EQ(moves[0].code, MapsWorld::coast);
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(WarpPointModel::Get().IsWarping());
    world.area.Send(A2C_response_areamove{});
    // These two waits are tuned to each other. After 6 seconds the warp is over but the player is
    // still hidden, and 1.5 seconds later the player is back. A longer first wait would miss the
    // hidden state.
    Wait(6);
    EXPECT_FALSE(WarpPointModel::Get().IsWarping());
    EXPECT_FALSE(Self().IsVisible);
    Wait(1.5f);
    EXPECT_TRUE(Self().IsVisible && stage->Shows("minimap/Npc"));
}

TEST_F(MapsTest, AnEventsMapHasAWarpPointToTheEvent)
{
    EnterField();
    Tap("frameButton");
    Tap("eventMapButton");
    ASSERT_TRUE(ShowsMap(MapType::EventMap));
    EXPECT_EQ(stage->Text("areaTitleLabel"), "Lantern Fair");
    Picture("event_map");
    Tap("worldMapButton");
    ASSERT_TRUE(ShowsMap(MapType::World));
    // The event's map can be reached from the world map as well as by the button on the field map,
    // and both ways must lead to the same view.
    Tap("fair");
    ASSERT_TRUE(ShowsMap(MapType::EventMap));
    Tap("point4303");
    ASSERT_TRUE(Shows("rootObjTitle/title"));
    // The number of days depends on when the test runs, so only the start of the text is compared.
    EXPECT_TRUE(stage->Text("lastTimeLabel").starts_with("Days left: "));
    Picture("event_warp");
    Tap("OnConfirm");
    EXPECT_TRUE(Arrives("Fairground"));
}

TEST_F(MapsTest, EachArchLeadsToAPlaceOnTheRegionsMapAndBack)
{
    EnterField();
    // Opens the region's map and looks for the place's point with the player's icon on it. It
    // closes the map again in either case, so that the next call can start from the field.
    const auto isOnRegionsMap = [this](const std::string& point) {
        Tap("frameButton");
        Tap("areaMapButton");
        const bool isShown = ShowsMap(MapType::Area) && Shows(point + "/YondelIcon");
        Map().Close();
        return isShown;
    };
    // Each case names a place and the neighbour behind its arch, with the points that stand for
    // them on the region's map.
    const struct {
        std::uint32_t start;
        const char *name, *point, *neighbour, *neighboursPoint;
    } cases[] = {{MapsWorld::meadow, "Greenhollow Meadow", "point1", "Misty Meadow", "point2"},
        {MapsWorld::coast, "Amber Grove", "point4301", "Fairground", "point4303"}};
    for (const auto& one : cases) {
        // The move is requested directly, without the map's windows, since this test is about the
        // arches.
        Sender().Send(C2A_request_areamove{.code = one.start});
        ASSERT_TRUE(Arrives(one.name));
        EXPECT_TRUE(isOnRegionsMap(one.point)) << one.name;
        Sender().Send(C2A_block_recttouch{.rectid = AreaWorld::exit});
        ASSERT_TRUE(Arrives(one.neighbour));
        EXPECT_TRUE(isOnRegionsMap(one.neighboursPoint)) << one.neighbour;
        // The same exit number is used in the neighbouring block, where it has to lead back to the
        // start.
        Sender().Send(C2A_block_recttouch{.rectid = AreaWorld::exit});
        ASSERT_TRUE(Arrives(one.name));
    }
}

TEST_F(MapsTest, ThePresentForAVisitToARealPlaceIsGivenOnce)
{
    EnterField();
    WindowManager::CreateAndOpen(WindowIndex::GpsListMenu);
    ASSERT_TRUE(Shows("objRootBanner/title"));
    Picture("gps_list");
    Tap("OnClickMe");
    ASSERT_TRUE(Shows("OnClickHint"));
    Picture("gps_detail");
    Tap("OnClickURL");
    // Compares the whole list, so the address must have been handed to the device once and nothing
    // else with it.
    EXPECT_EQ(platform.device.opened, std::vector<std::string>{"https://example.com/walk"});
    Tap("OnClickHint");
    ASSERT_TRUE(Shows("objGot"));
    Picture("gps_hints");
    Tap("rootHintCell/OnClickMe");
    ASSERT_TRUE(Shows("labelTileInfo"));
    EXPECT_EQ(stage->Text("labelTileInfo"), "The old oak");
    Picture("gps_hint");
    // One step leaves the hint and the other the list of hints, which leads back to the page with
    // the button for the visit.
    for (int i = 0; i < 2; ++i) stage->Back();

    bool isFirstVisit = true;
    for (const char* detail : {"Thank you for coming.", "You have this present already."}) {
        Tap("OnClickGPS");
        // The client has to start the location service by itself. The test then plays the device,
        // reporting that the service runs and where the player is.
        ASSERT_TRUE(Until([this] { return platform.location.status == Location::Status::Initializing; }, 5));
        platform.location.status = Location::Status::Running;
        platform.location.position = {10.5f, 20.5f};
        ASSERT_TRUE(Shows("spriteFlag"));
        const auto sparkles = [this] {
            return stage->Find("spriteFlagRoot").FirstBelow<EffectController>() != nullptr;
        };
        // The first round expects sparkles and changes the flag for the second, which expects
        // none. In that round the wait uses up its full second before it gives false.
        EXPECT_EQ(Until(sparkles, 1), std::exchange(isFirstVisit, false));
        Picture("gps_window");
        Tap("OnConfirm");
        ASSERT_TRUE(Shows("descriptionDetailLabel"));
        EXPECT_EQ(stage->Text("descriptionDetailLabel"), detail);
        stage->Back();
        // Closing the window must stop the location service, and the second round relies on
        // finding it stopped.
        EXPECT_TRUE(Until([this] { return platform.location.status == Location::Status::Stopped; }, 5));
    }
}

} // namespace
} // namespace yondel
