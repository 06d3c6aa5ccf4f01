/*
 * Guards a purchase request and runs the wait for its answer as a routine. MayBegin is asked
 * before sending, Begin starts the wait, and End stops it once the answer is there.
 */
#include "shop/purchase_wait.h"

#include "core/platform/network_quality.h"
#include "items/spending/awaited_change.h"
#include "net/network_manager.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

bool PurchaseWait::MayBegin() const
{
    // Refuses without a message of its own, unlike the connection check below.
    if (!waiting.Done() || UIYondelAlertRazuz::AsksToWaitForBattle()) return false;
    if (NetworkManager::ExistSender() && NetworkQualityComponent::CheckNetworkReachability()) return true;
    Tell("DIC_ERROR_COMMUNICATION");
    return false;
}

void PurchaseWait::Begin(std::function<bool()> isPaid, std::function<void()> onGiveUp)
{
    // The wait ends with the scene, which owns the window manager.
    if (const auto& windows = WindowManager::GetInstance())
        waiting = windows->StartRoutine(Wait(std::move(isPaid), std::move(onGiveUp)));
}

void PurchaseWait::End() { waiting.Stop(); }

Routine PurchaseWait::Wait(std::function<bool()> isPaid, std::function<void()> onGiveUp)
{
    {
        // The inner block destroys the change before the callback runs.
        AwaitedChange change(std::move(isPaid));
        co_await change.ForSilence();
    }
    SafeInvoke(onGiveUp);
}

} // namespace yondel
