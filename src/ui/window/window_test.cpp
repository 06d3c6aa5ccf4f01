/*
 * Plays windows and common dialogs on a simulated stage and checks what the player would see and
 * which callbacks run. Requests go through the static managers, time is advanced by hand in frames
 * or seconds, and taps go to buttons that are found by name. The callbacks of a new window run in
 * a later frame, so a test lets frames pass between such a request and the check of its result.
 * Handlers add words to a shared string, which shows their order as well as their number.
 */
#include "core/object_helpers.h"
#include "ui/window/waiting.h"
#include "ui/window_stage.h"

#include "engine/ui/touch.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The tests find its parts by name: the plain template has an object called title for the label
// and one called OnClickClose for the button, whose tap counts as the player closing the window.
class UIMailLikeWindow : public WindowBase {
public:
    // Both tags are needed: Delete(Field, FrequentlyUsedFieldUI) has to spare this window, and
    // Delete(Field) has to remove it.
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::FrequentlyUsedFieldUI; }
    void OnClickClose() { Close(); }
    Field<Ref<UILabel>> title{"title"};
    Handler<&UIMailLikeWindow::OnClickClose> close{"OnClickClose"};
};

class UIOtherLikeWindow : public WindowBase {};

class UIMailLikePopup : public UIMailLikeWindow {};

/// A part of a window that records when it appears and disappears.
class UIMailLikePage : public UIView {
public:
    std::string heard;

private:
    void OnAppear() override { heard += "appear "; }
    void OnDisappear() override { heard += "disappear "; }
};

// Gives each test a stage of its own with the mail-like window registered. The string is declared
// before the stage and so is destroyed after it: handlers that run while the stage is torn down
// can still write to it.
class WindowTest : public testing::Test {
protected:
    WindowTest() { RegisterFor<UIMailLikeWindow>(WindowIndex::MailMainWindow); }
    void Listen(WindowBase& window)
    {
        window.ActionOnOpen.Add(stage.Root(), [this](WindowBase&) { heard += "open "; });
        window.ActionOnOpened.Add(stage.Root(), [this](WindowBase&) { heard += "opened "; });
        window.ActionOnClose.Add(stage.Root(), [this](WindowBase&) { heard += "close "; });
        window.ActionOnClosed.Add(stage.Root(), [this](WindowBase&) { heard += "closed "; });
    }
    std::string Heard() { return std::exchange(heard, ""); }
    std::string heard;
    WindowStage stage;
};

// Three requests come before the first frame, two of them with a callback. One window must result,
// and told must be 2, since a repeated request doesn't replace the callbacks of the earlier ones.
TEST_F(WindowTest, AWindowRequestedSeveralTimesIsCreatedOnceAndCanBeReopened)
{
    int told = 0;
    const auto count = [&](WindowBase&) { ++told; };
    WindowManager::Open(WindowIndex::MailMainWindow);
    WindowManager::CreateAndOpen(WindowIndex::MailMainWindow, WindowIndex::FriendWindow, count);
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::MailMainWindow))
        << "a window counts as active while it is being made";
    WindowManager::CreateAndOpen(WindowIndex::MailMainWindow, {}, count);
    EXPECT_EQ(told, 0);
    stage.Frames(2);
    EXPECT_EQ(told, 2);
    auto& window = dynamic_cast<UIMailLikeWindow&>(*WindowManager::GetWindow(WindowIndex::MailMainWindow));
    EXPECT_EQ(window.previousWindow, WindowIndex::FriendWindow)
        << "an opening without a previous window keeps the last one";
    EXPECT_EQ(stage.scene.All<UIMailLikeWindow>(true).size(), 1u);
    Listen(window);
    stage.Tap("OnClickClose");
    EXPECT_EQ(Heard(), "close closed ");
    EXPECT_FALSE(window.IsOpen());
    WindowManager::Open(WindowIndex::MailMainWindow);
    EXPECT_EQ(Heard(), "open opened ");
    EXPECT_EQ(window.previousWindow, WindowIndex::FriendWindow) << "reopening the window keeps the way back";
    WindowManager::Open(WindowIndex::MailMainWindow);
    EXPECT_EQ(Heard(), "") << "already open";
    window.Close();
    // Here the missing previous window clears the way back, unlike in the third request above,
    // which came while the window was still being made.
    WindowManager::CreateAndOpen(WindowIndex::MailMainWindow);
    EXPECT_EQ(window.previousWindow, std::nullopt) << "a new opening replaces the way back";
    WindowManager::Delete(WindowTag::Field, WindowTag::FrequentlyUsedFieldUI);
    EXPECT_NE(WindowManager::GetWindow(WindowIndex::MailMainWindow), nullptr);
    WindowManager::Delete(WindowTag::Field);
    EXPECT_EQ(WindowManager::GetWindow(WindowIndex::MailMainWindow), nullptr);
}

