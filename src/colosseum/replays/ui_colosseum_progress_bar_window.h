#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// While a replay is uploaded or downloaded. Both calls do nothing without the window.
class UIColosseumProgressBarWindow final : public WindowBase {
public:
    UIColosseumProgressBarWindow(); // where the classes of its widgets are known
    static void SetProgress(float progress);
    static void SetMessage(const std::string& message);

private:
    void OnAppear() override { Show(0); }
    void Show(float progress);

    Field<Ref<UILabel>> percentLabel{"percentLabel"}, messageLabel{"messageLabel"};
    Field<Ref<UIProgressBar>> progressbar{"progressbar"};
};

} // namespace yondel
