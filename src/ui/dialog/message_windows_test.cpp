/*
 * Tests windows, dialogs, icons, the loading screen and the countdown on a WindowStage. A test
 * opens something through its public functions, lets frames pass, taps handlers by name and
 * compares the texts of labels. Callbacks add words to a string that std::exchange reads and
 * empties, so an expectation sees only what was heard since the last one. Tables, device and icon
 * textures come from test doubles, and where a test fills a TestMaster, it does so before it
 * creates the stage.
 */
#include "boot/scene_loading.h"
#include "field/map/weather/local_season.h"
#include "masterdata/testing/test_master.h"
#include "ui/dialog/message_windows.h"
#include "ui/layout/icon.h"
#include "ui/motion/running_numbers.h"
#include "ui/window_stage.h"

#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(MessageWindowsTest, ANewInputDialogCancelsTheOpenOne)
{
    WindowStage stage;
    std::string heard;
    // Both callbacks put the dialog's name into the string, so it shows which request was answered
    // and in which order.
    const auto ask = [&](std::string name, bool close) {
        UICommonInputDialog::Open({.title = name,
            .charaLimit = 5,
            .onConfirm = [&heard, name](const std::string& text) { heard += name + "=" + text + " "; },
            .onCancel = [&heard, name] { heard += name + " cancelled "; },
            .closeOnConfirm = close});
        stage.Frames(3);
    };
    const auto open = [] { return WindowManager::GetWindow(WindowIndex::CommonInputDialog)->IsOpen(); };
    ask("guild", false);
    stage.Get<UIInput>("uIInput").SetValue("Oak");
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(std::exchange(heard, ""), "guild=Oak ");
    EXPECT_TRUE(open()) << "the caller has yet to accept the text";

    // The guild dialog is still open, because its request doesn't close on confirm. Opening the
    // next one therefore cancels it.
    ask("hero", true);
    EXPECT_EQ(std::exchange(heard, ""), "guild cancelled ");
    EXPECT_EQ(stage.Text("titleLabel"), "hero");
    EXPECT_EQ(stage.Get<UIInput>("uIInput").Value(), "") << "the first dialog's text must be gone";
    // Nothing was typed, so the callback gets an empty text, and closeOnConfirm closes the dialog.
    stage.Tap("OnClickConfirm");
    EXPECT_EQ(std::exchange(heard, ""), "hero= ");
    EXPECT_FALSE(open());

    // A callback may open the dialog again.
    UICommonInputDialog::Open({.onCancel = [&] { ask("really not?", true); }});
    stage.Frames();
    // The dialog closes before onCancel runs. In the opposite order, the question that the
    // callback opens would be closed at once.
    stage.Tap("OnClickCancel");
    EXPECT_TRUE(open());
    EXPECT_EQ(stage.Text("titleLabel"), "really not?");
    EXPECT_EQ(heard, "");
}

TEST(MessageWindowsTest, BannersAndPopupsCloseWhenTheirAnimationEnds)
{
    WindowStage stage;
    UIWarningMessageWindow::OpenWarningMessageWindow("Storm!");
    stage.Frames(3);
    EXPECT_EQ(stage.Text("messageLabel"), "Storm!");
    auto& window = *WindowManager::GetWindow(WindowIndex::WarningMessageWindow);
    // Sends by hand the message that the banner's animation sends at its end.
    window.object.Send("OnAnimationFinished");
    stage.Frames();
    EXPECT_FALSE(window.IsOpen());

    SceneObject& parent = stage.Make(R"({ "components": [ { "type": "UIPanel" } ] })");
    UIOverflowPopup::CreateOverflowPopup(parent, UIOverflowPopup::Type::ITEM_BUY);
    stage.Frames(2);
    EXPECT_EQ(stage.scene.All<UIOverflowPopup>().size(), 0u) << "without a clip there is nothing to wait for";
}

