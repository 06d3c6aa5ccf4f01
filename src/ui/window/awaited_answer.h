#pragma once
#include "core/object_helpers.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/log.h"

namespace yondel {

/// Returns the reply to a request that has just been sent. There is none after the connection is lost, if `isOver`
/// returns true, or after `timeLimit` seconds.
template <class Reply>
RoutineOf<std::optional<Reply>> Await(OwnAnswer<Reply>& answer, std::function<bool()> isOver, float timeLimit)
{
    const auto start = Scene::Current().time.realNow;
    const auto isCut = [&isOver] { return !NetworkManager::ExistSender() || (isOver && isOver()); };
    if (!co_await WaitAtMost(timeLimit, [&] { return answer.Newest() || isCut(); })) {
        Log(LogKind::Warning, "no " + std::string(TypeName<Reply>()));
    } else { // the first reply may be a late one to an earlier request
        const float leastDelay = answer.IsChoosy() ? 8 : 2;
        const auto waited = static_cast<float>(Scene::Current().time.realNow - start);
        const float due = answer.DueAfterNewest(),
                    delay = std::max((waited + due) / 2, leastDelay); // a slow server isn't equally slow each time
        co_await WaitAtMost(std::min(due + delay, timeLimit - waited + leastDelay),
            [&] { return answer.HasCome() || isCut(); });
    }
    // If the server never answers the earlier request, the reply belongs to this one.
    const bool isAnswered = answer.HasCome() || (answer.Newest() && NetworkManager::ExistSender());
    if (!isAnswered) co_return std::nullopt;
    answer.TakeNewest();
    co_return answer.Newest();
}

/// Sends a request and returns its reply, or none in the cases that Await names and without a connection. Pass
/// readTimeLimit for a request that delays the player's arrival in an area. `fits`: see OwnAnswer.
///     const auto answer = co_await AnswerTo<A2C_response_gps_give_list>(C2A_request_gps_give_list{});
template <class Reply, class Request> RoutineOf<std::optional<Reply>> AnswerTo(Request request,
    std::function<bool()> isOver = {}, float timeLimit = answerTimeLimit, typename OwnAnswer<Reply>::Fits fits = {})
{
    if (!NetworkManager::ExistSender()) co_return std::nullopt;
    OwnAnswer<Reply> answer(std::move(fits));
    Sender().Send(request);
    co_return co_await Await(answer, std::move(isOver), timeLimit);
}

/// Sends the request and returns the server's reply, with the "connecting..." window open meanwhile.
template <class Reply, class Request>
RoutineOf<std::optional<Reply>> WaitForAnswerTo(Request request, float timeLimit = answerTimeLimit)
{
    const Waiting waiting;
    co_return co_await AnswerTo<Reply>(std::move(request), {}, timeLimit);
}

} // namespace yondel
