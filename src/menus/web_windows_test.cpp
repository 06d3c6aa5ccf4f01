/*
 * Runs the web page windows and the picture viewer against a scripted platform and a local HTTP
 * server. Closing takes a few frames, so the tests let some pass before they check the result.
 * Pages are read back from the platform's list of open web views, the picture from the texture
 * that the window shows.
 */
#include "menus/web_windows.h"

#include "ui/window_stage.h"

#include "engine/graphics/image.h"
#include "engine/platform/loopback_http.h"
#include "engine/platform/scripted.h"
#include "engine/ui/ui_texture.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(WebWindows, ClosingAPageReturnsToThePreviousWindow)
{
    ScriptedPlatform platform;
    WindowStage stage;
    RegisterWebWindows();
    UIWebViewWindow::OpenWindow("https://a.example/help");
    stage.Frames(3);
    ASSERT_EQ(platform.webViews.open.size(), 1u);
    EXPECT_EQ(platform.webViews.open[0]->address, "https://a.example/help");
    // The first window must know where to return before it closes, and the second must exist to
    // become active.
    WindowManager::GetWindow(WindowIndex::WebViewWindow)->previousWindow = WindowIndex::YoutubeWebViewWindow;
    WindowManager::Create(WindowIndex::YoutubeWebViewWindow);
    stage.Frames(3);

    // Copied, because calling it closes the window and so takes the page that holds it out of the
    // list.
    const auto mayClose = platform.webViews.open[0]->mayClose;
    EXPECT_TRUE(mayClose());
    stage.Frames(3);
    EXPECT_EQ(WindowManager::GetWindow(WindowIndex::WebViewWindow), nullptr);
    EXPECT_TRUE(WindowManager::IsActiveWindow(WindowIndex::YoutubeWebViewWindow));
    ASSERT_EQ(platform.webViews.open.size(), 1u) << "the page went with its window";
    // Entry 0 is now the page of the second window; -1 is one step back.
    stage.Tap("BackButton");
    EXPECT_EQ(platform.webViews.open[0]->steps, -1);
}

TEST(UIWebImageViewerWindow, ShowsAPictureUntilItIsTapped)
{
    ScriptedPlatform platform;
    LoopbackHttp server;
    const std::vector<std::uint8_t> png = EncodePng(Image(3, 2, Color{1, 0, 0, 1}));
    server.Answer("/picture", {.body = std::string(png.begin(), png.end())});
    server.Answer("/broken", {.body = "no picture"});
    WindowStage stage;
    RegisterWebWindows();
    // Width 0 stands for no texture: the body of /broken is no image, and the server was given no
    // answer for /missing.
    for (const auto& [path, width] : std::map<std::string, int>{{"/picture", 3}, {"/broken", 0}, {"/missing", 0}}) {
        auto& window = stage.Open<UIWebImageViewerWindow>(WindowIndex::WebImageViewerWindow);
        bool isFinished = false;
        window.LoadImage(server.Url(path), [&] { isFinished = true; });
        const UITexture& texture = stage.Get<UITexture>("textureUITexture");
        RunPostedUntil([&] { return !window.IsLoading(); });
        EXPECT_EQ(texture.GetTexture() ? texture.GetTexture()->width : 0, width) << path;
        EXPECT_FALSE(isFinished);
        stage.Tap("OnClick");
        stage.Frames(3);
        EXPECT_TRUE(isFinished);
        EXPECT_EQ(WindowManager::GetWindow(WindowIndex::WebImageViewerWindow), nullptr);
    }
}

} // namespace
} // namespace yondel
