#pragma once
#include "core/object_helpers.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

/// Sends a request and returns its reply. There is none without a connection, after the connection is lost, if `isOver`
/// returns true, or after `timeLimit` seconds: pass readTimeLimit for a request that delays the player's arrival in an
/// area.
///     const auto answer = co_await AnswerTo<A2C_response_gps_give_list>(C2A_request_gps_give_list{});
template <class Reply, class Request> RoutineOf<std::optional<Reply>> AnswerTo(
    Request request, std::function<bool()> isOver = {}, float timeLimit = answerTimeLimit)
{
    constexpr float limitAfterOtherAnswer = 2;
    if (!NetworkManager::ExistSender()) co_return std::nullopt;
    OwnAnswer<Reply> answer;
    Sender().Send(request);
    const auto isCut = [&isOver] { return !NetworkManager::ExistSender() || (isOver && isOver()); };
    if (!co_await WaitAtMost(timeLimit, [&] { return answer.Newest() || isCut(); }))
        Log(LogKind::Warning, "no answer to " + std::string(TypeName<Request>()));
    else // the first answer may be a late one to an earlier request
        co_await WaitAtMost(limitAfterOtherAnswer, [&] { return answer.HasCome() || isCut(); });
    // If the server never answers the earlier request, the reply belongs to this one.
    const bool isAnswered = answer.HasCome() || (answer.Newest() && NetworkManager::ExistSender());
    if (!isAnswered) co_return std::nullopt;
    answer.Close();
    co_return answer.Newest();
}

/// Sends the request and returns the server's reply, with the "connecting..." window open meanwhile.
template <class Reply, class Request>
RoutineOf<std::optional<Reply>> WaitForAnswerTo(Request request, float timeLimit = answerTimeLimit)
{
    const Waiting waiting;
    co_return co_await AnswerTo<Reply>(std::move(request), {}, timeLimit);
}

} // namespace yondel
