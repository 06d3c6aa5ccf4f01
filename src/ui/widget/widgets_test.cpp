/*
 * Runs widgets on a simulated stage: a test makes objects, mostly from JSON, lets frames or
 * seconds pass, taps, and compares what is shown or reported. Reports are usually gathered in one
 * string, so a single comparison checks their number and their order. The fixture supplies the
 * stage and a row of buttons that send to a Receiver, while small subclasses of the list and
 * window classes make their state readable.
 */
#include "ui/motion/presentation.h"
#include "ui/widget/buttons.h"
#include "ui/widget/gauge.h"
#include "ui/widget/paged_view.h"
#include "ui/widget/select_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/communication_waiting.h"
#include "ui/window_stage.h"

#include "engine/ui/plain_template.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class Receiver : public YondelBehaviour {
public:
    void OnButton(Ref<SceneObject> button) { heard += button->name + " "; }
    // Empties the record as it is read, so each check sees only the taps since the last one.
    std::string Heard() { return std::exchange(heard, ""); }
    std::string heard;
    // The name has to match m_functionName in the JSON of MakeButtons.
    Handler<&Receiver::OnButton> button{"OnButton"};
};

class WidgetsTest : public testing::Test {
protected:
    // The type must be registered before MakeButtons names it in JSON.
    WidgetsTest() { RegisterComponent<Receiver>(); }
    /// Makes buttons side by side that send to a receiver.
    Receiver& MakeButtons(std::initializer_list<std::pair<const char*, const char*>> buttons)
    {
        std::string text = R"({ "components": [ { "type": "UIPanel" }, { "type": "Receiver" } ], "children": [)";
        // The step is added before use, so the buttons stand at -180, -60, 60 and so on. At a
        // width of 100 this leaves gaps of 20, and a tap hits only one.
        int x = -300;
        for (const auto& [name, fields] : buttons)
            text +=
                std::string(R"({ "id": ")") + name + R"(", "position": [)" + std::to_string(x += 120) +
                R"(, 0, 0], "components": [ { "type": "UIWidget", "width": 100, "height": 50, "fitsCollider": true }, { "type": "BoxCollider" },
                        { "type": "GameButton", "m_messageTarget": "#root", "m_functionName": "OnButton")" +
                fields + " } ] },";
        // Overwrites the comma after the last button, which JSON does not allow. With no buttons
        // it would overwrite the opening bracket, so at least one is needed.
        text.back() = ' ';
        Receiver& receiver = *stage.Make(text + "] }").Get<Receiver>();
        stage.Frames();
        return receiver;
    }
    WindowStage stage;
};

TEST_F(WidgetsTest, AGameButtonReportsTapsOnlyWhileItIsUnlocked)
{
    Receiver& receiver =
        MakeButtons({{"a", R"(, "m_buttonEventID": 7)"}, {"b", ""}, {"quick", R"(, "m_trigger": "OnCustomRelease")"}});
    const auto tapped = [&](const char* name) {
        stage.Tap(name);
        return receiver.Heard();
    };
    EXPECT_EQ(tapped("a"), "a ");
    // Only "a" has the event ID 7, so "b" must go on working.
    GameButton::AddFunctionLock(ButtonEventID{7});
    EXPECT_EQ(tapped("a"), "");
    EXPECT_EQ(tapped("b"), "b ");
    // ToAll also lifts the lock that was set for ID 7 alone.
    GameButton::RemoveFunctionLock(ButtonEventID::ToAll);
    EXPECT_EQ(tapped("a"), "a ");
    auto& button = stage.Get<GameButton>("a");
    button.SetButtonLock(true);
    // A locked button refuses to be selected and says so in its result.
    EXPECT_FALSE(button.SetButtonSelect(true));
    EXPECT_EQ(tapped("a"), "");
    button.SetButtonLock(false);

    CommunicationWaiting::OpenWnd();
    EXPECT_EQ(tapped("b"), "") << "a request waits for its reply";
    CommunicationWaiting::CloseWnd();
    EXPECT_EQ(tapped("b"), "b ");

    EXPECT_EQ(tapped("quick"), "quick ");
    // Held for 0.3 seconds before its release, this button no longer reports, although a quick tap
    // just did.
    stage.Press(stage.Find("quick"));
    stage.Seconds(0.3f);
    stage.Release();
    EXPECT_EQ(receiver.Heard(), "");

    auto& group = receiver.object.Add<GameButtonGroup>();
    group.FindGameButton();
    // A second touch holds "a" down while "b" is tapped. The release afterwards still counts as a
    // tap on "a", so the group blocks only the other button.
    stage.Press(stage.Find("a"), 1);
    EXPECT_EQ(tapped("b"), "") << "another button of the group is held down";
    stage.Release(1);
    EXPECT_EQ(receiver.Heard(), "a ");
}

TEST_F(WidgetsTest, TheConnectingWindowIsShownWhileAnyRequestWaits)
{
    const auto shown = [&] {
        // The window needs frames to load, so its state is read only after some have passed.
        stage.Frames(2);
        const WindowBase* window = WindowManager::GetWindow(WindowIndex::CommunicationWaiting);
        return window && window->IsOpen();
    };
    CommunicationWaiting::OpenWnd();
    CommunicationWaiting::ForceClose();
    EXPECT_FALSE(shown()) << "the request ended while the window was loading";
    // Two requests and one reply leave one request waiting, so the window must stay, with the text
    // of the second.
    CommunicationWaiting::OpenWnd();
    CommunicationWaiting::OpenWnd("wait");
    CommunicationWaiting::CloseWnd();
    EXPECT_TRUE(shown());
    EXPECT_EQ(stage.Text("loadLabel"), "wait");
    // The label's parent is the part that fades in and has a height; the window itself counts as
    // open from the start.
    const auto& board = *stage.Find("loadLabel").transform.Parent()->object.Get<UIWidget>();
    EXPECT_GT(board.Height(), 0);
    EXPECT_EQ(board.FinalAlpha(), 0) << "a quick answer would cause a flash";
    stage.Seconds(1);
    EXPECT_EQ(board.FinalAlpha(), 1);
    CommunicationWaiting::CloseWnd();
    // Together with the earlier call, this closes three times for two requests. The surplus must
    // not be carried over, or the next OpenWnd would show nothing.
    CommunicationWaiting::CloseWnd();
    EXPECT_FALSE(shown());
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());

