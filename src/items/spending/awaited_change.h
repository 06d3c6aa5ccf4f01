#pragma once
#include "net/messages.h"
#include "ui/window/awaited_answer.h"

#include "engine/routine.h"

namespace yondel {

/// Shows the waiting indicator and watches the inventory, because some servers send only the inventory's update and no
/// reply. Without a reply the wait ends shortly after the update, at the time limit, when the connection is lost, or
/// when the player moves to another place.
class AwaitedChange : public Tracked {
public:
    /// Real seconds to wait for the update after the reply, and for the reply after the update.
    static constexpr float updateTimeLimit = 5, answerAfterUpdateTimeLimit = 2;

    template <class Reply> struct Result {
        std::optional<Reply> reply{}; // none if the server hasn't replied
        bool hasChanged = false;      // the inventory shows the change; stays false if a success changes nothing

        bool Succeeded() const { return reply ? !IsRefusal(*reply) : hasChanged; }
    };

    /// Sends a request that changes what the player owns, and waits for the reply and the inventory's update, in either
    /// order.
    ///     const auto change = co_await AwaitedChange::Send<A2C_response_accessory_enhancement>(request, hasRisen);
    ///     if (change.Succeeded()) ShowResult();
    ///     else if (change.reply) CommonDialogTemplate::TellRefusal(change.reply->result);
    /// `showsChange` says whether the inventory shows the requested change. `paidFailure` is the result code of an
    /// attempt that failed but was paid for, so that its update is awaited too.
    template <class Reply, class Request> static RoutineOf<Result<Reply>> Send(
        Request request, std::function<bool()> showsChange, std::optional<std::uint32_t> paidFailure = {})
    {
        AwaitedChange wait(std::move(showsChange));
        Result<Reply> result;
        result.reply = co_await wait.AnswerOf<Reply>(std::move(request));
        constexpr bool tellsAll = requires(Reply reply) { reply.result.character_info; };
        if (result.reply && !tellsAll && (!IsRefusal(*result.reply) || ResultOf(*result.reply) == paidFailure))
            co_await wait.ForUpdate();
        result.hasChanged = wait.HasChanged();
        co_return result;
    }
    /// Waits only for the reply. Without one, shows an error dialog, unless the inventory shows the change.
    template <class Reply, class Request> RoutineOf<std::optional<Reply>> AnswerOf(Request request) const
    {
        std::optional<Reply> reply;
        if (NetworkManager::ExistSender()) {
            OwnAnswer<Reply> answer;
            Sender().Send(request);
            reply = co_await Await(
                answer, [this] { return IsOver(); }, answerTimeLimit);
            if (!reply && HasChanged() && !HasMovedOn()) answer.GiveUp();
        }
        if (!reply) TellSilence();
        co_return reply;
    }

    /// `replyLimit`: how many seconds the reply may still take after the inventory's update.
    explicit AwaitedChange(std::function<bool()> showsChange, float replyLimit = answerAfterUpdateTimeLimit);
    /// Waits for a reply that other code receives, which then stops this routine. Ends by itself only if no reply
    /// comes.
    Routine ForSilence(bool isTold = true) const;
    bool HasChanged() const { return changedAt.has_value(); }
    bool HasMovedOn() const { return waiting.IsOver(); }
    bool IsOver() const;
    void TellSilence() const;

private:
    Routine ForUpdate() const;

    template <class Reply> static std::uint32_t ResultOf(const Reply& reply)
    {
        if constexpr (requires { reply.reuslt; })
            return reply.reuslt;
        else if constexpr (requires { reply.result.state; })
            return reply.result.state;
        else
            return reply.result;
    }
    template <class Reply> static bool IsRefusal(const Reply& reply)
    {
        return NetworkManager::IsError(ResultOf(reply));
    }

    const Waiting waiting;
    const float replyLimit;
    std::optional<double> changedAt; // in real seconds
};

// Ways to see a requested change in the inventory. Requests whose result is only in the reply need none.

/// For requests that cost this item: whether the player has less of it than when HasSpent was called.
std::function<bool()> HasSpent(std::uint64_t itemCode);
std::function<bool()> HasSpentStones();
/// For requests that cost several kinds of items: whether the player has less of any item than before.
std::function<bool()> HasSpentAnything();
/// For requests that cost nothing and can safely be repeated.
inline bool AnyUpdate() { return true; }

template <class Reply, class Request>
Routine AwaitReply(Request request, std::function<bool()> showsChange, std::function<void()> onChanged)
{
    AwaitedChange wait(std::move(showsChange));
    const bool isAnswered = (co_await wait.AnswerOf<Reply>(std::move(request))).has_value();
    if (!isAnswered && wait.HasChanged()) SafeInvoke(onChanged);
}
/// Runs the routine to its end, even if the caller's window closes before.
void AwaitInBackground(Routine wait);

/// Sends a request whose reply is handled by a model, and shows the waiting indicator. False without a connection.
///     SendAndWait<A2C_response_recovery_mana>(C2A_request_recovery_mana{count}, HasSpentStones());
/// `onChanged` runs if the inventory shows the change but no reply has come.
template <class Reply, class Request>
bool SendAndWait(const Request& request, std::function<bool()> showsChange = {}, std::function<void()> onChanged = {})
{
    if (!NetworkManager::ExistSender()) return false;
    AwaitInBackground(AwaitReply<Reply>(request, std::move(showsChange), std::move(onChanged)));
    return true;
}

} // namespace yondel
