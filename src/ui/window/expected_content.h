#pragma once
#include "core/object_helpers.h"
#include "net/answers.h"
#include "net/message_handlers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"
#include "ui/window/window_manager.h"

namespace yondel {

/// "connecting...": shown while this object exists. The player can still go on or leave.
class ConnectingSign {
public:
    ConnectingSign()
    {
        ++count;
        WindowManager::PerformedToCreateAndWindow<Indicator>([](Indicator& window) {
            if (count == 0) return; // ended before the window had loaded
            window.SetMessage("connecting...");
            WindowBase::OpenWnd(&window);
        });
    }
    ~ConnectingSign()
    {
        if (--count == 0) Indicator::CloseWnd();
    }
    ConnectingSign(const ConnectingSign&) = delete;

private:
    static inline int count = 0;
};

/// Shows a ConnectingSign if this reply takes a while. For windows whose content comes with the reply.
///     StartRoutine(ShowWaitFor<A2C_response_raid_history>());
template <class Reply> Routine ShowWaitFor()
{
    constexpr float unnoticed = 0.3f;
    if (!NetworkManager::ExistSender()) co_return;
    bool hasCome = false;
    const MessageListener listener;
    Receiver().On<Reply>(listener, [&hasCome](const Reply&) { hasCome = true; });
    if (co_await WaitAtMost(unnoticed, [&hasCome] { return hasCome; })) co_return;
    const ConnectingSign sign;
    co_await WaitAtMost(answerTimeLimit, [&hasCome] { return hasCome || !NetworkManager::ExistSender(); });
}

} // namespace yondel
