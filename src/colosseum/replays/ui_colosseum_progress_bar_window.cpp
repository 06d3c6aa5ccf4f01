/*
 * Passes a fraction and a message from static calls on to the open progress window, which shows
 * the fraction both as a bar and as a percentage.
 */
#include "colosseum/replays/ui_colosseum_progress_bar_window.h"

#include "ui/widget/label_text.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Self = UIColosseumProgressBarWindow;

Self::UIColosseumProgressBarWindow() = default;

void Self::SetProgress(float progress)
{
    if (auto* window = WindowManager::GetWindow<UIColosseumProgressBarWindow>()) window->Show(progress);
}

void Self::SetMessage(const std::string& message)
{
    if (auto* window = WindowManager::GetWindow<UIColosseumProgressBarWindow>())
        UIUtility::SetLabelText(window->messageLabel, message);
}

void Self::Show(float progress)
{
    // The cast drops the decimals, so 0.999 shows 99, and 100 needs a progress of 1.
    SetTextKey(percentLabel, "DIC_CMN_PERCENT_FORMAT1", static_cast<int>(progress * 100));
    UIUtility::SetProgressBarValue(progressbar, progress);
}

} // namespace yondel