// A quick tap is one that follows the opening at once. It may close the window if a tap of the
// player has led to the opening. Otherwise it is ignored, since the player can't have expected the
// window there.
TEST_F(WindowTest, AWindowAcceptsAQuickTapOnlyIfThePlayerHasOpenedIt)
{
    SceneObject& opener = stage.Make(R"({ "name": "opener", "position": [-600, -400, 0], "components": [
        { "type": "UIPanel" }, { "type": "BoxCollider", "size": [100, 100, 1] }, { "type": "TouchEvents" } ] })");
    const auto open = [] { WindowManager::CreateAndOpen(WindowIndex::MailMainWindow); };
    std::function<void()> onTap;
    opener.Get<TouchEvents>()->clicked.Add(opener, [&] { SafeInvoke(onTap); });
    const auto tap = [&](SceneObject& object) {
        const Vec2 place = stage.PointOn(object);
        stage.Down(place);
        stage.Up(place);
        stage.Frames(2);
    };
    const auto isOpen = [] {
        const WindowBase* window = WindowManager::GetWindow(WindowIndex::MailMainWindow);
        return window && window->IsOpen();
    };
    const auto fetch = []() -> Routine {
        const Waiting waiting;
        co_await Seconds(0.5f);
        WindowManager::CreateAndOpen(WindowIndex::MailMainWindow);
    };
    RegisterFor<UIOtherLikeWindow>(WindowIndex::SupportWindow);
    const auto followAnother = [&] {
        WindowBase& other = stage.Open(WindowIndex::SupportWindow);
        other.ActionOnClosed.SetOnly(other, [&](WindowBase&) { open(); });
        other.Close();
    };
    // Each case holds its name, whether a quick tap is accepted, what the opener's tap does and
    // what happens without a tap. An empty third entry means that nobody taps, while [] {} means a
    // tap that does nothing. The order counts: the first case makes the window, and the later ones
    // find it made.
    const std::tuple<const char*, bool, std::function<void()>, std::function<void()>> cases[] = {
        {"loaded for the player", true, open, {}}, {"made already", true, open, {}}, {"by itself", false, {}, open},
        {"by itself after an unconnected tap", false, [] {}, open},
        {"after an answer of the server", true, [&] { stage.Root().Need<WindowManager>().StartRoutine(fetch()); }, {}},
        {"in the place of one that the game closes", false, {}, followAnother}};
    for (const auto& [how, isQuick, byTap, byItself] : cases) {
        SCOPED_TRACE(how);
        onTap = byTap;
        if (byTap) tap(opener);
        SafeInvoke(byItself);
        for (int frames = 0; !isOpen() && frames < 60; ++frames) stage.Frames();
        ASSERT_TRUE(isOpen());
        tap(stage.Find("OnClickClose"));
        EXPECT_EQ(isOpen(), !isQuick);
        // The first tap was ignored. Another one after 0.25 s must be ignored too, and the window
        // closes only on a tap that follows a further 0.4 s without one.
        if (isOpen()) {
            stage.Seconds(0.25f);
            tap(stage.Find("OnClickClose"));
            EXPECT_TRUE(isOpen()) << "a second quick tap is ignored too";
            stage.Seconds(0.4f);
            tap(stage.Find("OnClickClose"));
        }
        EXPECT_FALSE(isOpen());
        stage.Seconds(1);
    }
}

