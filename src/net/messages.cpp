/*
 * Creates receiver and sender on first use and never destroys them, so references stay valid
 * during static destruction.
 */
#include "net/messages.h"

namespace yondel {

protocol::DispatcherClient& Receiver()
{
    static auto& receiver = *new protocol::DispatcherClient;
    return receiver;
}

protocol::SenderClient& Sender()
{
    static auto& sender = *new protocol::SenderClient;
    return sender;
}

} // namespace yondel
