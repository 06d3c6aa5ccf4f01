#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows the progress while a replay is uploaded or downloaded. Both functions do nothing if there is no such window.
class UIColosseumProgressBarWindow final : public WindowBase {
public:
    UIColosseumProgressBarWindow(); // defined where its widgets' classes are complete
    static void SetProgress(float progress);
    static void SetMessage(const std::string& message);

private:
    void OnAppear() override { Show(0); }
    void Show(float progress);

    Field<Ref<UILabel>> percentLabel{"percentLabel"}, messageLabel{"messageLabel"};
    Field<Ref<UIProgressBar>> progressbar{"progressbar"};
};

} // namespace yondel
