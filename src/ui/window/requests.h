#pragma once
#include "net/messages.h"
#include "net/network_manager.h"
#include "ui/window/communication_waiting.h"

namespace yondel {

/// Sends a request and shows that the game waits; whoever handles the answer calls CommunicationWaiting::CloseWnd.
/// Without a connection it does nothing and answers false.
template <class M> bool SendAndWait(const M& request)
{
    if (!NetworkManager::ExistSender()) return false;
    Sender().Send(request);
    CommunicationWaiting::OpenWnd();
    return true;
}

} // namespace yondel