TEST_F(WindowTest, SteadyTapsInOnePlaceCloseOneWindowAfterTheOther)
{
    RegisterFor<UIMailLikePopup>(WindowIndex::SupportWindow);
    // The finger is down for 0.05 s and up for 0.01 + longFrame + (0.2 - longFrame) = 0.21 s. Both
    // rounds thus have the same rhythm of 0.26 s, but in the second one a single frame takes up
    // 0.2 s of it.
    for (const float longFrame : {0.0f, 0.2f}) { // while a window closes
        WindowBase& window = stage.Open(WindowIndex::MailMainWindow);
        const Vec2 place = stage.PointOn(stage.Find("OnClickClose"));
        WindowBase& popup = stage.Open(WindowIndex::SupportWindow);
        for (const WindowBase* front : {&popup, &window}) {
            stage.Down(place);
            stage.Frames(1, 0.05f);
            stage.Up(place);
            stage.Frames(1, 0.01f);
            stage.Frames(1, longFrame);
            stage.Seconds(0.2f - longFrame);
            EXPECT_FALSE(front->IsOpen()) << longFrame;
        }
    }
}

// The count stays at 1 from the first tap on. A closing by the game that took the way back would
// raise it, so each check also covers the closings before it.
TEST_F(WindowTest, AWindowLeadsBackToThePreviousOneOnlyIfThePlayerClosesIt)
{
    auto& window = stage.Open<UIMailLikeWindow>();
    int returns = 0;
    const auto open = [&] {
        window.Open();
        window.SetWayBack([&] { ++returns; });
    };
    open();
    stage.Tap("OnClickClose");
    EXPECT_EQ(returns, 1);
    window.Open();
    stage.Tap("OnClickClose");
    EXPECT_EQ(returns, 1) << "the way back is taken once";
    open();
    WindowManager::Close(WindowTag::Field);
    window.Open();
    window.Close();
    WindowManager::Open(WindowIndex::MailMainWindow);
    window.SetWayBack([&] { ++returns; });
    WindowManager::CloseLastOpenWindow();
    EXPECT_FALSE(window.IsOpen());
    EXPECT_EQ(returns, 1) << "the game has closed the window";
    open();
    WaitUIProcessController::CloseWindowsWhenEventStart();
    EXPECT_FALSE(window.IsOpen());
    EXPECT_EQ(returns, 1) << "an event has closed the window";
}

// Each way of closing is tried in three rounds. Alone, it leaves no active window. Then closings
// for other tags, or with an excluded tag, leave both requests alive. Finally a request made after
// the closing counts, while the one before it is dropped.
TEST_F(WindowTest, AWindowThatIsClosedWhileBeingMadeNeverOpens)
{
    const WindowIndex mail = WindowIndex::MailMainWindow;
    const std::function<void()> ways[] = {[=] { WindowManager::Delete(mail); }, [=] { WindowManager::Close(mail); },
        [] { WindowManager::CloseHistoryIncludeWindows(); }, [] { WindowManager::Close(WindowTag::Field); },
        [] { WindowManager::Delete(WindowTag::Field | WindowTag::Battle); },
        [] { WaitUIProcessController::CloseWindowsWhenEventStart(); }};
    for (const auto& close : ways) {
        std::string opened;
        // The callback runs in a later frame and so needs its own copy of who. The string opened
        // lasts for the whole round, in which each request is either carried out or withdrawn.
        const auto open = [&](std::string who) {
            WindowManager::CreateAndOpen(mail, {}, [&opened, who](WindowBase&) { opened += who; });
        };
        open("before ");
        close();
        stage.Frames(3);
        EXPECT_FALSE(WindowManager::IsActiveWindow(mail));
        WindowManager::Delete(mail);
        open("before ");
        WindowManager::Close(WindowTag::Battle);
        WindowManager::Delete(WindowTag::Field, WindowTag::FrequentlyUsedFieldUI);
        open("both ");
        stage.Frames(3);
        EXPECT_EQ(opened, "before both ") << "the tags are those of other windows";
        opened.clear();
        WindowManager::Delete(mail);
        open("before ");
        close();
        open("after ");
        stage.Frames(3);
        EXPECT_EQ(opened, "after ");
        WindowManager::Delete(mail);
        stage.Frames();
    }
    EXPECT_TRUE(stage.scene.All<UIMailLikeWindow>(true).empty());
}

// Switching off the root interrupts its window manager halfway through the creation. Afterwards
// the manager has to go on with the window that exists already, so that there is one callback and
// one window, not two of either.
TEST_F(WindowTest, TheInterruptedCreationOfAWindowStartsAgain)
{
    int told = 0;
    WindowManager::CreateAndOpen(WindowIndex::MailMainWindow, {}, [&](WindowBase&) { ++told; });
    ASSERT_EQ(stage.scene.All<UIMailLikeWindow>(true).size(), 1u) << "the window exists, but its callbacks haven't run";
    stage.Root().SetActive(false);
    stage.Frames();
    stage.Root().SetActive(true);
    stage.Frames(3);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(stage.scene.All<UIMailLikeWindow>(true).size(), 1u);
}

