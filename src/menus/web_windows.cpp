/*
 * Shows web pages and pictures in windows that are deleted once closed. For a page, OpenWebWindow
 * sets the address before Open, because Opened passes it to ShowPage; the page windows adapt their
 * different view components through ShowPage, HidePage and View. The picture window downloads its
 * content instead, and reports back when it closes. RegisterWebWindows ties the window types to
 * their indexes.
 */
#include "menus/web_windows.h"

#include "input_sound/sound/sound_manager.h"
#include "resources/resources_manager.h"
#include "ui/window/window_manager.h"

#include "engine/graphics/texture.h"
#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "engine/ui/ui_texture.h"

namespace yondel {
namespace {

// The address is copied into the callback, so it stays valid even if the window is created after
// the caller's string is gone. onResult runs after Open and can work with the opened window.
template <class Window>
void OpenWebWindow(WindowIndex index, const std::string& url, std::function<void(Window&)> onResult)
{
    WindowManager::PerformedToCreateAndWindow<Window>(
        [url, onResult = std::move(onResult)](Window& window) {
            window.Setup(url);
            window.Open();
            SafeInvoke(onResult, window);
        },
        index);
}

} // namespace

void WebWindow::Opened()
{
    WindowBase::Opened();
    ShowPage(url);
    if (WebView* view = View()) {
        // If the view itself asks to close, the whole window closes with it. The Ref guards
        // against a window that is gone before the view.
        view->mayClose = [self = Ref(this)] {
            if (self) self->OnClickClose();
            return true;
        };
    }
}

void WebWindow::OnClickClose()
{
    // previousWindow is emptied and kept in a local before Close, so the earlier window is opened
    // once, even if closing leads to the deletion of this object.
    const auto before = std::exchange(previousWindow, std::nullopt);
    Close();
    if (before) WindowManager::Open(*before);
}

void WebWindow::Close()
{
    // The callback goes first, so hiding the page can't lead back into OnClickClose.
    if (WebView* view = View()) view->mayClose = nullptr;
    HidePage();
    WindowBase::Close();
}

void WebWindow::Closed()
{
    WindowBase::Closed();
    if (ThisWindowIndex) WindowManager::Delete(*ThisWindowIndex);
}

void UIWebViewWindow::OpenWindow(const std::string& url, std::function<void(UIWebViewWindow&)> onResult)
{
    OpenWebWindow<UIWebViewWindow>(WindowIndex::WebViewWindow, url, std::move(onResult));
}
void UIWebViewWindow::ShowPage(const std::string& address)
{
    // Fetched for the first page and then kept; until then View gives null and HidePage does
    // nothing.
    if (!webView) webView = &object.Need<UIWebView>();
    webView->OpenWebView(address);
}
void UIWebViewWindow::HidePage()
{
    if (webView) webView->CloseWebView();
}
WebView* UIWebViewWindow::View() { return webView ? webView->WebViewInstance() : nullptr; }

void UIYoutubeWebViewWindow::OpenWindow(const std::string& url, std::function<void(UIYoutubeWebViewWindow&)> onResult)
{
    OpenWebWindow<UIYoutubeWebViewWindow>(WindowIndex::YoutubeWebViewWindow, url, std::move(onResult));
}
void UIYoutubeWebViewWindow::ShowPage(const std::string& address)
{
    if (!webView) webView = &object.Need<WidgetWebView>();
    webView->Open(address);
    if (const auto& sound = SoundManager::GetInstance()) sound->Mute();
}
void UIYoutubeWebViewWindow::HidePage()
{
    if (webView) webView->Close();
}
void UIYoutubeWebViewWindow::OnDisappear()
{
    if (const auto& sound = SoundManager::GetInstance()) sound->Unmute();
}
WebView* UIYoutubeWebViewWindow::View() { return webView ? &webView->WebViewInstance() : nullptr; }
void UIYoutubeWebViewWindow::BackButton()
{
    if (WebView* view = View()) view->Back();
}
void UIYoutubeWebViewWindow::FowordButton()
{
    if (WebView* view = View()) view->Forward();
}
void UIYoutubeWebViewWindow::BrowserButton() { Platform::Current().device->OpenUrl(url); }

void UIWebImageViewerWindow::Open()
{
    WindowBase::Open();
    Clear();
}

// onfinished is only stored here; it runs when the window closes, not when the picture arrives.
// Open clears the picture, so call this after it.
void UIWebImageViewerWindow::LoadImage(const std::string& url, std::function<void()> onfinished)
{
    OnFinished = std::move(onfinished);
    // A public picture: like the movies beside it, it may come from a server without encryption.
    download = Platform::Current().http.Start(
        {.url = url, .allowPlain = true}, [this](const HttpResponse& response) { Show(response); });
}

void UIWebImageViewerWindow::Show(const HttpResponse& response)
{
    if (!response.Ok() || !textureUITexture) return;
    try {
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(response.body.data());
        // Decoding comes before the texture is set, so a picture that can't be decoded changes
        // nothing on the screen and leaves a warning in the log.
        textureUITexture->SetTexture(std::make_shared<Texture>(DecodeImage({bytes, response.body.size()}, "picture")));
        textureUITexture->SetEnabled(true);
    } catch (const Error& error) {
        Log(LogKind::Warning, error.what());
    }
}

void UIWebImageViewerWindow::Clear()
{
    if (!textureUITexture) return;
    textureUITexture->SetTexture(nullptr);
    textureUITexture->SetEnabled(false);
}

void UIWebImageViewerWindow::Close()
{
    // The download is cancelled first, because its callback holds a bare this. OnFinished is
    // emptied as it is taken, so closing twice calls it only once.
    download.Cancel();
    Clear();
    SafeInvoke(std::exchange(OnFinished, nullptr));
    WindowBase::Close();
}

void UIWebImageViewerWindow::Closed()
{
    WindowBase::Closed();
    if (ThisWindowIndex) WindowManager::Delete(*ThisWindowIndex);
}

void RegisterWebWindows()
{
    RegisterComponent<UIWebView>();
    RegisterComponent<WidgetWebView>();
    RegisterFor<UIWebViewWindow>(WindowIndex::WebViewWindow);
    RegisterFor<UIYoutubeWebViewWindow>(WindowIndex::YoutubeWebViewWindow);
    RegisterFor<UIWebImageViewerWindow>(WindowIndex::WebImageViewerWindow);
}

} // namespace yondel