    CommunicationWaiting::OpenWnd("");
    EXPECT_TRUE(shown());
    EXPECT_EQ(board.Height(), 0) << "without a text, the window only blocks touches";
    CommunicationWaiting::CloseWnd();
}

class NumberCell : public UISelectListCell<int> {
public:
    // The star makes the selection readable from the label's text, so the test needs no access to
    // the items.
    void Draw(UISelectListCellData<int>& item) override
    {
        // The base class has to remember the item first, or taps on the cell would have nothing to
        // report.
        UISelectListCell<int>::Draw(item);
        label->SetText(std::to_string(item.Data) + (item.IsSelecting ? "*" : ""));
    }

private:
    Field<Ref<UILabel>> label{"label"};
};
// Needs no code of its own, since UISingleSelectList already implements OnCellSelected.
class NumberList : public UISingleSelectList<int, NumberCell> {};

TEST_F(WidgetsTest, ASingleSelectListSelectsAtMostOneItem)
{
    NumberList& list = stage.Open<NumberList>();
    std::string told;
    // Added before Setup, because the default selection is reported during that call.
    list.OnSelectingItemChanged.Add(
        list, [&](const std::optional<int>& item) { told += item ? std::to_string(*item) + " " : "none "; });
    bool refuse = false;
    // The validator reads `refuse` by reference, so the test can change the answer later.
    list.Setup({10, 20}, 0, [&](const auto&) { return !refuse; });
    stage.Frames(3);
    const auto tap = [&](int row) {
        std::vector<NumberCell*> cells = list.object.Below<NumberCell>();
        stage.Tap(cells.at(static_cast<std::size_t>(row))->object.FirstBelow<UIButton>()->object);
        std::string shown;
        for (const NumberCell* cell : cells)
            shown += cell->transform.Find("label")->object.Get<UILabel>()->Text() + " ";
        return shown;
    };
    EXPECT_EQ(tap(1), "10 20* ");
    refuse = true;
    // The selection validator refuses 10 before 20 loses its flag, so 20 keeps its star.
    EXPECT_EQ(tap(0), "10 20* ") << "a refused tap changes nothing";
    EXPECT_EQ(list.SelectingItem, 20);
    // `refuse` is still true, but a tap on the selected item does not ask the selection validator,
    // and no deselection validator was given.
    EXPECT_EQ(tap(1), "10 20 ");
    // The first 10 comes from the default selection; the refused tap adds nothing.
    EXPECT_EQ(told, "10 20 none ");
}

