#include "core/platform/ui_web_view.h"

#include "core/platform/graphics_config.h"
#include "core/settings/game_settings_helper.h"

#include "engine/platform/scripted.h"
#include "engine/scene.h"
#include "engine/screen.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(UIWebView, BuildsAddresses)
{
    GameSettingsHelper::SetSource([](std::string_view key) -> GameSettingsHelper::Row {
        if (key == "WEBVIEW_PATH_SHIPPING") return std::vector<std::string_view>{"https://a.example/"};
        if (key == "WEBVIEW_IN_GAME_ADD_PATH") return std::vector<std::string_view>{"?{{g}}"};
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

TEST(UIWebView, ShowsAPageUntilItsObjectIsGone)
{
    ScriptedPlatform platform;
    Scene scene;
    const Vec2 before = ScreenSize();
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
    view.onMessage({"openurl", {{"scheme", "https"}}});
    view.onMessage({"close", {{"scheme", "https"}, {"hostpath", "d.example"}}});
    EXPECT_EQ(platform.device.opened, std::vector<std::string>{"https://b.example/c"});

    web.CloseWebView();
    EXPECT_FALSE(view.shown);
    scene.Destroy(&window);
    scene.Frame(0.1f);
    EXPECT_TRUE(platform.webViews.open.empty());
    SetScreenSize(before);
}

} // namespace
} // namespace yondel
