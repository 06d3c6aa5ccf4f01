/*
 * Drives the stamp and marker wheels with simulated fingers and checks which calls reach the
 * battle menu. LoggedMenu turns each call into a word of a log, and Map replaces the projection
 * from screen to ground with simple arithmetic. A test presses, moves and releases on the stage,
 * lets frames pass so that the inputs can react, and compares the log with the expected text.
 */
#include "input_sound/input/input_stage.h"
#include "yondel/stamp_inputs.h"

#include "engine/platform/scripted.h"

namespace yondel {
namespace {

struct LoggedMenu : YondelBattleFieldMenu {
    std::string seen;
    void OpenStampMenu(bool isMarker) override { seen += isMarker ? "markers " : "stamps "; }
    void SendStamp(int number) override { seen += "send " + std::to_string(number) + " "; }
    void ForceSendMarker(int number, Vec3 place) override
    {
        seen += "marker " + std::to_string(number) + " at " + std::to_string(static_cast<int>(place.x)) + " ";
    }
    void OnClickCloseStampMenuButton() override { seen += "close "; }
    // Empties the log as well, so each expectation sees just the calls made since the one before.
    std::string Take() { return std::exchange(seen, {}); }
    // The stub has no widgets.
    void OnCreate() override {}
    void OnAppear() override {}
    void OnDisappear() override {}
    void OnUpdate() override {}
};
struct Map : UIYondelBattleFieldMap {
    // World and screen coordinates are the same up to x 1000, so a logged marker shows the pixel
    // it was placed from. Further right there is no ground.
    Vec3 ScreenToWorld(Vec2 place) const override { return place.x > 1000 ? Vec3(0) : Vec3(place, 0); }
};

struct StampTest : InputTest {
    ScriptedPlatform platform;
    // Wheel() sets no menu on its wheels, so they fall back to this one in the scene.
    LoggedMenu& menu = stage.scene.Create("menu").Add<LoggedMenu>();
    SelectStampInput& Wheel(std::size_t choices, SceneObject& object)
    {
        // The object stays inactive until the settings are in place, so the wheel never runs
        // without them.
        object.SetActive(false);
        auto& wheel = object.Add<SelectStampInput>();
        wheel.stampSettings = &object.Add<UIYondelBattleStampSettings>();
        wheel.stampSettings->stamps.resize(choices);
        object.SetActive(true);
        return wheel;
    }
};

TEST_F(StampTest, DirectionOfTheFingerSelectsTheStampOnTheWheel)
{
    for (const bool desktop : {false, true}) {
        platform.device.system = desktop ? SystemKind::Linux : SystemKind::Android;
        SceneObject& object = Widget("wheel");
        auto& wheel = Wheel(4, object);
        // Each of four choices covers 90 degrees around up, right, down or left. The borders are
        // the diagonals: (30, 31) still belongs to the top, (31, 30) already to the right.
        const struct {
            Vec2 way;
            int choice;
        } cases[] = {{{0, 40}, 0}, {{30, 31}, 0}, {{31, 30}, 1}, {{0, -40}, 2}, {{-40, 0}, 3}, {{-30, 31}, 0}};
        for (const auto& c : cases) {
            stage.Down(Vec2(720, 540) + c.way);
            stage.Frames();
            EXPECT_EQ(wheel.GetSelectNum(), c.choice);
            stage.Up(Vec2(720, 540) + c.way);
            stage.Frames();
            EXPECT_EQ(menu.Take(), "send " + std::to_string(c.choice) + " ") << "once for each click";
        }
        wheel.stampSettings->stamps.resize(1);
        EXPECT_EQ(wheel.GetSelectNum(), 0);
        // With nothing to select, a click closes the wheel and sends nothing.
        wheel.stampSettings->stamps.resize(0);
        stage.Down({720, 560});
        stage.Frames();
        stage.Up({720, 560});
        stage.Frames();
        EXPECT_EQ(menu.Take(), "close ");
        // The second round builds its own wheel in the same place, so this one must not remain to
        // answer the clicks.
        stage.scene.DestroyNow(&object);
    }
}

TEST_F(StampTest, TheFingerOnTheWheelSelectsWhileAnotherOneSteers)
{
    platform.device.system = SystemKind::Android;
    Wheel(4, Widget("wheel"));
    // Finger 0 stays down far to the lower left of the wheel, where its direction would select 3.
    // Finger 1 presses 40 above the middle, so 0 shows that the right finger was followed.
    stage.Down({100, 100}, 0);
    stage.Down({720, 580}, 1);
    stage.Frames();
    stage.Move({100, 120}, 0);
    stage.Frames();
    stage.Up({720, 580}, 1);
    stage.Frames();
    EXPECT_EQ(menu.Take(), "send 0 ");
}

TEST_F(StampTest, LongPressOpensTheMarkerWheel)
{
    SceneObject& object = Widget("button");
    object.SetActive(false);
    auto& button = object.Add<OpenStampMenuButtonInput>();
    button.menu = &menu;
    button.selectMarker = &Wheel(4, stage.scene.Create("markers"));
    object.SetActive(true);
    stage.Press(object);
    // Shorter than the default openMarkerTime of 0.5 seconds, so the release opens the stamps. The
    // second press lasts 0.6 and opens the markers while the finger is still down.
    stage.Seconds(0.4f);
    stage.Release();
    EXPECT_EQ(menu.Take(), "stamps ");
    stage.Press(object);
    stage.Seconds(0.6f);
    EXPECT_EQ(menu.Take(), "markers ");
    stage.Move({760, 540});
    stage.Frames();
    stage.Release();
    EXPECT_EQ(menu.Take(), "send 1 ");
}

TEST_F(StampTest, MarkerCanBePlacedOnTheMap)
{
    SceneObject& object = Widget("map");
    object.SetActive(false);
    auto& input = object.Add<MapMarkerInput>();
    SceneObject& map = stage.scene.Create("ground", &panel.transform);
    map.transform.SetLocalPosition({-5, 0, 0});
    input.map = &map.Add<Map>();
    input.selectStamp = &Wheel(4, stage.scene.Create("wheel", &object.transform));
    object.SetActive(true);
    stage.Down({700, 520});
    stage.Frames();
    // The press is (-20, -20) from the middle at (720, 540). Relative to the ground object at (-5,
    // 0) that makes (-15, -20).
    EXPECT_EQ(input.selectStamp->transform.LocalPosition(), Vec3(-15, -20, 0));
    EXPECT_TRUE(stage.Shows("wheel"));
    stage.Move({735, 520});
    stage.Frames();
    stage.Up({735, 520});
    stage.Frames();
    // The direction comes from the release at 735, but the place is that of the press at 700.
    EXPECT_EQ(menu.Take(), "marker 1 at 700 ");
    EXPECT_FALSE(stage.Shows("wheel"));
    object.transform.SetPosition({400, 0, 0});
    stage.Tap(object);
    EXPECT_EQ(menu.Take(), "") << "there is no ground";
}

} // namespace
} // namespace yondel