class TabbedWindow : public WindowBase {
public:
    enum class Tab { First, Second };
    void OnCreate() override
    {
        // Records each call instead of showing anything, so a repeated report is visible as a
        // repeated word.
        tabs.Connect(*this, {first, second}, [this](Tab tab) { shown += tab == Tab::First ? "first " : "second "; });
    }
    Tabs<Tab> tabs;
    std::string shown;
    Field<Ref<UIToggle>> first{"first"}, second{"second"};
};

TEST_F(WidgetsTest, SelectingATabReportsItOnce)
{
    RegisterComponent<TabbedWindow>();
    TabbedWindow& window = *stage.scene.Make(*PlainTemplate<TabbedWindow>()).Get<TabbedWindow>();
    // Both calls come before any frame has run, so the toggles start only after their tabs have
    // been shown.
    window.tabs.Select(TabbedWindow::Tab::Second);
    window.tabs.Select(TabbedWindow::Tab::First);
    stage.Frames(3);
    EXPECT_EQ(std::exchange(window.shown, ""), "second first ") << "the toggles must not report again when they start";
    EXPECT_FALSE(window.second->Value());
    // The tap switches one toggle on and the other off. Both may report, but only the one that is
    // on shows its tab.
    stage.Tap(window.second->object);
    EXPECT_EQ(std::exchange(window.shown, ""), "second ");
    // Select shows a tab even if it is the current one, so the word appears again.
    window.tabs.Select(TabbedWindow::Tab::Second);
    EXPECT_EQ(window.shown, "second ");
}

TEST_F(WidgetsTest, AGaugeMovesGraduallyToItsNewValue)
{
    SceneObject& object = stage.Make(
        R"({ "components": [ { "type": "UIProgressBar" }, { "type": "GaugeBase", "m_gaugeProgress": "#root", "m_isLerpMove": true } ] })");
    GaugeBase& gauge = *object.Get<GaugeBase>();
    const auto shown = [&] { return object.Get<UIProgressBar>()->Value(); };
    gauge.SetMaxValue(100);
    gauge.SetNowValue(20);
    // Without SetNextValue there is no movement: 20 of 100 is shown at once as 0.2.
    stage.Frames();
    EXPECT_NEAR(shown(), 0.2f, 1e-5f);
    gauge.SetNextValue(80);
    stage.Seconds(0.3f);
    // Halfway from 0.2 to 0.8 after 0.3 seconds; the tolerance leaves room for the length of a
    // frame.
    EXPECT_NEAR(shown(), 0.5f, 0.04f);
    EXPECT_TRUE(gauge.IsUpdate());
    stage.Seconds(0.4f);
    // After 0.7 seconds in total the movement is over and the exact value is reached.
    EXPECT_NEAR(shown(), 0.8f, 1e-5f);
    EXPECT_FALSE(gauge.IsUpdate());
    // A value above the maximum is limited to it, so the bar ends full and the gauge at 100, not
    // 500.
    gauge.SetNextValue(500);
    stage.Seconds(1);
    EXPECT_EQ(shown(), 1);
    EXPECT_EQ(gauge.NowValue(), 100);
}

TEST(PageInfo, SplitsAListIntoPages)
{
    // maxPage is the index of the last page and `end` is exclusive. Ten items at 5 a page make
    // pages 0 and 1; an eleventh opens page 2, which runs from 10 to 11. An empty list gives an
    // empty range even if page 3 is asked for.
    const struct {
        int size, page, pageMax, maxPage, start, end;
    } cases[] = {{10, 5, 5, 1, 5, 10}, {11, 0, 5, 2, 0, 5}, {0, 3, 5, 0, 0, 0}, {11, 2, 5, 2, 10, 11}};
    for (const auto& one : cases) {
        PageInfo info;
        info.Update(one.size, one.page, one.pageMax);
        EXPECT_EQ(std::tuple(info.MaxPage, info.DispStart, info.DispEnd), std::tuple(one.maxPage, one.start, one.end))
            << one.size << " " << one.page;
    }
}

TEST_F(WidgetsTest, PagesTurnByButtonAndByTimer)
{
    // Each page is as wide as the view, 200, so exactly one fits when it is centred. The single
    // sign is the pattern for the page indicators.
    stage.Make(R"({ "components": [ { "type": "UIPanel" } ], "children": [
        { "id": "view", "components": [ { "type": "UIPanel", "clipping": "Hard", "region": [0, 0, 200, 100] }, { "type": "UIScrollView", "movement": "Horizontal" } ],
          "children": [ { "id": "pages", "components": [ { "type": "UIGrid", "cellWidth": 200 }, { "type": "UICentering" } ], "children": [
            { "id": "p0", "components": [ { "type": "UIWidget", "width": 200 } ] }, { "id": "p1", "components": [ { "type": "UIWidget", "width": 200 } ] },
            { "id": "p2", "components": [ { "type": "UIWidget", "width": 200 } ] } ] } ] },
        { "id": "signs", "position": [0, -80, 0], "components": [ { "type": "UIGrid", "cellWidth": 30 } ], "children": [
            { "id": "sign", "components": [ { "type": "UIWidget", "width": 20, "height": 20 }, { "type": "ScrollPaggerToCenter" } ] } ] },
        { "id": "number", "components": [ { "type": "UILabel" } ] },
        { "id": "pager", "components": [ { "type": "ScrollPageController", "scrollView": "#view", "centerSnap": "#pages", "pageImagePrefab": "#sign",
            "pageUIGrid": "#signs", "selectedEffectNumberLabel": "#number", "autoScrollSecond": 3 } ] } ] })");
    stage.Frames();
    auto& pager = stage.Get<ScrollPageController>("pager");
    std::string turned;
    pager.OnUpdateSelectEffect.Add(
        pager, [&](int page, ScrollPaggerToCenter&) { turned += std::to_string(page) + " "; });
    const std::vector<Ref<SceneObject>> pages{&stage.Find("p0"), &stage.Find("p1"), &stage.Find("p2")};
    pager.Initialize(pages);
    stage.Frames();
    pager.Initialize(pages); // must not delete the number label together with the old indicators
    EXPECT_EQ(stage.Text("number"), "1");
    // Forgets what was reported during the two Initialize calls, so only turns are compared from
    // here on.
    turned.clear();
    // Going back from the first page wraps round to the last, index 2.
    pager.OnPrev();
    EXPECT_EQ(turned, "2 ") << "Initialize ran twice, but the event is reported once";
    // With 3 seconds a page, 7 seconds hold two turns: from 2 round to 0, then to 1.
    stage.Seconds(7);
    EXPECT_EQ(turned, "2 0 1 ");
    EXPECT_EQ(stage.Text("number"), "2");
    EXPECT_NEAR(stage.Find("p1").transform.Position().x, 0, 1);
}

