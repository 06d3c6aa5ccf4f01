#pragma once
#include "core/platform/widget_web_view.h"
#include "ui/window/window_base.h"

namespace engine {
class UITexture;
}

namespace yondel {

/// A web page in a window of its own. Leaving it returns to the previous window.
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

/// Plays videos. Their sound replaces that of the game.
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

/// Shows one picture from the web; a tap closes it.
class UIWebImageViewerWindow final : public WindowBase {
public:
    /// Call after opening the window. `onfinished` is called when it closes, with or without a picture.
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
