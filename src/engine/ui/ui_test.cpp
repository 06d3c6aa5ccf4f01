/*
 * Tests the interface through a UIStage: taps and their protection against quick repeats, toggle
 * groups, panels, button colours, generated templates and tweens. The tests build objects from
 * template text or by code, send touches or call methods, run frames where needed and check the
 * result. Handlers of a Window append to one string and Heard empties it, so a check sees just the
 * calls since the one before. The pauses between taps matter, as many checks depend on whether a
 * tap counts as quick.
 */
#include "engine/physics/physics.h"
#include "engine/ui/clip_run.h"
#include "engine/ui/plain_template.h"
#include "engine/ui/touch.h"
#include "engine/ui/tween.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_progress_bar.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_stage.h"
#include "engine/ui/ui_texture.h"
#include "engine/ui/ui_toggle.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Records the handlers that run as words in one string, in the order of the calls. Templates reach
// it by the names given to the Handler fields.
class Window : public Component {
public:
    void OnClickClose() { heard += "close "; }
    void OnClickButton(Ref<SceneObject> button) { heard += button->name + " "; }
    // Adds + or - for the new state of the toggle that is reporting, so "a- b+ " means that a went
    // off before b went on.
    void OnTab() { heard += UIToggle::current->object.name + (UIToggle::current->Value() ? "+ " : "- "); }
    std::string Heard() { return std::exchange(heard, ""); }
    std::string heard;
    Handler<&Window::OnClickClose> close{"OnClickClose"};
    Handler<&Window::OnClickButton> button{"OnClickButton"};
    Handler<&Window::OnTab> tab{"OnTab"};
};

class UITest : public testing::Test {
protected:
    // Needed before a template can name Window; the stage, a member, has been built by then.
    UITest() { RegisterComponent<Window>(); }
    UIStage stage;
};

constexpr const char* touchButton =
    R"({"type":"UIWidget","width":100,"height":50,"fitsCollider":true},{"type":"BoxCollider"})";

std::string WithButton(std::string text)
{
    // 6 is the length of "$touch". The inserted text doesn't contain the mark, so the loop ends.
    for (std::size_t at; (at = text.find("$touch")) != std::string::npos;) text.replace(at, 6, touchButton);
    return text;
}

