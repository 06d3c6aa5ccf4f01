/*
 * Drives buttons, sticks, tap areas and exclusive touch panels with simulated fingers, and checks
 * the events and values they report. A test places its controls in the stage's scene, moves a
 * finger and then runs frames, because the controls take in a touch during a frame. Buttons and
 * plain sticks are measured directly in screen pixels, while widgets lie around the screen's
 * centre at (720, 540).
 */
#include "engine/camera.h"
#include "input_sound/input/input_stage.h"
#include "input_sound/input/virtual_button.h"
#include "input_sound/input/virtual_stick.h"

namespace yondel {
namespace {

/// A control whose units are the screen's pixels.
template <class Control> struct InPixels : Control {
    // Leaves out the conversion of touch positions, so that the numbers in a test can be compared
    // directly with HitRect and the radii.
    Vec2 GetScreenTouchPos(Vec2 position) const override { return position; }
};

struct LoggedButton : InPixels<VirtualButton> {
    std::string seen;
    // The base class still handles the press and the release, so logging doesn't disturb the state
    // of the button.
    void OnButtonDown() override { VirtualButton::OnButtonDown(), seen += "down "; }
    void OnButtonUp() override { VirtualButton::OnButtonUp(), seen += "up "; }
    void OnButtonPress() override { seen += "held "; }
};

TEST_F(InputTest, VirtualButtonsOfEachTypeReportTheirEvents)
{
    // Default reports each press in full. Toggle stays down after the first press, and the second
    // yields only "up". Radio can't be released by a second press, which adds just "held held", so
    // it ends up checked.
    const struct {
        VirtualButton::ButtonType type;
        const char* seen; // the events of two presses, each one frame long plus the frame in which the finger is lifted
        bool checked;
    } cases[] = {
        {VirtualButton::ButtonType::Default, "down held held up down held held up ", false},
        {VirtualButton::ButtonType::Toggle, "down held held up ", false},
        {VirtualButton::ButtonType::Radio, "down held held held held ", true},
    };
    for (const auto& c : cases) {
        auto& button = stage.scene.Create("button").Add<LoggedButton>();
        button.HitRect = Vec4(100, 100, 50, 50);
        button.buttonType = c.type;
        for (int press = 0; press < 2; ++press) {
            stage.Down({120, 120});
            stage.Frames();
            stage.Up({120, 120});
            stage.Frames(2);
        }
        EXPECT_EQ(button.seen, c.seen);
        EXPECT_EQ(button.Checked(), c.checked);
        // The next button takes the same rectangle, so this one must be gone before the next
        // touch.
        stage.scene.DestroyNow(&button.object);
    }
}

TEST_F(InputTest, VirtualButtonsAreReleasedWhenTheFingerSlidesOff)
{
    auto& button = stage.scene.Create("button").Add<LoggedButton>();
    button.HitRect = Vec4(100, 100, 50, 50);
    // The rectangle starts at 100 and is 50 wide and high. Its near edges belong to it, but 100 +
    // 50 = 150 is already outside.
    EXPECT_TRUE(button.IsHit({100, 100}));
    EXPECT_FALSE(button.IsHit({150, 100}));
    EXPECT_FALSE(button.IsHit({100, 150}));

    stage.Down({120, 120});
    stage.Frames();
    EXPECT_TRUE(button.IsButtonDown());
    // At 160 the finger is beyond the edge at 150 but still on the screen, so the button counts as
    // released while IsButtonAndFingerUp stays false.
    stage.Move({160, 120});
    stage.Frames();
    EXPECT_TRUE(button.IsButtonUp());
    EXPECT_FALSE(button.IsButtonAndFingerUp()) << "the finger slid off the button";
    stage.Up({160, 120});
    stage.Frames(2);
    stage.Down({120, 120});
    stage.Frames();
    stage.Up({120, 120});
    stage.Frames(2);
    EXPECT_TRUE(button.IsButtonAndFingerUp());

    // The same point was hit above, so only the change of layer can make it miss.
    TouchPanel::SetCurrentLayer(1);
    EXPECT_FALSE(button.IsHit({100, 100}));
    TouchPanel::LockLayer();
    // Has no effect while the layer is locked, so the current layer remains 1.
    TouchPanel::SetCurrentLayer(0);
    EXPECT_EQ(TouchPanel::CurrentLayer(), 1);
    TouchPanel::UnlockLayer();
    // The layer is shared through static functions, so it is put back for the tests that follow.
    TouchPanel::SetCurrentLayer(0);
}

TEST_F(InputTest, VirtualStickFollowsItsFinger)
{
    auto& stick = stage.scene.Create("stick").Add<InPixels<VirtualStick>>();
    stick.transform.SetPosition({500, 500, 0});
    stick.HitRadius = 200;
    stick.DragRadius = 100;
    stick.DeadRadius = 20;
    stage.Frames();

    stage.Down({550, 500}, 3);
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(0)) << "the direction is measured from where the touch began";
    // 50 pixels from the start of the touch, divided by the drag radius of 100, give 0.5.
    stage.Move({550, 550}, 3);
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(0, 0.5f));
    stage.Move({550, 660}, 3);
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(0, 1)) << "the length is at most 1";
    // The dead radius is measured from the stick's centre, not from the start of the touch: the
    // finger is 10 pixels from (500, 500), within 20, though 40 from where it began.
    stage.Move({510, 500}, 3);
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(0)) << "within the dead radius";
    // 201 pixels from the centre, just beyond the hit radius of 200, end the press.
    stage.Move({500, 701}, 3);
    stage.Frames();
    EXPECT_FALSE(stick.IsButtonPress()) << "outside the hit radius";

    // An absolute stick measures from its centre, so a touch gives a direction before it moves:
    // (450 - 500) / 100 = -0.5.
    stick.Absolute = true;
    stage.Down({450, 500}, 4);
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(-0.5f, 0));
}

