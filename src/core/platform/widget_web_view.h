#pragma once
#include "core/platform/ui_web_view.h"

namespace yondel {

/// A page that covers the widget of the same object.
class WidgetWebView final : public Component {
public:
    /// The newest request counts. Both wait for the frame after the start, when the widget has its place.
    void Open(std::string url);
    void Close();
    WebView& WebViewInstance();
    WebViewEdgeInsets GenerateInsets() const;

private:
    void OnStart() override;
    Routine BecomeReady();
    Routine OpenRoutine(std::string url);
    Routine CloseRoutine();
    bool isInitialized = false;
    Running openRoutine, closeRoutine;
};

} // namespace yondel