TEST_F(UITest, ATapReachesTheTopmostVisibleButton)
{
    // With widths of 100, "below" spans x from -50 to 50 and "above" from 10 to 110, so they share
    // 10 to 50.
    SceneObject& root = stage.Make(WithButton(R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [
        { "id": "below", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] },
        { "id": "above", "position": [60, 0, 0], "components": [ $touch,
            {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickClose"}, {"target":"#root","call":"OnClickButton","with":"#below"}]} ] } ] })"));
    Window& window = *root.Get<Window>();
    stage.Tap("above");
    EXPECT_EQ(window.Heard(), "close below ");
    // 30 pixels left of the middle of "above", which lies in the shared strip if a pixel is about
    // a unit.
    const Vec2 both = stage.PointOn(stage.Find("above")) - Vec2(30, 0);
    const auto tap = [&] {
        stage.Down(both);
        stage.Up(both);
        stage.Seconds(0.4f);
        return window.Heard();
    };
    EXPECT_EQ(tap(), "close below ");
    stage.Get<UIWidget>("below").SetDepth(1);
    EXPECT_EQ(tap(), "below ");
    stage.Get<UIWidget>("below").SetAlpha(0);
    EXPECT_EQ(tap(), "close below ") << "an invisible widget can't be touched";
    stage.Get<UIButton>("above").SetEnabled(false);
    EXPECT_EQ(tap(), "");
    // An invisible panel hides its widgets from touches too, so PointOn finds no place to tap and
    // throws.
    root.Get<UIPanel>()->SetAlpha(0);
    EXPECT_THROW(stage.Tap("above"), Error);
}

TEST_F(UITest, AQuickSecondTapDoesntPressAButtonThatHasJustAppeared)
{
    // "above" covers "below" exactly, and "beside" is 52 units higher: with heights of 50 it just
    // misses them.
    SceneObject& root = stage.Make(WithButton(R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [
        { "id": "below", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] },
        { "id": "above", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] },
        { "id": "beside", "position": [0, 52, 0], "components": [ $touch,
            {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] } ] })"));
    SceneObject& above = stage.Find("above");
    const Vec2 place = stage.PointOn(above), near = stage.PointOn(stage.Find("beside"));
    const auto tap = [&](Vec2 at) {
        stage.Down(at);
        stage.Up(at);
        // Shorter than the pause that ends a series of taps, unlike the 0.4 seconds used
        // elsewhere.
        stage.Seconds(0.2f);
        return root.Get<Window>()->Heard();
    };
    EXPECT_EQ(tap(place), "above ");
    EXPECT_EQ(tap(place), "above ") << "the same button can be tapped again at once";
    EXPECT_EQ(tap(near), "beside ");
    EXPECT_EQ(tap(place), "above ");
    above.SetActive(false);
    EXPECT_EQ(tap(place), "") << "a double tap presses only what its first touch has hit";
    EXPECT_EQ(tap(place), "below ");
    const auto tapTwice = [&](float firstFrame) {
        above.SetActive(true);
        stage.Seconds(0.4f);
        // From touch to touch pass firstFrame + 0.05 seconds: 0.1 in the first call, a double tap,
        // and 0.35 in the second, two separate taps. The frame of 0.5 seconds comes after the
        // second touch and must not count towards the gap.
        for (const float frame : {firstFrame, 0.5f}) {
            stage.Down(place);
            stage.Frames(1, frame);
            stage.Up(place);
            stage.Frames(1, 0.05f);
            // Uncovers "below" after the first tap, so a second tap that counts is heard as "below
            // ".
            above.SetActive(false);
        }
        return root.Get<Window>()->Heard();
    };
    EXPECT_EQ(tapTwice(0.05f), "above ") << "the second touch of a double tap came during a long frame";
    EXPECT_EQ(tapTwice(0.3f), "above below ") << "frames are long, but the player has tapped slowly";
    TouchInput::Get().IgnoreQuickTaps(stage.Find("beside"));
    stage.Frames(1, 1);
    EXPECT_EQ(tap(near), "") << "the player can't have read a question that appeared in a long frame";
    EXPECT_EQ(tap(place), "below ") << "the rest of the screen takes taps";
    stage.Seconds(0.4f);
    EXPECT_EQ(tap(near), "beside ");
    stage.Seconds(0.4f);
    stage.Down(near);
    stage.Frames();
    TouchInput::Get().IgnoreQuickTaps(stage.Find("beside"));
    stage.Up(near);
    stage.Seconds(0.4f);
    EXPECT_EQ(root.Get<Window>()->Heard(), "") << "a finger that was already down doesn't tap what appears under it";
}

TEST_F(UITest, RepeatedTapsPressANewButtonAfterASecondUnlessItCanCostSomething)
{
    SceneObject& root = stage.Make(WithButton(R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [
        { "id": "below", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] },
        { "id": "above", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] } ] })"));
    SceneObject& above = stage.Find("above");
    const Vec2 place = stage.PointOn(above);
    const auto tap = [&](int times) {
        for (; times > 0; --times) {
            stage.Down(place);
            stage.Up(place);
            stage.Seconds(0.2f);
        }
        return root.Get<Window>()->Heard();
    };
    stage.Seconds(1);
    // Both methods must give way to steady tapping. Taps 1 to 4 fall at 0 to 0.6 seconds and are
    // ignored; of taps 5 to 7, at 0.8 to 1.2 seconds, at least one gets through.
    for (const auto ignore : {&TouchInput::IgnoreQuickTapsUnlessRequested, &TouchInput::IgnoreRepeatedTaps}) {
        (TouchInput::Get().*ignore)(above);
        EXPECT_EQ(tap(4), "");
        EXPECT_NE(tap(3), "");
    }
    TouchInput::Get().IgnoreQuickTaps(above);
    // 15 taps last 3 seconds, far longer than the two methods above hold out.
    EXPECT_EQ(tap(15), "") << "IgnoreQuickTaps ignores taps until the player pauses";
    stage.Seconds(0.4f);
    EXPECT_NE(tap(1), "");

    const auto tapOnSlowDevice = [&] {
        stage.Down(place);
        stage.Up(place);
        stage.Frames(2, 0.3f);
        return root.Get<Window>()->Heard();
    };
    while (stage.scene.time.smoothDelta < 0.29f) stage.Frames(1, 0.3f);
    TouchInput::Get().IgnoreQuickTaps(above);
    EXPECT_EQ(tapOnSlowDevice(), "");
    EXPECT_NE(tapOnSlowDevice(), "") << "0.6 seconds between two taps are a pause on any device";
}

TEST_F(UITest, ForgettingAllTouchesReleasesAPressedButtonWithoutAClick)
{
    SceneObject& root = stage.Make(WithButton(R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [
        { "id": "button", "components": [ $touch, {"type":"UIButton", "onClick": [{"target":"#root","call":"OnClickButton"}]} ] } ] })"));
    const Vec2 place = stage.PointOn(stage.Find("button"));
    stage.Down(place);
    stage.Frames();
    EXPECT_EQ(stage.Get<UIButton>("button").GetState(), UIButton::State::Pressed);
    TouchInput::Get().ForgetAll(); // as when another program takes over the touches
    EXPECT_EQ(stage.Get<UIButton>("button").GetState(), UIButton::State::Normal);
    // This lift belongs to a touch that has been forgotten, so it must not click.
    stage.Up(place);
    stage.Frames();
    EXPECT_EQ(root.Get<Window>()->Heard(), "");
}

TEST_F(UITest, TapsReachOnlyTheNewestOfOverlappingWindows)
{
    stage.Make(WithButton(
        R"({ "components": [{"type":"UIPanel"}], "children": [ { "id": "low", "components": [ $touch ] } ] })"));
    // Even a depth of 50 must not lift "low" above the widgets of a panel made later.
    stage.Get<UIWidget>("low").SetDepth(50);
    stage.Make(WithButton(
        R"({ "components": [{"type":"UIPanel"}], "children": [ { "id": "high", "components": [ $touch ] } ] })"));
    stage.Tap("high");
    EXPECT_THROW(stage.Tap("low"), Error);
}

TEST_F(UITest, TurningOnAToggleTurnsOffTheOthersOfItsGroup)
{
    // Buttons 100 wide at x = 0, 200 and 400 don't overlap. Only a starts switched on.
    std::string text = R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [)";
    for (const char* tab : {"a", "b", "c"})
        text += std::string(R"({ "id": ")") + tab + R"(", "position": [)" + std::to_string(200 * (tab[0] - 'a')) +
                R"(,0,0], "components": [ $touch,
            {"type":"UIToggle", "group": 7, "startsOn": )" +
                (tab[0] == 'a' ? "true" : "false") + R"(, "onChange": [{"target":"#root","call":"OnTab"}]} ] },)";
    // The last comma would break the JSON list; a blank in its place does no harm.
    text.back() = ' ';
    Window& window = *stage.Make(WithButton(text + "] }")).Get<Window>();
    stage.Frames();
    EXPECT_EQ(window.Heard(), "a+ ") << "a toggle that its template switches on reports that once";
    stage.Tap("b");
    EXPECT_EQ(window.Heard(), "a- b+ ");
    stage.Tap("b");
    EXPECT_EQ(window.Heard(), "");
    UIToggle &b = stage.Get<UIToggle>("b"), &c = stage.Get<UIToggle>("c");
    // While c reports that it went on, this handler switches a on, and so c off again. The nested
    // changes take effect but stay unreported.
    c.onChange.Add(window, [&] { stage.Get<UIToggle>("a").SetValue(true); });
    stage.Tap("c");
    EXPECT_EQ(window.Heard(), "b- c+ ") << "changes that a handler makes are not reported";
    EXPECT_TRUE(stage.Get<UIToggle>("a").Value());
    EXPECT_FALSE(c.Value());
    // The false keeps this change quiet, also for the toggle a that it switches off, so only the
    // next line is heard.
    b.SetValue(true, false);
    b.SetValue(false);
    EXPECT_EQ(window.Heard(), "b- ");
    EXPECT_EQ(UIToggle::ActiveOf(7), nullptr) << "code may switch off all toggles of a group";
    b.SetValue(true);
    // b leaves while it is on, and a is chosen in its absence; on its return b has to yield.
    b.object.SetActive(false);
    stage.Tap("a");
    b.object.SetActive(true);
    EXPECT_FALSE(b.Value()) << "another toggle was chosen meanwhile";
    EXPECT_TRUE(stage.Get<UIToggle>("a").Value());
}

TEST_F(UITest, AToggleTurnedOnBeforeItsFirstFrameReplacesTheTemplatesDefault)
{
    SceneObject& root = stage.Make(R"({ "components": [{"type":"UIPanel"},{"type":"Window"}], "children": [
        { "id": "a", "components": [ {"type":"UIToggle", "group": 8, "startsOn": true, "onChange": [{"target":"#root","call":"OnTab"}]} ] },
        { "id": "b", "components": [ {"type":"UIToggle", "group": 8, "onChange": [{"target":"#root","call":"OnTab"}]} ] },
        { "id": "c", "components": [ {"type":"UIToggle", "group": 8, "onChange": [{"target":"#root","call":"OnTab"}]} ] } ] })");
    // Copied before the first frame, so neither set has started. The copy gets group 9 to keep the
    // two sets from switching each other off.
    SceneObject& second = stage.scene.Clone(root);
    Window &window = *root.Get<Window>(), &quiet = *second.Get<Window>();
    for (UIToggle* toggle : second.Below<UIToggle>()) toggle->group = 9;
    // Two changes before the first frame: only the last one is reported, and neither b nor the
    // default a is heard.
    stage.Get<UIToggle>("b").SetValue(true);
    stage.Get<UIToggle>("c").SetValue(true);
    second.Below<UIToggle>()[1]->SetValue(true, false);
    stage.Frames();
    EXPECT_EQ(window.Heard(), "c+ ");
    EXPECT_EQ(UIToggle::ActiveOf(8), &stage.Get<UIToggle>("c"));
    EXPECT_EQ(quiet.Heard(), "");
    EXPECT_EQ(UIToggle::ActiveOf(9), second.Below<UIToggle>()[1]);
}

TEST_F(UITest, ANewProgressBarWithTheValueZeroIsEmptyBeforeItsFirstFrame)
{
    stage.Make(R"({ "components": [{"type":"UIPanel"}], "children": [ { "id": "bar", "components": [
        {"type":"UISprite", "kind":"Filled"}, {"type":"UIProgressBar", "foreground":"#bar"} ] } ] })");
    // A sprite's fill starts at 1, so reading 0 without a frame in between shows that the bar
    // passes its value on at once.
    stage.Get<UIProgressBar>("bar").SetValue(0);
    EXPECT_EQ(stage.Get<UISprite>("bar").FillAmount(), 0);
}

