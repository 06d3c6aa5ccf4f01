/*
 * Tests the page addresses and the two components that show pages, UIWebView with fixed margins
 * and WidgetWebView within a widget. A scripted platform records the views, their margins and the
 * addresses opened in the browser. The settings source and the screen size outlive a test, so the
 * tests that change them put them back.
 */
#include "core/platform/widget_web_view.h"

#include "core/platform/graphics_config.h"
#include "core/settings/game_settings_helper.h"

#include "engine/platform/scripted.h"
#include "engine/scene.h"
#include "engine/screen.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(UIWebView, BuildsTheAddressOfEachPage)
{
    // Static storage lets the lambda use the arrays without capturing them.
    static constexpr std::string_view shipping[] = {"https://a.example/"}, inGame[] = {"?{{g}}"};
    GameSettingsHelper::SetSource([](std::string_view key) -> GameSettingsHelper::Row {
        if (key == "WEBVIEW_PATH_SHIPPING") return shipping;
        if (key == "WEBVIEW_IN_GAME_ADD_PATH") return inGame;
        // Without a row for DUEL_TOURNAMENT_URL, the page name falls back to the default given in
        // the code.
        return std::nullopt;
    });
    using enum UIWebView::UrlType;
    EXPECT_EQ(UIWebView::GetUrl(ColosseumMap, "/b", true), "https://a.example/help/duel-colosseum/b?{g}#help6");
    EXPECT_EQ(UIWebView::GetUrl(RazuzGuide, "", false), "https://a.example/polka-guide");
    EXPECT_EQ(UIWebView::GetUrl(DuelTournament, "", false), "https://a.example/event/duel-tournament2020");
    EXPECT_EQ(UIWebView::GetUrl(None, "x", false), "https://a.example/x");
    EXPECT_EQ(UIWebView::GetUrl("y"), "https://a.example/y?{g}");
    GameSettingsHelper::SetSource(nullptr);
}

TEST(UIWebView, ShowsAPageUntilItIsClosedAndOpensItsWebLinksInTheBrowser)
{
    ScriptedPlatform platform;
    Scene scene;
    const Vec2 before = ScreenSize();
    // Half the standard 1920x1080 on both axes, so the margins 50, 10, 10, 10 become 25, 5, 5, 5.
    SetScreenSize({960, 540});
    DeviceDisplay::Initialize();
    SceneObject& window = scene.Create("window");
    UIWebView& web = window.Add<UIWebView>();
    web.OpenWebView("https://a.example");
    ASSERT_EQ(platform.webViews.open.size(), 1u);
    ScriptedWebViews::View& view = *platform.webViews.open[0];
    EXPECT_EQ(view.margins, (std::vector{25, 5, 5, 5}));
    EXPECT_TRUE(view.shown);

    view.onMessage({"openurl", {{"scheme", "https"}, {"hostpath", "b.example/c"}}});
    view.onMessage({"openurl", {{"scheme", "file"}, {"hostpath", "/etc/passwd"}}});
    // This one lacks its hostpath, and the next has another path than "openurl", so neither yields
    // an address.
    view.onMessage({"openurl", {{"scheme", "https"}}});
    view.onMessage({"close", {{"scheme", "https"}, {"hostpath", "d.example"}}});
    EXPECT_EQ(platform.device.opened, std::vector<std::string>{"https://b.example/c"});

    web.CloseWebView();
    // Closing hides the view but keeps it. It goes away with its object, so `view` must not be
    // used after the Destroy below.
    EXPECT_FALSE(view.shown);
    scene.Destroy(&window);
    scene.Frame(0.1f);
    EXPECT_TRUE(platform.webViews.open.empty());
    SetScreenSize(before);
}

TEST(WidgetWebView, ShowsItsPageWithinTheBoundsOfItsWidget)
{
    ScriptedPlatform platform;
    UIStage stage(960, 540);
    SceneObject& page = stage.Make(R"({ "name": "page", "position": [100, 50, 0],
        "components": [ { "type": "UIPanel" }, { "type": "UIWidget", "width": 600, "height": 400 } ] })");
    WidgetWebView& web = page.Add<WidgetWebView>();
    web.Open("https://a.example/old");
    web.Open("https://a.example");
    // Neither call has made a view yet, as both wait for the widget to be ready. The second Open
    // stopped the first, so only its address is loaded.
    EXPECT_TRUE(platform.webViews.open.empty());
    stage.Frames(3);
    ASSERT_EQ(platform.webViews.open.size(), 1u);
    const ScriptedWebViews::View& view = *platform.webViews.open[0];
    EXPECT_EQ(view.address, "https://a.example");
    // The stage shows 1080 units on 540 pixels, so the widget measures 300x200 pixels around (530,
    // 295). Its corners are (380, 195) and (680, 395), which leaves 540 - 395 = 145 at the top and
    // 960 - 680 = 280 at the right.
    EXPECT_EQ(view.margins, (std::vector{145, 380, 195, 280}));
    web.Close();
    stage.Frames(2);
    EXPECT_FALSE(view.shown);
}

} // namespace
} // namespace yondel
