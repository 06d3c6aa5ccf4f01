/*
 * Shows one line at a time in a window that closes after a set time or on a tap. Request passes
 * through the window manager to Show, which fills the widgets and calls Open to start the timer.
 */
#include "social/talk/ui_real_time_talk_balloon.h"

#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

void UIRealTimeTalkBalloon::Request(const std::string& text, const std::optional<IconData>& icon,
    bool isEnabledClickClose, std::function<void()> onClosed)
{
    WindowManager::PerformedToCreateAndWindow<UIRealTimeTalkBalloon>([=](UIRealTimeTalkBalloon& balloon) {
        // The callback runs even if nothing is shown, so that a caller waiting for the end can go
        // on.
        if (UIYondelAlertRazuz::IsEventStacked()) return SafeInvoke(onClosed);
        if (onClosed) OnceClosed(balloon, onClosed);
        balloon.Show(text, icon, isEnabledClickClose);
    });
}

void UIRealTimeTalkBalloon::Show(const std::string& text, const std::optional<IconData>& icon, bool isEnabledClickClose)
{
    UIUtility::SetActive(closeButton, isEnabledClickClose);
    textLabel->SetText(UITextAnalysis::Analysis(text));
    Open();
    if (icon)
        characterIcon->Set(icon);
    else
        characterIcon->Clear();
}

void UIRealTimeTalkBalloon::Open()
{
    WindowBase::Open();
    if (!IsOpen()) return;
    // Without this, a line opened 2 s after another would inherit the old timer and vanish after 1
    // s.
    AutoCloseRoutine.Stop();
    AutoCloseRoutine = StartRoutine(AutoClose());
    if (auto* guide = IfOpen<UIYondelAlertRazuz>()) guide->Clear();
}

Routine UIRealTimeTalkBalloon::AutoClose()
{
    co_await Seconds(autoCloseTime);
    Close();
}

} // namespace yondel
