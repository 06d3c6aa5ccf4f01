/*
 * Tests how windows open, close, queue and wait for each other, and which action a dialog button
 * runs. The fixture registers two small window classes under existing indexes and counts logged
 * errors. The tests let frames or seconds pass where routines must run, then compare the recorded
 * text, which also shows the order of steps, with what is expected.
 */
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/field_window.h"
#include "ui/window/window_routines.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

Event<int> news;

// Writes each appearance, disappearance and received number to `heard`, so that one string shows
// their order. It closes itself when told to hide.
class UINewsLikeWindow : public FieldWindow {
public:
    void Show(const std::string& newTitle) { title = newTitle; }
    void TemporirityDisplay(bool show) override
    {
        if (!show) Close();
    }
    std::string title, heard;

private:
    void OnAppear() override
    {
        heard += "appear ";
        HideWhileOpen({WindowIndex::FriendWindow});
        Hear<&UINewsLikeWindow::OnNews>(news);
    }
    void OnDisappear() override { heard += "disappear "; }
    void OnNews(int number) { heard += std::to_string(number) + " "; }
};
class UIOtherWindow : public FieldWindow {};
// Left out of the fixture's registrations, so that opening it fails.
class UIUnregisteredWindow : public FieldWindow {};

struct OpeningTest : testing::Test, WindowStage {
    OpeningTest()
    {
        RegisterFor<UINewsLikeWindow>(WindowIndex::MailMainWindow);
        RegisterFor<UIOtherWindow>(WindowIndex::SupportWindow);
    }
    ~OpeningTest() override { RemoveLogListener(listener); }
    int errors = 0;
    int listener = AddLogListener([this](LogKind kind, std::string_view) { errors += kind == LogKind::Error; });
};

TEST_F(OpeningTest, AWindowReceivesEachEventOnceAndOnlyWhileItIsOpen)
{
    WindowManager::CreateAndOpen<&UINewsLikeWindow::Show>(std::string("News"));
    Frames(3);
    auto& window = *WindowManager::GetWindow<UINewsLikeWindow>();
    EXPECT_EQ(window.title, "News");
    // Opening an open window must not subscribe it a second time, or `heard` would hold 1 twice.
    window.Open();
    news(1);
    EXPECT_TRUE(WindowManager::IsTemporarilyHidden(WindowIndex::FriendWindow));
    window.Close();
    news(2);
    EXPECT_FALSE(WindowManager::IsTemporarilyHidden(WindowIndex::FriendWindow));
    window.Open();
    news(3);
    // 2 is missing because it was sent while the window was closed.
    EXPECT_EQ(window.heard, "appear 1 disappear appear 3 ");
}

TEST_F(OpeningTest, AWindowThatClosesAsItOpensNeitherReceivesEventsNorHidesOtherWindows)
{
    // The window is hidden before it is opened, so opening it leads to TemporirityDisplay(false),
    // which closes it before OnAppear has run.
    WindowManager::SetTemporarilyHideWindow(Open<UIOtherWindow>(), WindowIndex::MailMainWindow, true);
    auto& window = Open<UINewsLikeWindow>();
    news(1);
    EXPECT_FALSE(window.IsOpen());
    EXPECT_EQ(window.heard, "");
    EXPECT_FALSE(WindowManager::IsTemporarilyHidden(WindowIndex::FriendWindow));
}

TEST_F(OpeningTest, WaitingForAWindowEndsWhenItClosesOrCantOpen)
{
    std::string results;
    // The routine and the string's address are parameters because a coroutine keeps copies of
    // these, but not of a lambda's captures.
    const auto note = [](RoutineOf<bool> showing, std::string* results) -> Routine {
        const bool isShown = co_await showing;
        *results += isShown ? "closed " : "failed ";
    };
    const auto run = [&](RoutineOf<bool> showing) {
        WindowManager::GetInstance()->StartRoutine(note(std::move(showing), &results));
        Frames(4);
    };
    run(ShowUntilClosed<UINewsLikeWindow>());
    EXPECT_EQ(results, "");
    WindowManager::Close(WindowIndex::MailMainWindow);
    Frames(2);
    EXPECT_EQ(errors, 0);

    // Three ways to fail: a class without an index, an index registered for another class, and a
    // setup function that throws.
    run(ShowUntilClosed<UIUnregisteredWindow>());
    run(ShowUntilClosed<UIOtherWindow>({}, WindowIndex::MailMainWindow));
    run(ShowUntilClosed<UINewsLikeWindow>([](auto&) { throw Error(ErrorKind::None, "a row is missing"); }));
    EXPECT_EQ(results, "closed failed failed failed ");
    EXPECT_EQ(errors, 3) << "each failure is logged";
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::MailMainWindow));

    // Deleted first, so that the window has to be made again and Close comes before that is done.
    WindowManager::Delete(WindowIndex::MailMainWindow);
    WindowManager::GetInstance()->StartRoutine(note(ShowUntilClosed<UINewsLikeWindow>(), &results));
    WindowManager::Close(WindowIndex::MailMainWindow);
    Frames(4);
    EXPECT_EQ(results, "closed failed failed failed failed ") << "closed before it was made";
}

TEST_F(OpeningTest, QueuedWindowsOpenOneAfterTheOther)
{
    auto& queue = Root().Add<WaitUIProcessController>();
    std::string told;
    // Each call leaves out its own window. The first finds none open and opens QuestOrder; the
    // second finds that one and scans every 0.2 s until it closes.
    for (const WindowIndex window : {WindowIndex::QuestOrder, WindowIndex::QuestReward})
        queue.SetAction(
            [&told, window] {
                told += std::string(NameOf(window)) + " ";
                WindowManager::CreateAndOpen(window);
            },
            window);
    Seconds(1);
    EXPECT_EQ(told, "QuestOrder ");
    WindowManager::Close(WindowIndex::QuestOrder);
    Seconds(1);
    EXPECT_EQ(told, "QuestOrder QuestReward ");
}

TEST_F(OpeningTest, EachButtonOfADialogRunsItsOwnAction)
{
    using enum CommonDialog::ButtonType;
    std::string done;
    Tell("DIC_CMN_CANCELED", {.then = [&] { done += "read "; }});
    Answer(OK);
    Ask("DIC_CMN_CANCELED", [&] { done += "ok "; });
    // Ask was given only an action for OK, so CANCEL adds nothing to `done`.
    Answer(CANCEL);
    AskYesNo("DIC_CMN_CANCELED", {.yes = [&] { done += "yes "; }, .no = [&] { done += "no "; }});
    Answer(NO);
    EXPECT_EQ(done, "read no ");
}

} // namespace
} // namespace yondel
