#pragma once
#include "core/platform/ui_web_view.h"

namespace yondel {

/// A web page that covers the widget of its object.
class WidgetWebView final : public Component {
public:
    /// Each call replaces an earlier one of the same kind. Open and Close wait until the frame after OnStart, when the
    /// widget's place is known.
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