TEST_F(UITest, AReparentedWidgetIsDrawnByItsNearestAncestorPanel)
{
    SceneObject& root = stage.Make(WithButton(R"({ "children": [
        { "id": "left", "components": [{"type":"UIPanel"}] },
        { "id": "right", "components": [{"type":"UIPanel"}], "children": [
            { "id": "inner", "components": [{"type":"UIPanel"}], "children": [ { "id": "below", "components": [ $touch ] } ] },
            { "id": "later", "components": [ $touch ] } ] } ] })"));
    // The middle of the stage's default screen of 1440 by 1080, where all these widgets lie.
    const Vec2 middle(720, 540);
    UIScreen& screen = stage.scene.Service<UIScreen>();
    // Lists each widget as panel.widget, so a widget held by two panels would appear twice and one
    // without a panel not at all.
    const auto shown = [&] {
        std::string names;
        for (UIPanel* panel : root.Below<UIPanel>()) {
            for (UIWidget* widget : panel->Widgets()) names += panel->object.name + "." + widget->object.name + " ";
        }
        return names;
    };
    SceneObject& moved = stage.scene.Create("moved");
    moved.Add<BoxCollider>();
    moved.Add<UITexture>().SetFitsCollider(true);
    moved.transform.SetParent(&stage.Find("left").transform);
    EXPECT_EQ(shown(), "left.moved right.later inner.below ");
    stage.scene.Create("another").Add<UIWidget>();
    moved.transform.SetParent(&stage.Find("inner").transform);
    EXPECT_EQ(shown(), "right.later inner.below inner.moved ");
    EXPECT_EQ(screen.Hit(middle), &moved);
    moved.SetActive(false);
    // Moved while inactive: the new panel must be found when the object is switched on again.
    moved.transform.SetParent(&stage.Find("right").transform);
    moved.SetActive(true);
    EXPECT_EQ(shown(), "right.later right.moved inner.below ");
    // A panel on the widget's own object is nearer than "right", so it takes the widget over.
    moved.Add<UIPanel>();
    EXPECT_EQ(shown(), "right.later inner.below moved.moved ");
    stage.scene.DestroyNow(&moved);
    stage.Frames();
    EXPECT_EQ(shown(), "right.later inner.below ");
}

