/*
 * Tests the line-up layout, the requests by which windows hide parts of the field menu, and the
 * screen fade. The tests build a WindowStage, act on it, let frames or seconds pass where the
 * effect comes later, and compare results as text. Calls and events are appended to a string, so
 * one comparison checks their order and also that nothing else was heard.
 */
#include "ui/dialog/fade.h"
#include "ui/layout/ui_line_up.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(LineUpTest, ItemsAreLaidOutInTheDirectionsOfTheArrangement)
{
    WindowStage stage;
    std::string text =
        R"({ "components": [ { "type": "UILineUp", "m_maxPerLine": 2, "m_itemSpaceX": 2 } ], "children": [)";
    // Child order differs from m_listIndex on purpose, to show that the index decides the places.
    for (const char* item : {"2, \"m_width\": 10", "0, \"m_width\": 20", "1, \"m_width\": 30"})
        text += std::string(R"({ "components": [ { "type": "UILineUpItem", "m_height": 8, "m_listIndex": )") + item +
                "} ] },";
    // Replaces the comma after the last item, which would make the JSON invalid.
    text.back() = ' ';
    SceneObject& top = stage.Make(text + "] }");
    auto& lineUp = *top.Get<UILineUp>();
    const auto places = [&](UILineUp::Arrangement arrangement) {
        lineUp.arrangement = arrangement;
        lineUp.Reposition();
        std::string all;
        for (const char index : {1, 2, 0}) { // in the order of m_listIndex
            const Vec3 at = top.transform.Child(index).LocalPosition();
            all += std::to_string(int(at.x)) + "," + std::to_string(int(at.y)) + " ";
        }
        return all + std::to_string(int(lineUp.Width())) + "x" + std::to_string(int(lineUp.Height()));
    };
    using Way = UILineUp::Arrangement;
    // Widths in index order are 20, 30 and 10, each with a space of 2. The first centre is 22 / 2
    // = 11, the second 22 + 32 / 2 = 38, and the third starts a new line at 12 / 2 = 6.
    EXPECT_EQ(places(Way::Right_Down), "11,0 38,0 6,-8 54x16");
    EXPECT_EQ(places(Way::Left_Up), "-11,0 -38,0 -6,8 54x16");
    // The first column is as wide as its widest item, 30 + 2 = 32, which is where the second
    // column starts.
    EXPECT_EQ(places(Way::Down_Right), "0,-4 0,-12 32,-4 44x16");
}

class TestFieldMenu : public WindowBase, public FieldMenuTemporarilyHideInfo::Target {
public:
    void OpenFieldMenuBar() override { heard += "bar open "; }
    void CloseFieldMenuBar() override { heard += "bar closed "; }
    void SwitchHomeButton(bool isHomeButton) override { heard += isHomeButton ? "home " : "no home "; }
    void ShowFieldUIElements() override { heard += "elements "; }
    void HideFieldUIElements() override { heard += "no elements "; }
    void RepositionChatTable() override { heard += "chat placed "; }
    void InitializeGameMenu() override { heard += "game menu "; }
    std::string heard;
};

TEST(HidingTest, TheFieldMenuHidesItsElementsWhileAnyWindowRequestsIt)
{
    WindowStage stage;
    RegisterFor<TestFieldMenu>(WindowIndex::FieldMenu);
    auto& menu = stage.Open<TestFieldMenu>(WindowIndex::FieldMenu);
    // Drops what was heard during opening, so that only the effects of requests are compared.
    menu.heard.clear();
    auto& user = stage.Root().Add<WindowBase>();
    auto& other = stage.scene.Create("other").Add<WindowBase>();
    using Info = FieldMenuTemporarilyHideInfo;
    // Makes or withdraws one request, lets it take effect, and returns the calls it caused,
    // leaving `heard` empty for the next step.
    const auto after = [&](WindowBase& window, int what, bool wanted) {
        WindowManager::SetTemporarilyHideWindow(window, WindowIndex::FieldMenu, wanted, what);
        stage.Frames();
        return std::exchange(menu.heard, "");
    };
    EXPECT_EQ(after(user, Info::OpenFieldMenuBar, true), "bar open ");
    // Closing wins over the first window's open request, which still stands and takes effect again
    // once this one is withdrawn.
    EXPECT_EQ(after(other, Info::ForceCloseFieldMenuBar, true), "bar closed ");
    EXPECT_EQ(after(other, Info::ForceCloseFieldMenuBar, false), "bar open ");
    EXPECT_EQ(after(user, Info::HideFieldUIElements, true), "no elements ");
    // A second request for something already hidden causes no call; the elements return only when
    // the last one is withdrawn.
    EXPECT_EQ(after(other, Info::HideFieldUIElements, true), "");
    EXPECT_EQ(after(user, Info::HideFieldUIElements, false), "");
    EXPECT_EQ(after(other, Info::HideFieldUIElements, false), "elements ");
    EXPECT_EQ(after(user, 0, true), "chat placed ");
}

TEST(FadeTest, AFadeCanBeAwaitedAndReversed)
{
    WindowStage stage;
    auto& manager = stage.Root().Add<FadeManager>();
    std::string heard;
    manager.Fade().OnFadeOut.Add(manager, [&](UIFade&) { heard += "dark "; });
    manager.Fade().OnFadeIn.Add(manager, [&](UIFade&) { heard += "light "; });
    const Running waiting = manager.StartRoutine(FadeManager::FadeOutAndWait());
    stage.Frames(3);
    EXPECT_TRUE(FadeManager::isFade());
    EXPECT_FALSE(waiting.Done());
    EXPECT_FALSE(FadeManager::FadeOut()) << "the fade is already running";
    stage.Seconds(2);
    EXPECT_TRUE(waiting.Done());
    EXPECT_EQ(std::exchange(heard, ""), "dark ");
    FadeManager::FadeIn();
    // Two frames leave the fade-in unfinished, so the fade-out that follows has to reverse it.
    stage.Frames(2);
    EXPECT_TRUE(FadeManager::FadeOut());
    stage.Seconds(2);
    // No "light " is heard, because the interrupted fade-in never reached its end.
    EXPECT_EQ(heard, "dark ");
    EXPECT_TRUE(manager.Fade().object.Active());
}

} // namespace
} // namespace yondel