TEST_F(WidgetsTest, AnimatedSequencesEndAfterTheirClipsOrATap)
{
    SceneObject& object = stage.Make(R"({ "components": [ { "type": "AnimationPlayer" },
        { "type": "UIProductionAnimController", "anim": "#root", "baseClipNamePath": "clip{0}" },
        { "type": "UICommonProductionController", "objAnimation": "#root", "playIndexs": [1, 2, 3] } ] })");
    // Only two of the three clips in playIndexs exist; the missing "clip3" is part of the test.
    for (const char* name : {"clip1", "clip2"})
        object.Get<AnimationPlayer>()->Add(AnimationClip::Parse(R"({ "length": 1 })", name), name);
    auto& production = *object.Get<UICommonProductionController>();
    int finished = 0;
    const auto play = [&] {
        // The handler is added for each run. The count of 2 at the end shows that the first run's
        // handler is not called again, as that would make it 3.
        production.OnFinish.Add(production, [&](UICommonProductionController&) { ++finished; });
        production.PlayProduction();
    };
    play();
    // The two clips of 1 second each are not over after 1.8 seconds, but they are after 2.3.
    stage.Seconds(1.8f);
    EXPECT_EQ(finished, 0);
    stage.Seconds(0.5f);
    EXPECT_EQ(finished, 1) << "a clip that is missing takes no time";
    play();
    stage.Frames(2);
    // The touch comes after two frames, so the second run can finish this early only by being
    // skipped.
    production.OnTouch();
    stage.Frames(4);
    EXPECT_EQ(finished, 2);

    auto& shaker = object.Add<UIObjectShakeController>();
    object.transform.SetLocalPosition({5, 6, 0});
    shaker.Shake(0.5f, 10);
    stage.Frames(3);
    EXPECT_NE(object.transform.LocalPosition(), Vec3(5, 6, 0));
    // Disabled in the middle of its half second, the shaker must put the object back exactly where
    // it was.
    shaker.SetEnabled(false);
    EXPECT_EQ(object.transform.LocalPosition(), Vec3(5, 6, 0));
}

} // namespace
} // namespace yondel