TEST_F(UITest, ACopyOfADisabledButtonHasItsNormalColourWhenEnabled)
{
    const Color blue{0.2f, 0.4f, 0.8f, 1};
    SceneObject& pattern = stage.scene.Create("pattern");
    pattern.Add<UITexture>().SetColor(blue);
    // Disabling halves red, green and blue and keeps alpha: 0.2, 0.4, 0.8 become 0.1, 0.2, 0.4.
    pattern.Add<UIButton>().SetEnabled(false);
    EXPECT_EQ(pattern.Get<UIWidget>()->Color(), (Color{0.1f, 0.2f, 0.4f, 1})) << "a shade of the normal colour";
    // The copy is made from the darkened widget, so the normal colour has to be carried along
    // apart from the colour shown.
    SceneObject& copy = stage.scene.Clone(pattern);
    copy.Get<UIButton>()->SetEnabled(true);
    EXPECT_EQ(copy.Get<UIWidget>()->Color(), blue);
}

class Cell : public Component {
public:
    void OnClickCell() { ++clicks; }
    Field<Ref<UILabel>> name{"name"};
    Handler<&Cell::OnClickCell> click{"OnClickCell"};
    int clicks = 0;
};
struct Pair : Record {
    Field<Ref<UILabel>> left{"left"};
    Field<Ref<SceneObject>> right{"right"};
};
// Mixes the kinds of field that PlainTemplate must fill: references, lists, a template, records
// and a reference to its own class.
class Shelf : public Component {
public:
    void OnClickClose() { closed = true; }
    Field<Ref<UILabel>> title{"title"};
    Field<std::vector<Ref<UIToggle>>> tabs{"tabs"};
    Field<Template<Cell>> cell{"cell"};
    Field<Ref<Cell>> first{"first"}, second{"second"};
    Field<std::vector<Pair>> pairs{"pairs"};
    Field<Ref<Shelf>> next{"next"};
    Handler<&Shelf::OnClickClose> close{"OnClickClose"};
    bool closed = false;
};

