#pragma once
#include "core/object_helpers.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

/// Sends a request and gives its answer; none without a connection, when that is lost, when `isOver` says so, or when
/// the server keeps silent.
///     const auto answer = co_await AnswerTo<A2C_response_daily_announce>(C2A_request_daily_announce{});
template <class Reply, class Request>
RoutineOf<std::optional<Reply>> AnswerTo(Request request, std::function<bool()> isOver = {})
{
    constexpr float limitAfterOtherAnswer = 2;
    if (!NetworkManager::ExistSender()) co_return std::nullopt;
    OwnAnswer<Reply> answer;
    Sender().Send(request);
    const auto isCut = [&isOver] { return !NetworkManager::ExistSender() || (isOver && isOver()); };
    if (!co_await WaitAtMost(answerTimeLimit, [&] { return answer.Newest() || isCut(); }))
        Log(LogKind::Warning, "no answer to " + std::string(TypeName<Request>()));
    else // the first answer may be a late one to an earlier request
        co_await WaitAtMost(limitAfterOtherAnswer, [&] { return answer.HasCome() || isCut(); });
    if (isCut() && !answer.HasCome()) co_return std::nullopt;
    answer.Close();
    co_return answer.Newest();
}

/// The same while the game shows that it waits.
template <class Reply, class Request> RoutineOf<std::optional<Reply>> WaitForAnswerTo(Request request)
{
    const Waiting waiting;
    co_return co_await AnswerTo<Reply>(std::move(request));
}

} // namespace yondel
