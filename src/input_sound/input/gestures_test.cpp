/*
 * Plays touch gestures through a simulated stage and checks what the interface components report.
 * The tests put components on widgets, send fingers or wheel steps, let frames or seconds pass and
 * then compare counters that event handlers have filled. The times matter as much as the
 * positions: they decide whether two inputs form one gesture, whether a button repeats and how far
 * a turn has come.
 */
#include "colosseum/drag_and_drop.h"
#include "engine/input/raw_input.h"
#include "input_sound/input/input_stage.h"
#include "input_sound/input/pinch_scaler.h"
#include "input_sound/input/press_gestures.h"

namespace yondel {
namespace {

struct PinchTest : InputTest {
    // The members depend on this order: the base class builds the stage first, then area is made
    // on its panel, then scaler is added to area.
    SceneObject& area = Widget("area");
    UIPinchScaler& scaler = area.Add<UIPinchScaler>();
    int started = 0, ended = 0;
    float scale = 0, angle = 0;
    Vec2 center{0};

    PinchTest()
    {
        scaler.Target = &stage.scene.Create("picture").transform;
        scaler.OnPinchStart.Add(area, [this] { ++started; });
        scaler.OnPinchEnd.Add(area, [this] { ++ended; });
        scaler.OnPinched.Add(area, [this](float newScale, float newAngle, Vec2 newCenter) {
            scale = newScale, angle = newAngle, center = newCenter;
        });
    }
};

TEST_F(PinchTest, TwoFingersScaleTheTargetAndReportTheirAngle)
{
    stage.Down({400, 500}, 1); // the fingers needn't touch the object, nor be the first ones on the screen
    stage.Frames();
    stage.Down({600, 500}, 2);
    stage.Frames();
    EXPECT_EQ(started, 1);
    EXPECT_EQ(scale, 1);
    stage.Move({500, 700}, 2);
    stage.Move({500, 300}, 1);
    stage.Frames();
    // The distance grew from 200 to 400, so the scale is 2. The line from finger 1 to finger 2
    // pointed right and now points up, hence 90 degrees.
    EXPECT_NEAR(scale, 2, 1e-4f);
    EXPECT_NEAR(angle, 90, 0.01f);
    EXPECT_EQ(center, Vec2(500, 500));
    EXPECT_NEAR(scaler.Target->LocalScale().x, 2, 1e-4f);

    // This finger has a lower number than the two that pinch and must still not replace either of
    // them.
    stage.Down({0, 0}, 0);
    stage.Frames();
    EXPECT_NEAR(scale, 2, 1e-4f) << "a third finger changes nothing";
    stage.Up({500, 700}, 2);
    stage.Frames();
    EXPECT_EQ(ended, 1);
    stage.Up({0, 0}, 0);
    stage.Up({500, 300}, 1);
    stage.Frames(2);
    EXPECT_EQ(ended, started);
}

TEST_F(PinchTest, TwoFingersThatStartAtTheSamePointDontScale)
{
    stage.Down({400, 500}, 0);
    stage.Down({400, 500}, 1);
    stage.Frames();
    // The starting distance is 0, so there is no ratio to a later one, and the scale has to stay
    // 1.
    stage.Move({600, 500}, 1);
    stage.Frames();
    EXPECT_EQ(scale, 1);
}

TEST_F(PinchTest, QuickWheelStepsFormOneGesture)
{
    auto& raw = stage.scene.Service<RawInput>();
    const auto roll = [&](float steps, Vec2 place) {
        raw.Post(WheelEvent{{0, steps}, place});
        stage.Frames();
    };
    roll(1, {720, 540});
    stage.Seconds(0.1f);
    roll(2, {720, 540});
    // Steps add up within a gesture, at 0.1 each: 1 + (1 + 2) * 0.1 = 1.3. Multiplying 1.1 by 1.2
    // would give 1.32.
    EXPECT_NEAR(scale, 1.3f, 1e-5f);
    EXPECT_EQ(started, 1);
    stage.Seconds(0.3f);
    EXPECT_EQ(ended, 1);
    roll(-1, {720, 540});
    // After the pause the reported scale starts from 1 again, 1 - 0.1 = 0.9, while the target goes
    // on from the 1.3 it had reached.
    EXPECT_NEAR(scale, 0.9f, 1e-5f);
    EXPECT_NEAR(scaler.Target->LocalScale().x, 1.3f * 0.9f, 1e-4f);
    EXPECT_EQ(started, 2);
}

TEST_F(InputTest, HeldButtonsRepeatTheirActionAndReportOneLongTap)
{
    SceneObject& button = Widget("button");
    auto& hold = button.Add<HoldPressButton>();
    auto& longTap = button.Add<UILongTapComponent>();
    int actions = 0, longTaps = 0;
    hold.SetActionHoldPress(button, [&] { ++actions; });
    longTap.LongTapped.Add(button, [&] { ++longTaps; });
    stage.scene.time.scale = 0.5f; // slows down the long tap, but not the repeated action, which uses real time

    stage.Press(button);
    stage.Seconds(2.5f);
    EXPECT_EQ(actions, 3);
    EXPECT_EQ(longTaps, 1);
    stage.Release();
    stage.Seconds(1);
    EXPECT_EQ(actions, 3);

    // With this flag the press itself acts, so the count rises before any waiting.
    hold.callActionFirstPress = true;
    stage.Press(button);
    EXPECT_EQ(actions, 4);
    button.transform.SetLocalPosition({30, 0, 0}); // as if its list were scrolled
    // The button now covers x from 700 to 800, so the finger is still on it at 780. The repeats
    // stop all the same, while the long tap is reported.
    Slide({720, 540}, {780, 540}, 2);
    stage.Seconds(2);
    EXPECT_EQ(actions, 4);
    EXPECT_EQ(longTaps, 2);
}

TEST_F(InputTest, ASwipeTurnsTheModelAndRotateResetTurnsItBack)
{
    // Each row holds the present angle, the wanted one and the signed turn between them, which
    // takes the shorter way: from 190 to 0 it is 170 forward, through 360, not 190 back.
    const float ways[][3] = {{190, 0, 170}, {170, 0, -170}, {0, 0, 0}, {10, 180, 170}};
    for (const auto& [now, offset, way] : ways) EXPECT_EQ(SweepGesture::GetResetVector(now, offset), way) << now;

    SceneObject& model = stage.scene.Create("model");
    auto& sweep = Widget("area").Add<SweepGesture>();
    sweep.rotateObject = &model;
    stage.Frames();
    EXPECT_NEAR(model.transform.LocalAngles().y, 180, 0.01f);
    stage.Down({720, 540});
    stage.Frames();
    // 30 pixels to the right turn the model by -30 degrees, from 180 to 150.
    Slide({720, 540}, {750, 560}, 3);
    EXPECT_NEAR(model.transform.LocalAngles().y, 150, 0.01f);
    EXPECT_NEAR(model.transform.LocalAngles().x, 0, 0.01f) << "this axis is locked";
    sweep.RotateReset();
    stage.Up({750, 560});
    // Half a second covers about half of the 30 degrees back to 180.
    stage.Seconds(0.5f);
    EXPECT_NEAR(model.transform.LocalAngles().y, 165, 2);
    stage.Seconds(0.7f);
    EXPECT_NEAR(model.transform.LocalAngles().y, 180, 0.01f);
}

TEST_F(InputTest, AButtonCanIgnoreFurtherClicksForAWhileOrDisableItself)
{
    SceneObject& object = Widget("button");
    auto& button = object.Add<UIButton>();
    auto& guard = object.Add<InterruptConsecutiveInputHelper>();
    guard.timeout = 2;
    int clicks = 0;
    button.onClick.Add(object, [&] { ++clicks; });
    stage.Frames();
    stage.Tap(object);
    stage.Tap(object);
    EXPECT_EQ(clicks, 1);
    stage.Seconds(2.1f);
    stage.Tap(object);
    EXPECT_EQ(clicks, 2);
    // The last tap began a new wait of 2 seconds. Both following taps count, so disabling the
    // guard also ends a wait in progress.
    guard.SetEnabled(false);
    stage.Tap(object);
    stage.Tap(object);
    EXPECT_EQ(clicks, 4);

    guard.timeout = 0;
    guard.isButtonDisableOnClick = true;
    guard.SetEnabled(true);
    stage.Tap(object);
    EXPECT_FALSE(button.Enabled());
    stage.Seconds(5);
    stage.Tap(object);
    EXPECT_EQ(clicks, 5);
    guard.SetEnabled(false);
    EXPECT_TRUE(button.Enabled());
}

TEST_F(InputTest, DraggedWidgetsFollowTheFinger)
{
    // The offsets of panel and card cancel out, so the card is touched at 720, 540 although its
    // local position isn't 0, 0.
    panel.transform.SetLocalPosition({100, 0, 0});
    SceneObject& card = Widget("card", {-100, 0});
    auto& drag = card.Add<UIDragAndDrop>();
    std::string seen;
    const auto log = [&](Event<UIDragAttachObject&>& event, const char* name) {
        // name is captured by value because the handler outlives this call. Equal reports in a row
        // are written once, so the number of drag steps doesn't matter.
        event.Add(card, [&seen, name](UIDragAttachObject&) {
            if (!seen.ends_with(name)) seen += name;
        });
    };
    log(drag.OnPressDownExecute, "down ");
    log(drag.OnPressUpExecute, "up ");
    log(drag.OnDragStartExecute, "start ");
    log(drag.OnDragExecute, "drag ");
    log(drag.OnDragEndExecute, "end ");
    stage.Down({720, 540});
    stage.Frames();
    Slide({720, 540}, {820, 640}, 4);
    EXPECT_TRUE(drag.IsDragging());
    EXPECT_EQ(Vec2(card.transform.Position()), Vec2(100, 100));
    EXPECT_EQ(drag.DragPosition(), Vec2(0, 100)) << "relative to the parent";
    stage.Up({820, 640});
    stage.Frames(2);
    EXPECT_FALSE(drag.IsDragging());
    EXPECT_FALSE(drag.IsTouching());
    EXPECT_EQ(seen, "down start drag end up ");
}

} // namespace
} // namespace yondel