struct ReactingStick : InPixels<AnimationStick> {
    ReactingStick()
    {
        // Must match the name under which the test adds its clip to the AnimationPlayer.
        AnimButtonDown.emplace_back().animationClipName = "pulled";
        // One entry for each value of createChild. The templates are created without a parent, so
        // they don't count among the knob's children.
        for (const bool child : {false, true}) {
            auto& tag = CreateObjsButtonUp.emplace_back();
            tag.createObject = Template<SceneObject>(object.GetScene().Create("spark"));
            tag.createChild = child;
        }
    }
};

TEST_F(InputTest, AVirtualStickPlaysAnAnimationWhenPressedAndCreatesAnObjectWhenReleased)
{
    SceneObject& knob = stage.scene.Create("stick");
    knob.Add<AnimationPlayer>().Add(AnimationClip::Parse(R"({ "length": 1 })", "pulled"), "pulled");
    auto& stick = knob.Add<ReactingStick>();
    stick.HitRadius = 200;
    stick.DragRadius = 100;
    stage.Down({10, 10});
    stage.Frames();
    EXPECT_TRUE(stick.IsPlayingAnimation());
    stage.Move({60, 10});
    stage.Frames();
    // The knob moves as far as the finger, 60 - 10 = 50 pixels, which is within the drag radius.
    EXPECT_EQ(knob.transform.LocalPosition(), Vec3(50, 0, 0));
    EXPECT_EQ(knob.transform.Count(), 0);
    stage.Up({60, 10});
    stage.Frames(2);
    EXPECT_EQ(knob.transform.Count(), 1) << "only the object with createChild is made";
}