TEST(CommonDialogTest, OpensTheSupportFormAndTheShopForAvailableYondelFacilities)
{
    ScriptedPlatform platform;
    TestMaster master;
    // The placeholders are numbered by argument, not by position: {0} is the level and {1} the
    // name, which gives "Forge needs level 5".
    master.Set(&YondelDatabase::StringTable, {{"DIC_CMN_NOT_RELEASED_FACILITY", "{1} needs level {0}"}});
    master.Set(&YondelDatabase::YondelFacilityTable, {{7, {.name = "Forge", .evolitionUnlockYondelLevel = 5}}});
    // The address takes three details of the device. The space in "Test phone" has to arrive as
    // %20.
    master.Set(&YondelDatabase::GameSettings,
        {{"OFFICIAL_MAIL_FORM", master.Rows<std::string_view>({"https://help/?m={0}&n={1}&p={2}"})}});
    WindowStage stage;
    CommonDialogManager::Open_OfficialMailForm();
    EXPECT_EQ(platform.device.opened.back(), "https://help/?m=Test%20phone&n=Local&p=Android");

    std::string heard;
    const auto check = [&](std::uint64_t facility) {
        // Each of the four callbacks records its own word, so the returned string names the branch
        // taken and would also show a second call.
        const auto say = [&](const char* what) { return [&heard, what] { heard += what; }; };
        CommonDialogManager::CheckInstalledYondelFacility(
            facility, say("installed "), say("owned "), say("sold "), say("too early "));
        return std::exchange(heard, "");
    };
    // Facility 7 is held back by its unlock level of 5. Facility 8 has no row in the table, and
    // the shop is expected to open for it.
    EXPECT_EQ(check(7), "too early ");
    EXPECT_EQ(stage.DialogText(), "Forge needs level 5");
    EXPECT_EQ(check(8), "sold ");
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::ShopWindow));
}

/// Icon textures load only when the test calls Arrive.
class IconTest : public testing::Test {
protected:
    IconTest()
    {
        SetAssetSource({}, [this](const std::string& path, auto loaded) {
            // Keeps the request with its callback, in the order of asking. The trailing void()
            // lets the lambda return here without a value; other assets are answered at once with
            // null.
            if (path.starts_with("UI/Icon_Texture")) return asked.emplace_back(path, loaded), void();
            loaded(nullptr);
        });
    }
    // The source's lambda holds a pointer to this fixture, so it is replaced before the members
    // go.
    ~IconTest() override { SetAssetSource({}); }
    void Arrive(std::size_t index, bool exists, int size = 8)
    {
        asked[index].second(exists ? std::make_shared<Texture>(Image(size, size), asked[index].first) : nullptr);
    }
    std::vector<std::pair<std::string, std::function<void(std::shared_ptr<Asset>)>>> asked;
    WindowStage stage;
};

TEST_F(IconTest, ALatePictureOfThePreviousItemIsNotShown)
{
    auto& icon = *stage.Make(R"({ "components": [ { "type": "UIPanel" }, { "type": "UIIcon" } ] })").Get<UIIcon>();
    icon.Set(IconData{.type = 10, .code = 1});
    stage.Frames(2);
    icon.Set(IconData{.type = 10, .code = 2});
    ASSERT_EQ(asked.size(), 2u);
    // Answers the second request first. The answer for code 1 then comes too late and must leave
    // the picture of code 2 in place.
    Arrive(1, true);
    Arrive(0, true);
    const auto picture = [&] { return icon.IconSettings()->IconSprite()->GetAtlas()->texture->path; };
    EXPECT_EQ(picture(), "UI/Icon_Texture/10/10_2.png");
    EXPECT_FALSE(icon.IsLoading());

    icon.Set(IconData{.type = 10, .code = 3});
    EXPECT_TRUE(icon.IsLoading());
    // A missing picture leads to a fourth request, for code 999999999 of the same type, and until
    // that arrives the icon counts as loading.
    Arrive(2, false);
    ASSERT_EQ(asked.size(), 4u);
    // Size 4 differs from the 8 of the earlier pictures, so a region left over from them would be
    // noticed.
    Arrive(3, true, 4);
    EXPECT_EQ(picture(), "UI/Icon_Texture/10/10_999999999.png");
    EXPECT_EQ(icon.IconSettings()->IconSprite()->GetAtlas()->Find("L_10")->region.Width(), 4)
        << "the whole picture, whatever the size of the previous one";
}

