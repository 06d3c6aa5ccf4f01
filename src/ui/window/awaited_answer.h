#pragma once
#include "core/object_helpers.h"
#include "net/message_handlers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

#include <optional>

namespace yondel {

/// Sends a request and gives its answer; none without a connection, when that is lost, or when the server keeps silent.
///     const auto answer = co_await AnswerTo<A2C_response_daily_announce>(C2A_request_daily_announce{});
template <class Reply, class Request> RoutineOf<std::optional<Reply>> AnswerTo(Request request)
{
    constexpr float patience = 10;
    std::optional<Reply> answer;
    if (!NetworkManager::ExistSender()) co_return answer;
    const MessageListener listener;
    Receiver().On<Reply>(listener, [&answer](const Reply& reply) { answer = reply; });
    Sender().Send(request);
    co_await WaitAtMost(patience, [&answer] { return answer || !NetworkManager::ExistSender(); });
    if (!answer) Log(LogKind::Warning, "no answer to " + std::string(TypeName<Request>()));
    co_return answer;
}

/// The same while the game shows that it waits.
template <class Reply, class Request> RoutineOf<std::optional<Reply>> WaitForAnswerTo(Request request)
{
    const Waiting waiting;
    co_return co_await AnswerTo<Reply>(std::move(request));
}

} // namespace yondel