TEST_F(InputTest, TheKnobOfAVirtualStickFollowsTheFingerAndReturnsToTheCentre)
{
    SceneObject& area = Widget("stick");
    auto& stick = area.Add<UIVirtualStick>();
    stick.boxCollider = area.Get<BoxCollider>();
    stick.stickTarget = &stage.scene.Create("knob", &area.transform).transform;
    stick.DragRadius = 60;
    stick.SetHitRadius(2000);
    // The box spans the hit radius on both sides of the centre, so its sides are twice 2000.
    EXPECT_EQ(Vec3(area.Get<BoxCollider>()->size), Vec3(4000, 4000, 0));
    stick.SetHitRadius(1000);

    stage.Down({700, 540});
    stage.Frames();
    // 30 of the 60 pixels of the drag radius give 0.5, and the knob itself moves by the full 30.
    stage.Move({700, 570});
    stage.Frames();
    EXPECT_EQ(stick.GetPos(), Vec2(0, 0.5f));
    EXPECT_EQ(stick.stickTarget->LocalPosition(), Vec3(0, 30, 0));
    stage.Up({700, 570});
    stage.Frames(2);
    EXPECT_EQ(stick.GetPos(), Vec2(0));
    EXPECT_EQ(stick.stickTarget->LocalPosition(), Vec3(0));
}

TEST_F(InputTest, AScreenInputWidgetReceivesTheTapsOnAButtonBelowIt)
{
    Widget("button");
    auto& area = UIScreenInputWidget::AddWidget(panel);
    area.SetSize(300, 300);
    int clicks = 0;
    area.OnWidgetClick.Add(area, [&](UIScreenInputWidget&) { ++clicks; });
    stage.Frames();
    stage.Tap(area.object);
    // The area reaches 150 pixels from its centre, so 140 still hits it, but the button ends at
    // 50. The tap before this one landed on both.
    stage.Down({720 + 140, 540});
    stage.Up({720 + 140, 540});
    stage.Frames(2);
    EXPECT_EQ(clicks, 2) << "the area lies above the button and is larger";
}

TEST_F(InputTest, ExclusiveTouchPanelsRestrictInputWhileTheyExist)
{
    SceneObject &allowed = Widget("allowed", {-200, 0}), &other = Widget("other", {200, 0}),
                &off = Widget("off", {400, 0});
    // Disabled before the panel exists, to show at the end that the panel restores the former
    // state and doesn't simply enable everything.
    off.Get<BoxCollider>()->SetEnabled(false);
    auto& exclusive = stage.scene.Create("exclusive").Add<UIExclusiveTouchPanel>();
    exclusive.SetRestrictUI(true);
    stage.Frames();
    EXPECT_TRUE(other.Get<BoxCollider>()->Enabled()) << "without allowed widgets, all can be touched";
    exclusive.AddEnableWidget(*allowed.Get<UIWidget>());
    stage.Frames();
    EXPECT_TRUE(allowed.Get<BoxCollider>()->Enabled());
    EXPECT_FALSE(other.Get<BoxCollider>()->Enabled());
    // Disabling the panel doesn't lift its restriction. Only its destruction below does.
    exclusive.SetEnabled(false);
    EXPECT_FALSE(other.Get<BoxCollider>()->Enabled());
    exclusive.SetEnabled(true);

    exclusive.RestrictInputControl = true;
    auto& control = InputControl::makeInstance();
    // With no area listed yet, input is accepted everywhere. The first listed area limits it to
    // that area.
    EXPECT_TRUE(control.Validate(InputControl::EventType::Pressed, {0, 0}));
    exclusive.enableTouchesAreasForScreenInput.emplace_back(allowed.Get<UIWidget>());
    // The widget's centre is at 720 - 200 = 520 and it reaches 50 to each side, so 470 is the last
    // pixel that counts.
    EXPECT_TRUE(control.Validate(InputControl::EventType::Pressed, {470, 540})) << "on the area's edge";
    EXPECT_FALSE(control.Validate(InputControl::EventType::Pressed, {469, 540}));

    stage.scene.DestroyNow(&exclusive.object);
    EXPECT_TRUE(other.Get<BoxCollider>()->Enabled());
    EXPECT_FALSE(off.Get<BoxCollider>()->Enabled());
    // The point that was refused above is accepted again, since the panel's areas went with it.
    EXPECT_TRUE(control.Validate(InputControl::EventType::Pressed, {469, 540}));
}

} // namespace
} // namespace yondel
