#pragma once
#include "boot/game_main_object.h"
#include "core/object_helpers.h"
#include "net/answers.h"

namespace yondel {

/// News that the server tells only once, such as the prizes of a day. The player's arrival in an area doesn't wait long
/// for them, and a battle can interrupt their windows. So the request outlives the arrival, and news that the player
/// hasn't seen are kept for the next one.
template <class Reply> class News {
public:
    /// Sends the request, unless the last one may still be answered. `onReply` is called as soon as the reply comes.
    ///     prizes.Ask(AnswerTo<A2C_response_get_login_bonus>(C2A_request_get_login_bonus{}));
    void Ask(RoutineOf<std::optional<Reply>> request, std::function<void(const Reply&)> onReply = {})
    {
        if (asking.Done())
            asking = GameMainObject::StartCoroutineFromOutside(Take(std::move(request), std::move(onReply), unseen));
    }
    /// The last reply, until MarkSeen is called. Waits for it for a short time.
    RoutineOf<std::shared_ptr<const Reply>> Unseen() const
    {
        const auto kept = unseen; // this object may end during the wait
        co_await WaitAtMost(readTimeLimit, [request = asking] { return request.Done(); });
        co_return *kept;
    }
    void MarkSeen() { unseen->reset(); }

private:
    using Kept = std::shared_ptr<std::shared_ptr<const Reply>>;

    static Routine Take(RoutineOf<std::optional<Reply>> request, std::function<void(const Reply&)> onReply, Kept unseen)
    {
        const auto reply = co_await request;
        if (!reply) co_return;
        *unseen = std::make_shared<Reply>(*reply);
        SafeInvoke(onReply, *reply);
    }

    Running asking;
    Kept unseen = std::make_shared<std::shared_ptr<const Reply>>();
};

} // namespace yondel