TEST_F(WindowTest, TheWaitingUIIsShownWhileWindowsLoad)
{
    // The manager refers to its child by id. The child is inactive and serves as the pattern for
    // the waiting UI, and shown doesn't count it, because All leaves out inactive objects unless
    // it is given true.
    stage.Make(R"({ "components": [ { "type": "CommonUIManager", "waitUIPrefab": "#wait" } ], "children": [
        { "id": "wait", "active": false, "components": [ { "type": "UIPanel" }, { "type": "WaitUI" } ] } ] })");
    const auto shown = [&] { return stage.scene.All<WaitUI>().size(); };
    WindowManager::CreateAndOpen(WindowIndex::MailMainWindow);
    WindowManager::CreateAndOpen(WindowIndex::FriendWindow);
    EXPECT_EQ(shown(), 1u);
    stage.Frames(5);
    EXPECT_EQ(shown(), 0u);
    EXPECT_TRUE(WindowManager::GetWindow(WindowIndex::MailMainWindow)->IsOpen());
}

// The clip moves the window from x = 500 to 0 within 0.2 s and is played backwards for closing. A
// wait of 0.3 s therefore outlasts it, while a single frame ends in the middle of it.
TEST_F(WindowTest, OpeningAndClosingEndWithTheirAnimations)
{
    SceneObject& object =
        stage.Make(R"({ "active": false, "components": [ { "type": "UIPanel" }, { "type": "AnimationPlayer" },
        { "type": "WindowBase", "m_animTarget": "#root", "m_openAnimClipName": "in", "m_closeAnimClipName": "in", "m_closeAnimDirection": "Reverse" } ] })");
    const auto clip = AnimationClip::Parse(
        R"({ "length": 0.2, "channels": [ { "field": "position", "curves": [[[0, 500], [0.2, 0]], [[0, 0]], [[0, 0]]] } ] })",
        "in.anim");
    object.Get<AnimationPlayer>()->Add(clip, "in");
    WindowBase& window = *object.Get<WindowBase>();
    Listen(window);
    window.Open();
    EXPECT_EQ(window.transform.LocalPosition().x, 500) << "the window starts where its clip begins";
    EXPECT_EQ(Heard(), "open ");
    stage.Seconds(0.3f);
    EXPECT_EQ(Heard(), "opened ");
    EXPECT_TRUE(window.IsOpend());
    window.Close();
    stage.Frames();
    EXPECT_EQ(Heard(), "close ");
    window.ReOpen();
    EXPECT_EQ(Heard(), "open ") << "opened again while it was closing";
    // Runs after the recording handler and switches the object off in the midst of the closed
    // event, which must not cause a second one.
    window.ActionOnClosed.Add(stage.Root(), [](WindowBase& closed) { closed.object.SetActive(false); });
    window.Close();
    stage.Seconds(0.3f);
    EXPECT_EQ(Heard(), "close closed ") << "closed once, although a handler switches the window off";
    window.Open();
    // SetOnly removes the recorder and the handler above. This one clears the list while it runs,
    // so that a later closing doesn't open the window again.
    window.ActionOnClosed.SetOnly(stage.Root(), [](WindowBase& closed) {
        EXPECT_FALSE(closed.IsOpen());
        closed.ActionOnClosed.Clear();
        closed.Open();
    });
    window.Close();
    stage.Seconds(0.7f);
    EXPECT_TRUE(window.IsOpend()) << "a handler may open the window again";
    Heard();
    // SetOnly and Clear have taken away the recorder of the closed event, so it is added again.
    // The other three are added a second time, but what they record is discarded before the last
    // check.
    Listen(window);
    window.Open();
    window.Close();
    Heard();
    // No frame has passed since Close, so the closing clip is still running, and the closed event
    // has to come from the deletion itself.
    window.DeleteThisObject();
    EXPECT_EQ(Heard(), "closed ") << "closed once, although the clip never ends";
}

