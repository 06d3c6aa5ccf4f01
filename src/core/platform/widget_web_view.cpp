/*
 * Shows a web page in the screen area of a widget. Open and Close start routines that wait for
 * isInitialized, which BecomeReady sets one frame after OnStart. Each kind stops only its own
 * earlier routine.
 */
#include "core/platform/widget_web_view.h"

#include "engine/screen.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

void WidgetWebView::OnStart() { StartRoutine(BecomeReady()); }

Routine WidgetWebView::BecomeReady()
{
    co_await NextFrame();
    isInitialized = true;
}

void WidgetWebView::Open(std::string url)
{
    openRoutine.Stop();
    openRoutine = StartRoutine(OpenRoutine(std::move(url)));
}

void WidgetWebView::Close()
{
    closeRoutine.Stop();
    closeRoutine = StartRoutine(CloseRoutine());
}

// The address is taken by value because the routine outlives the call to Open; a reference could
// dangle after the first wait.
Routine WidgetWebView::OpenRoutine(std::string url)
{
    while (!isInitialized) co_await NextFrame();
    const WebViewEdgeInsets insets = GenerateInsets();
    WebView& view = WebViewInstance();
    view.SetMargins(insets.top, insets.left, insets.bottom, insets.right);
    view.Load(url);
    view.Show(UIWebView::fadeSeconds);
}

Routine WidgetWebView::CloseRoutine()
{
    // Waits at least one frame even when ready, unlike OpenRoutine.
    do co_await NextFrame();
    while (!isInitialized);
    WebViewInstance().Hide(UIWebView::fadeSeconds);
}

WebView& WidgetWebView::WebViewInstance() { return object.Need<WebViewComponent>().View(); }

WebViewEdgeInsets WidgetWebView::GenerateInsets() const
{
    const UIWidget* widget = object.Get<UIWidget>();
    if (!widget) return {};
    const auto corners = widget->WorldCorners();
    const Vec2 low = ScreenOf(*this).ToPixels(corners[0]);
    const Vec2 high = ScreenOf(*this).ToPixels(corners[2]);
    const Vec2 screen = ScreenSize();
    // Pixels count from the bottom left, so the top and right margins are measured back from the
    // screen size.
    return {static_cast<int>(screen.y - high.y), static_cast<int>(low.x), static_cast<int>(low.y),
        static_cast<int>(screen.x - high.x)};
}

} // namespace yondel