TEST_F(UITest, AGeneratedTemplateFillsEachFieldAndItsButtonsCallTheHandlers)
{
    Shelf& shelf = *stage.scene.Make(*PlainTemplate<Shelf>()).Get<Shelf>();
    stage.Frames();
    EXPECT_EQ(stage.Text("title"), "Shelf");
    EXPECT_EQ(stage.Text("second/OnClickCell"), "Cell");
    ASSERT_EQ(shelf.tabs.size(), 3u);
    EXPECT_NE(shelf.tabs[0], shelf.tabs[2]);
    ASSERT_EQ(shelf.pairs.size(), 3u);
    EXPECT_TRUE(shelf.pairs[1].left && shelf.pairs[1].right);
    EXPECT_FALSE(shelf.next) << "a class is not nested in itself";
    ASSERT_TRUE(shelf.first && shelf.second);
    EXPECT_NE(shelf.first->name, shelf.second->name);
    stage.Tap("second/OnClickCell");
    EXPECT_EQ(shelf.first->clicks, 0);
    EXPECT_EQ(shelf.second->clicks, 1);
    // Made from the template field: unlike the cells already in the scene, its label starts empty.
    Cell& made = shelf.cell.Make(&shelf.transform);
    EXPECT_EQ(made.name->Text(), "");
    stage.Tap("OnClickClose");
    EXPECT_TRUE(shelf.closed);
}

TEST_F(UITest, TweensEndExactlyAtTheirTargetAndReportIt)
{
    SceneObject& object = stage.scene.Create("faded");
    object.Add<UIWidget>();
    int ended = 0;
    stage.scene.time.scale = 0; // the interface moves while the game stands still
    TweenAlpha& tween = TweenAlpha::Begin(object, 0.1f, 0.25f, 0.1f);
    tween.onFinished.Add(object, [&] { ++ended; });
    // 0.099 seconds, just short of the delay of 0.1, so the value hasn't moved.
    stage.Frames(3, 0.033f);
    EXPECT_EQ(tween.Value(), 1);
    // 0.165 seconds: 0.065 of 0.1 are played, and a straight line gives 1 - 0.75 * 0.65, about
    // 0.51.
    stage.Frames(2, 0.033f);
    EXPECT_NEAR(tween.Value(), 0.5f, 0.1f);
    // 0.264 seconds, past the end at 0.2. The value must now be exact, not merely near.
    stage.Frames(3, 0.033f);
    EXPECT_EQ(tween.Value(), 0.25f);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(tween.Enabled());
    tween.PlayReverse();
    stage.Seconds(0.3f);
    EXPECT_EQ(tween.Value(), 1);
    EXPECT_EQ(ended, 2);
    tween.delay = 0.5f;
    tween.PlayForward();
    stage.Seconds(0.45f);
    EXPECT_EQ(tween.Value(), 1) << "the delay counts for each play";
    // A duration of 0 jumps to the target at once and reports no end.
    TweenAlpha::Begin(object, 0, 0.5f);
    EXPECT_EQ(tween.Value(), 0.5f);
    EXPECT_EQ(ended, 2);

    const auto clip = std::make_shared<AnimationClip>();
    clip->length = 0.1f;
    auto& player = object.Add<AnimationPlayer>();
    player.Add(clip, "open");
    ClipRun::Play(Ref<AnimationPlayer>(&player), "open")->onFinished.Add(object, [&] { ++ended; });
    stage.Seconds(0.3f);
    EXPECT_EQ(ended, 3) << "clips run in real time as well";
}

} // namespace
} // namespace engine
