#pragma once
#include "core/scope_exit.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/routine.h"

namespace yondel {

/// A request that changes what the player owns. The indicator turns until the answer and the update of the inventory
/// have both come, in either order; a refusal, a lost connection, a move to another place, a time limit and the end of
/// the routine end it, too. Some servers send nothing but the update, so a result is shown from the inventory.
///     const auto change = co_await AwaitedChange::Send<A2C_response_accessory_enhancement>(request, hasRisen);
///     if (change.Succeeded()) ShowResult();
///     else if (change.reply) CommonDialogTemplate::TellRefusal(change.reply->result);
class AwaitedChange : public Tracked {
public:
    /// In real seconds. When nothing comes in time the player is told.
    static constexpr float answerTimeLimit = 30, updateTimeLimit = 5, answerAfterUpdateTimeLimit = 2;

    template <class Reply> struct Result {
        std::optional<Reply> reply{}; // none when the server hasn't answered
        bool hasChanged = false;      // the inventory shows it; a success that changes nothing has no update

        bool Succeeded() const { return reply ? !IsRefusal(*reply) : hasChanged; }
    };

    /// `showsChange` says whether the inventory shows what was asked for. `paidFailure` is the result of an attempt
    /// that has failed and was paid for all the same, so that its update is waited for, too.
    template <class Reply, class Request> static RoutineOf<Result<Reply>> Send(
        Request request, std::function<bool()> showsChange, std::optional<std::uint32_t> paidFailure = {})
    {
        Result<Reply> result;
        if (!NetworkManager::ExistSender()) co_return result;
        AwaitedChange wait(std::move(showsChange));
        Receiver().On<Reply>(wait, [&](const Reply& reply) {
            if (result.reply) return;
            result.reply = reply;
            constexpr bool tellsAll = requires { reply.result.character_info; };
            const bool isFree = IsRefusal(reply) && ResultOf(reply) != paidFailure;
            wait.state = tellsAll || isFree ? State::Answered : State::Updating;
        });
        Sender().Send(request);
        result.hasChanged = co_await wait.ForBoth();
        co_return result;
    }

    /// For an answer that somebody else takes.
    explicit AwaitedChange(std::function<bool()> showsChange);
    Routine ForAnswer(std::function<bool()> isAnswered);
    bool HasChanged() const { return hasChanged; }
    /// An answer to an earlier request, or to this one if the server never answers that. Silence is no error any more.
    void HearOther() { hasHeardOther = true; }
    /// The answer has come: buttons act again at once.
    void Close() { waiting.reset(); }

private:
    RoutineOf<bool> ForBoth();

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

    std::optional<Waiting> waiting{std::in_place};
    enum class State { Unanswered, Answered, Updating };
    State state = State::Unanswered;
    bool hasChanged = false, hasHeardOther = false;
};

// What a request waits for beside its answer: how the inventory shows what was asked for. Some servers send no more.

/// The player has less of this than now: for all that he pays for.
std::function<bool()> HasSpent(std::uint64_t itemCode);
std::function<bool()> HasSpentStones();
/// For a price of several things.
std::function<bool()> HasSpentAnything();
/// For what costs nothing, and may as well be asked for again.
inline bool AnyUpdate() { return true; }
/// Only the answer has what the player waits for, such as a lottery's prizes.
inline bool OnlyTheAnswer() { return false; }

/// Goes on whatever becomes of those who begin it.
void AwaitInBackground(Routine wait);

template <class Reply> Routine AwaitReply(std::function<bool()> showsChange, std::function<void()> onChanged)
{
    static int unanswered = 0; // an answer is for the oldest of them
    int due = ++unanswered;
    const ScopeExit giveUp([&due] { unanswered -= due > 0; });
    AwaitedChange wait(std::move(showsChange));
    Receiver().On<Reply>(wait, [&](const Reply&) {
        if (due == 0) return;
        if (--due > 0) return wait.HearOther();
        --unanswered;
        wait.Close();
    });
    co_await wait.ForAnswer([&due] { return due == 0; });
    if (due > 0 && wait.HasChanged()) SafeInvoke(onChanged);
}

/// Sends a request whose answer a model takes, and shows in the same way that the game waits for it. Without a
/// connection it does nothing and answers false.
///     SendAndWait<A2C_response_recovery_mana>(C2A_request_recovery_mana{count}, HasSpentStones());
/// When the inventory shows the change and no answer comes, `onChanged` does what the answer would have done.
template <class Reply, class Request>
bool SendAndWait(const Request& request, std::function<bool()> showsChange, std::function<void()> onChanged = {})
{
    if (!NetworkManager::ExistSender()) return false;
    Sender().Send(request);
    AwaitInBackground(AwaitReply<Reply>(std::move(showsChange), std::move(onChanged)));
    return true;
}

} // namespace yondel