// Requests are kept per user: the first window asks twice but withdraws once, and that has to
// suffice. The second never withdraws, but its destruction ends its request.
TEST_F(WindowTest, AWindowIsHiddenButOpenWhileAnotherWantsItHidden)
{
    WindowBase& target = stage.Open<UIMailLikeWindow>();
    // Sits on the label's object to notice whether hiding counts as disappearing. It doesn't: the
    // record stays at a single "appear ".
    auto& page = target.object.FirstBelow<UILabel>()->object.Add<UIMailLikePage>();
    auto& first = stage.Root().Add<WindowBase>();
    auto& second = stage.scene.Create("second").Add<WindowBase>();
    const auto shown = [&] { return stage.Shows("title"); };
    for (WindowBase* user : {&first, &first, &second})
        WindowManager::SetTemporarilyHideWindow(*user, WindowIndex::MailMainWindow, true);
    EXPECT_TRUE(shown()) << "not before the next frame";
    stage.Press(stage.Find("OnClickClose"));
    EXPECT_FALSE(shown());
    stage.Release();
    EXPECT_TRUE(target.IsOpen()) << "a window that is hidden during a tap ignores it";
    EXPECT_EQ(page.heard, "appear ");
    WindowManager::SetTemporarilyHideWindow(first, WindowIndex::MailMainWindow, false);
    stage.Frames();
    EXPECT_FALSE(shown());
    target.Close();
    second.DeleteThisObject();
    stage.Frames(2);
    target.Open();
    EXPECT_TRUE(shown()) << "the last user was destroyed without unregistering";
}

// The request is withdrawn during the only frame between the two checks, so a window that came
// back one frame later would fail the second.
TEST_F(WindowTest, WhatAWindowHasHiddenIsBackInThePictureThatFollowsItsClosing)
{
    stage.Open<UIMailLikeWindow>();
    auto& user = stage.scene.Create("user").Add<WindowBase>();
    WindowManager::SetTemporarilyHideWindow(user, WindowIndex::MailMainWindow, true);
    stage.Frames();
    EXPECT_FALSE(stage.Shows("title"));
    // A routine closes it, as at the end of an animation, after the other components have been updated.
    Delay(user, 0.01f, [&] { WindowManager::SetTemporarilyHideWindow(user, WindowIndex::MailMainWindow, false); });
    stage.Frames();
    EXPECT_TRUE(stage.Shows("title"));
}

TEST_F(WindowTest, OfTwoWindowsThatHideEachOtherTheLaterStaysVisible)
{
    RegisterFor<WindowBase>(WindowIndex::FriendWindow);
    WindowBase& earlier = stage.Open<UIMailLikeWindow>();
    // The request names the window by its index, so it can come before that window exists.
    WindowManager::SetTemporarilyHideWindow(earlier, WindowIndex::FriendWindow, true);
    WindowManager::CreateAndOpen(WindowIndex::FriendWindow);
    stage.Frames(3);
    WindowBase& later = *WindowManager::GetWindow(WindowIndex::FriendWindow);
    WindowManager::SetTemporarilyHideWindow(later, WindowIndex::MailMainWindow, true);
    stage.Frames(2);
    EXPECT_TRUE(earlier.IsTemporarilyHidden());
    EXPECT_FALSE(later.IsTemporarilyHidden());
    WindowManager::SetTemporarilyHideWindow(later, WindowIndex::MailMainWindow, false);
    stage.Frames(2);
    EXPECT_FALSE(earlier.IsTemporarilyHidden());
    // The request to hide comes while the window is closed and is withdrawn after it has opened.
    // With no frame in between, nothing of it may remain.
    later.Close();
    WindowManager::SetTemporarilyHideWindow(earlier, WindowIndex::FriendWindow, true);
    later.Open();
    WindowManager::SetTemporarilyHideWindow(earlier, WindowIndex::FriendWindow, false);
    stage.Frames(2);
    EXPECT_FALSE(later.IsTemporarilyHidden()) << "also if all changes happen within one frame";
}

