#pragma once
#include "core/platform/widget_web_view.h"
#include "ui/window/window_base.h"

namespace engine {
class UITexture;
}

namespace yondel {

/// A page of the web in a window of its own. Leaving it leads back to the window before it.
class WebWindow : public WindowBase {
public:
    void Setup(std::string newUrl) { url = std::move(newUrl); }
    void OnClickClose();
    void Close() override;

protected:
    void Opened() override;
    void Closed() override;
    virtual void ShowPage(const std::string& address) = 0;
    virtual void HidePage() = 0;
    virtual WebView* View() = 0; // none while there is no page
    std::string url;

private:
    Handlers<&WebWindow::OnClickClose> handlers;
    BackKey<&WebWindow::OnClickClose> backKey;
};

/// Notices, help and event pages.
class UIWebViewWindow final : public WebWindow {
public:
    static void OpenWindow(const std::string& url, std::function<void(UIWebViewWindow&)> onResult = {});
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void ShowPage(const std::string& address) override;
    void HidePage() override;
    WebView* View() override;
    Field<Ref<UIWebView>> webView{"webView"};
};

/// Videos, which are heard instead of the game.
class UIYoutubeWebViewWindow final : public WebWindow {
public:
    static void OpenWindow(const std::string& url, std::function<void(UIYoutubeWebViewWindow&)> onResult = {});
    WindowTag GetTags() const override { return WindowTag::FieldNotYondel; }
    void BackButton();
    void FowordButton();
    void BrowserButton();

private:
    void OnDisappear() override;
    void ShowPage(const std::string& address) override;
    void HidePage() override;
    WebView* View() override;
    Field<Ref<WidgetWebView>> webView{"webView"};
    Handlers<&UIYoutubeWebViewWindow::BackButton, &UIYoutubeWebViewWindow::FowordButton,
        &UIYoutubeWebViewWindow::BrowserButton>
        handlers;
};

/// One picture from the web, closed by a tap.
class UIWebImageViewerWindow final : public WindowBase {
public:
    /// After the window was opened. `onfinished` is called when it closes, whether there was a picture or not.
    void LoadImage(const std::string& url, std::function<void()> onfinished);
    bool IsLoading() const { return download && !download.Done(); }
    void OnClick() { Close(); }
    void Open() override;
    void Close() override;
    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void Closed() override;
    void Show(const HttpResponse& response);
    void Clear();
    Field<Ref<UITexture>> textureUITexture{"textureUITexture"};
    Handlers<&UIWebImageViewerWindow::OnClick> handlers;
    HttpCall download;
    std::function<void()> OnFinished;
};

void RegisterWebWindows();

} // namespace yondel