TEST(SceneLoadingTest, ShowsProgressAndTheTipsForTheSceneChange)
{
    TestMaster master;
    master.Set(&YondelDatabase::StringTable, {{"DIC_CMN_PERCENT_FORMAT1", "{0}%"}});
    // Tips a and c fit a change of area, and b only the way from title to game. Tip d has the area
    // flag too, but its degreeOfProgress of 5 keeps it out here.
    master.Set(&YondelDatabase::LoadingTipsTable,
        {{.text = "a", .title = "A", .flagSceneChangeArea = 1}, {.text = "b", .title = "B", .flagSceneTitleToGame = 1},
            {.text = "c", .title = "C", .flagSceneChangeArea = 1},
            {.text = "d", .title = "D", .flagSceneChangeArea = 1, .degreeOfProgress = 5}});
    RegisterComponent<LocalSeasonLoading>();
    WindowStage stage;
    auto& loading = stage.Open<UISceneLoading>();
    using Scene = UISceneLoading::GameSceneType;
    loading.SetGameSceneType(Scene::Field, Scene::Field);
    stage.Frames(2);
    // Either fitting tip may come first. The tap must then show the other one, so "AC" and "CA"
    // are both right.
    std::string seen = stage.Text("titleLabel");
    stage.Tap("OnClickNextTips");
    seen += stage.Text("titleLabel");
    EXPECT_TRUE(seen == "AC" || seen == "CA") << seen;
    // The second letter of the string is the tip shown last, and it must survive the repeated
    // call.
    loading.SetGameSceneType(Scene::Field, Scene::Field);
    EXPECT_EQ(stage.Text("titleLabel"), seen.substr(1)) << "the same change keeps its tip";
    loading.SetGameSceneType(Scene::Title, Scene::Field);
    EXPECT_EQ(stage.Text("titleLabel"), "B");

    // With true the label jumps to the value. Without it the bar runs there over time: still short
    // of 100% after the next frames, but arrived within 10 seconds.
    loading.SetProgress(0.5f, true);
    EXPECT_EQ(stage.Text("loadingProgressBarLabel"), "50%");
    loading.SetProgress(1);
    stage.Frames();
    EXPECT_NE(stage.Text("loadingProgressBarLabel"), "100%");
    stage.Seconds(10);
    EXPECT_EQ(stage.Text("loadingProgressBarLabel"), "100%");
}

TEST(RemainingTimeTest, ACountdownShowsTheUnitsOfItsFormat)
{
    TestMaster master;
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_CMN_TIME_FORMAT", "{0}:{1}"}, {"DIC_CMN_TIME_HMS_FORMAT", "{0}h{1}:{2}"},
            {"DIC_REMAINING_EVENT_TIME_DHM_FORMAT", "{0}d{1}h{2}m"}, {"DIC_REMAINING_EVENT_TIME_HM_FORMAT", "{0}h{1}m"},
            {"DIC_REMAINING_EVENT_END_TIME_M_FORMAT", "{0}m"}, {"DIC_CMN_TIME_REMAIN_FORMAT_DAYS", "{0} days"},
            {"DIC_CMN_TIME_REMAIN_FORMAT_HOURS_MINUTUS", "{0} h {1} m"}});
    WindowStage stage;
    auto& time = stage.Open<UIRemainingTime>();
    using Format = UIRemainingTime::FormatType;
    constexpr std::uint64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;
    const auto shown = [&](std::uint64_t remaining, Format format) {
        // The extra half second absorbs the time that passes until the label is read, as the
        // display rounds down: 303.5 seconds show as 5:3.
        time.Set(ServerClock::GetInstance().Now() + remaining + second / 2, format);
        stage.Frames();
        return stage.Text("timeLabel");
    };
    EXPECT_EQ(shown(5 * minute + 3 * second, Format::Common), "5:3");
    // Hours aren't carried over into days in this format, so 26 hours stay 26.
    EXPECT_EQ(shown(26 * hour + 3 * second, Format::Common), "26h0:3");
    // The largest unit left picks the text: days, hours and minutes, then hours and minutes, then
    // minutes alone.
    EXPECT_EQ(shown(2 * day + hour, Format::PerPlayerEventEndTime), "2d1h0m");
    EXPECT_EQ(shown(3 * hour + minute, Format::PerPlayerEventEndTime), "3h1m");
    EXPECT_EQ(shown(9 * minute, Format::PerPlayerEventEndTime), "9m");
    // As long as whole days remain, the weekly format drops the hour.
    EXPECT_EQ(shown(2 * day + hour, Format::WeeklyMissionLimitTime), "2 days");
    EXPECT_EQ(shown(5 * hour, Format::WeeklyMissionLimitTime), "5 h 0 m");

    int expired = 0;
    time.OnExpired = [&] { ++expired; };
    EXPECT_EQ(shown(second, Format::Common), "0:1");
    // Moves the clock past the 1.5 seconds that were left. OnExpired must run once, although
    // frames go on for a whole second.
    ServerClock::GetInstance().Set(ServerClock::GetInstance().Now() + 5 * second);
    stage.Seconds(1);
    EXPECT_EQ(stage.Text("timeLabel"), "--:--");
    EXPECT_EQ(expired, 1);
    // The clock is shared by the whole process, so the shift would otherwise reach later tests.
    ServerClock::GetInstance().Reset();
}

} // namespace
} // namespace yondel