// Each index is requested once. CloseOpenWindows leaves the field menu open, so
// DeleteInactiveWindowAll spares it and it needs a Delete of its own before the count of panels
// can be zero.
TEST_F(WindowTest, EveryWindowCanBeOpenedClosedAndDeleted)
{
    for (int i = 0; i < windowCount; ++i) WindowManager::CreateAndOpen(WindowIndex(i));
    stage.Frames(3);
    int open = 0;
    for (int i = 0; i < windowCount; ++i) open += WindowManager::IsActiveWindow(WindowIndex(i));
    EXPECT_EQ(open, windowCount - 4) << "four have no template";
    WindowManager::CloseOpenWindows();
    EXPECT_TRUE(WindowManager::GetWindow(WindowIndex::FieldMenu)->IsOpen());
    WindowManager::DeleteInactiveWindowAll();
    WindowManager::Delete(WindowIndex::FieldMenu);
    stage.Frames();
    EXPECT_TRUE(stage.scene.All<UIPanel>(true).empty());
}

TEST_F(WindowTest, ALongDialogTextCanBeScrolled)
{
    // The collider of the area receives the drags, so its being enabled shows whether the text can
    // be scrolled. The last argument demands this even for a short text.
    const auto scrolls = [&](const std::string& text, bool always = false) {
        CommonDialogManager::Open_Ok(text, {}, false, always);
        stage.Frames();
        return stage.Get<BoxCollider>("area").Enabled();
    };
    EXPECT_FALSE(scrolls("short"));
    EXPECT_TRUE(scrolls("short", true));
    EXPECT_TRUE(scrolls(std::string(30, '\n') + "end"));
    stage.Drag("area", {0, 100});
    EXPECT_GT(Ref(stage.Find("area").FirstBelow<UIScrollView>())->DragAmount().y, 0);
    EXPECT_FALSE(scrolls("short"));
}

// The newest question covers the older ones, which return once it is answered. A question ends
// either with the callback of an answer or with the force-close action added just before it, and
// the words in heard tell which.
TEST_F(WindowTest, ADialogCoveredByAnotherReappearsAndIsAnsweredOnce)
{
    using Type = CommonDialog::ButtonType;
    const auto say = [&](const char* what) { return [this, what] { heard += what; }; };
    const auto ask = [&] {
        CommonDialogManager::AddForceCloseAction(say("lost "));
        CommonDialogManager::Open_YesNo("leave?", say("yes "), say("no "));
    };
    ask();
    stage.Frames();
    EXPECT_EQ(stage.DialogText(), "leave?");
    EXPECT_THROW(stage.Answer(Type::OK), Error);
    CommonDialogManager::Open_Ok("maintenance", say("fine "), true);
    EXPECT_EQ(stage.DialogText(), "maintenance");
    stage.Answer(Type::OK);
    EXPECT_EQ(stage.DialogText(), "leave?");
    stage.Answer(Type::YES);
    EXPECT_EQ(Heard(), "fine yes ");
    EXPECT_FALSE(CommonDialogManager::IsCommonDialogOpened());
    CommonDialogManager::ForceClose();
    EXPECT_EQ(Heard(), "") << "that question has been answered";

    ask();
    CommonDialogManager::Open_Ok("maintenance", say("fine "));
    // No question follows this action, but ForceClose runs it all the same. The callbacks of the
    // answers stay silent, since a forced closing is no answer.
    CommonDialogManager::AddForceCloseAction(say("never "));
    CommonDialogManager::ForceClose();
    EXPECT_EQ(Heard(), "lost never ");
    EXPECT_FALSE(CommonDialogManager::IsCommonDialogOpened());
    CommonDialogManager::Open_Ok("again", [] { throw Error(ErrorKind::None, "an action that fails"); });
    stage.Frames();
    stage.Answer(Type::OK);
    EXPECT_FALSE(CommonDialogManager::IsCommonDialogOpened()) << "a failing action must not keep the dialog open";

    WindowBase& asker = stage.Open<UIMailLikeWindow>();
    // The first question has no asker and so can't lose it. The other two belong to the window:
    // when it is deleted, their force-close actions run in the order of asking, and the first
    // question is on top again.
    for (const char* text : {"first", "second", "third"}) {
        CommonDialogManager::AddForceCloseAction(say(text));
        CommonDialogManager::Open_Ok({text, text == std::string("first") ? nullptr : &asker});
    }
    asker.DeleteThisObject();
    stage.Frames(2);
    EXPECT_EQ(stage.DialogText(), "first") << "the asker of the other questions is gone";
    EXPECT_EQ(Heard(), "secondthird");
    {
        const struct : Tracked {
        } gone;
        CommonDialogManager::AddForceCloseAction(say("lost "));
        CommonDialogManager::Open_Ok({"too late", &gone}, say("fine "));
    }
    // No frame has passed since the asker's end, so its question is still open. The answer itself
    // has to notice the loss and run the force-close action instead of the callback.
    CommonDialogManager::GetInstance()->dialog().OnBackButton();
    EXPECT_EQ(Heard(), "lost ") << "an answer doesn't count once the asker is gone";

    stage.Answer(Type::OK);
    CommonDialogManager::Open_Ok("no answer", say("title"));
    for (int i = 0; i < 3; ++i) CommonDialogManager::Open_Ok("no answer");
    stage.Answer(Type::OK);
    EXPECT_EQ(Heard(), "title") << "the same text without a callback keeps the first callback";
    EXPECT_FALSE(CommonDialogManager::IsCommonDialogOpened());

    // i / 2 gives each text twice in a row: 0, 0, 1, 1 and so on up to 49, 49. Merging the pairs
    // leaves 50 notices, of which nine remain to be answered.
    for (int i = 0; i < 100; ++i) CommonDialogManager::Open_Ok(std::to_string(i / 2));
    int notices = 0;
    for (; CommonDialogManager::IsCommonDialogOpened(); ++notices) stage.Answer(Type::OK);
    EXPECT_EQ(notices, 9) << "repeated texts and old notices are dropped";
}

