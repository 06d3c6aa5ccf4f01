#pragma once
#include "protocol/dispatcher.h"
#include "protocol/sender.h"

namespace yondel {

/// Dispatches the messages of the game servers. It outlives every connection. Models and windows use Hear (hearing.h);
/// others subscribe here:
///     Receiver().On<A2C_pong, &ServerTime::OnRecvPongDown>(*this);
protocol::DispatcherClient& Receiver();

/// Sends messages with the next frame, in the order of the calls. Without a connection it does nothing:
///     Sender().Send(C2A_request_mail_get_list{.begin = 0, .end = 50});
protocol::SenderClient& Sender();

} // namespace yondel
