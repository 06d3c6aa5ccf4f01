#pragma once
#include "protocol/dispatcher.h"
#include "protocol/sender.h"

namespace yondel {

/// Dispatches the messages of the game servers. It outlives every connection:
///     Receiver().On<A2C_response_mail_list, &MailModel::OnMailList>(*this);
protocol::DispatcherClient& Receiver();

/// Sends messages with the next frame, in the order of the calls. Without a connection it does nothing:
///     Sender().Send(C2A_request_mail_list{.page = 1});
protocol::SenderClient& Sender();

} // namespace yondel