TEST_F(WindowTest, AQuickSecondTapOnADialogsButtonDoesntReachTheWindowBeneath)
{
    // With a side of 4000 the collider is larger than the stage of 1440 x 1080, so a tap that
    // nothing holds back reaches it wherever it lands.
    SceneObject& beneath = stage.Make(R"({ "name": "beneath", "components": [
        { "type": "UIPanel" }, { "type": "BoxCollider", "size": [4000, 4000, 1] }, { "type": "TouchEvents" } ] })");
    int reached = 0;
    beneath.Get<TouchEvents>()->clicked.Add(beneath, [&] { ++reached; });
    const auto tap = [&](Vec2 place) {
        stage.Down(place);
        stage.Up(place);
        stage.Frames(2);
    };
    CommonDialogManager::Open_YesNo("buy?", {}, {});
    stage.Seconds(0.4f);
    const Vec2 yes =
        stage.PointOn(CommonDialogManager::GetInstance()->dialog().GetButton(CommonDialog::ButtonType::YES)->object);
    tap(yes);
    ASSERT_FALSE(CommonDialogManager::IsCommonDialogOpened());
    tap(yes + Vec2(10));
    EXPECT_EQ(reached, 0);
    stage.Seconds(0.4f);
    tap(yes);
    EXPECT_EQ(reached, 1) << "a later tap reaches what lies beneath";

    int bought = 0;
    const auto buy = [&] { ++bought; };
    const auto askAgain = [&] { CommonDialogManager::Open_YesNo("the last one?", buy, {}); };
    CommonDialogManager::Open_YesNo("buy?", askAgain, {});
    stage.Seconds(0.4f);
    // The first tap answers the first question, whose callback opens the second one in the same
    // place. The tap that follows at once is ignored.
    tap(yes);
    tap(yes + Vec2(10));
    EXPECT_EQ(bought, 0) << "the player can't have read the second question yet";
    stage.Seconds(0.4f);
    tap(yes);
    EXPECT_EQ(bought, 1);

    beneath.Get<TouchEvents>()->clicked.Add(beneath, [&] { CommonDialogManager::Open_YesNo("buy?", buy, {}); });
    stage.Seconds(0.4f);
    // The first tap reaches the object beneath and opens the question. The next three come about
    // 0.2 s apart and are all ignored, although more than 0.4 s pass meanwhile: each ignored tap
    // starts the wait anew, and only the pause after the loop ends it.
    for (int i = 0; i < 4; ++i) {
        tap(yes);
        stage.Seconds(0.2f);
    }
    EXPECT_EQ(bought, 1) << "the first tap only opens the question";
    stage.Seconds(0.4f);
    tap(yes);
    EXPECT_EQ(bought, 2);
    stage.Seconds(1);
    // This tap opens the question from a place 300 units away. The next one, on the button, is
    // therefore no repetition in the same place and counts without a wait.
    tap(yes + Vec2(0, 300));
    tap(yes);
    EXPECT_EQ(bought, 3) << "a player who knows the question may answer it at once";
}

} // namespace
} // namespace yondel
