/*
 * Announces changes of a battle power. The window queues each change it hears of, and Play then
 * shows the rising or the falling view and starts its count.
 */
#include "battle/formations/ui_battle_power_notification.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

using UIUtility::SetLabelText;

// The info comes by value because the routine goes on after the caller has returned.
Routine UIBattlePowerNotificationView::CountUp(BattlePowerNotificationInfo info)
{
    SetLabelText(battlePowerKindLabel, info.NotificationKindString());
    SetLabelText(battlePowerDiffLabel, info.DiffBattlePowerString());
    SetLabelText(battlePowerLabel, info.CurrentBattlePowerString(0));
    co_await Seconds(countupWaitingDuration);
    // A duration of 0 skips the loop, so nothing is divided by it. With 0.5 and frames of 0.2 the
    // shares are 0, 0.4 and 0.8; the exact end is set after the loop.
    for (float time = 0; time < countupDuration; time += object.GetScene().time.delta) {
        SetLabelText(battlePowerLabel, info.CurrentBattlePowerString(time / countupDuration));
        co_await NextFrame();
    }
    SetLabelText(battlePowerLabel, info.CurrentBattlePowerString(1));
}

void UIBattlePowerNotification::Play(const BattlePowerNotificationInfo& info, UINotificationManager::Finish finish)
{
    // Reports the end at once, since no slide will run to report it.
    if (!info.IsNeedNotification()) return SafeInvoke(finish);
    UIUtility::SetActive(plusView, info.IsPositive());
    UIUtility::SetActive(minusView, !info.IsPositive());
    SlidingNotice::Play(std::move(finish));
    // An earlier count would go on writing to the same labels.
    counting.Stop();
    const auto& view = info.IsPositive() ? plusView : minusView;
    if (view && object.Active()) counting = StartRoutine(view->CountUp(info));
}

void UIBattlePowerNotificationWindow::OnAppear()
{
    Hear(BattlePowerNotificationModel::Instance().OnBattlePowerNotify, [this](const BattlePowerNotificationInfo& info) {
        using Notice = UIBattlePowerNotification;
        UINotificationManager::Enqueue<&Notice::Play, &Notice::Stop, Notice>(
            UINotificationManager::NotificationType::BattlePower, battlePowerNotification, info);
    });
}

} // namespace yondel
