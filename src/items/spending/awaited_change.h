#pragma once
#include "net/messages.h"
#include "net/network_manager.h"
#include "ui/window/waiting.h"

#include "engine/routine.h"

namespace yondel {

/// A request that changes what the player owns. The indicator turns until the answer and the update of the inventory
/// have both come, in either order; a refusal, a lost connection, a time limit and the end of the routine end it, too.
/// Some servers send nothing but the update. Nobody else closes the indicator for that answer.
///     const auto change = co_await AwaitedChange::Send<A2C_response_accessory_enhancement>(request);
///     if (change.Succeeded()) ShowResult();
///     else if (change.reply) CommonDialogTemplate::TellRefusal(change.reply->result);
class AwaitedChange : public Tracked {
public:
    /// In real seconds. When the answer doesn't come in time the player is told.
    static constexpr float answerTimeLimit = 30, updateTimeLimit = 5, answerAfterUpdateTimeLimit = 2;

    template <class Reply> struct Result {
        std::optional<Reply> reply{}; // none when the server hasn't answered
        bool hasChanged = false;      // the inventory shows it; a success that changes nothing has no update
        bool isSure = false;          // that change is the one that was looked for

        bool Succeeded() const { return reply ? !IsRefusal(*reply) : hasChanged && isSure; }
    };

    /// Without `showsChange` any update counts. `paidFailure` is the result of an attempt that has failed and was paid
    /// for all the same, so that its update is waited for, too.
    template <class Reply, class Request> static RoutineOf<Result<Reply>> Send(
        Request request, std::function<bool()> showsChange = {}, std::optional<std::uint32_t> paidFailure = {})
    {
        Result<Reply> result{.isSure = bool(showsChange)};
        if (!NetworkManager::ExistSender()) co_return result;
        AwaitedChange wait(std::move(showsChange));
        Receiver().On<Reply>(wait, [&](const Reply& reply) {
            if (result.reply) return;
            result.reply = reply;
            wait.state = IsRefusal(reply) && ResultOf(reply) != paidFailure ? State::Refused : State::Granted;
        });
        Sender().Send(request);
        result.hasChanged = co_await wait.ForBoth();
        co_return result;
    }

private:
    explicit AwaitedChange(std::function<bool()> showsChange);
    RoutineOf<bool> ForBoth();

    template <class Reply> static std::uint32_t ResultOf(const Reply& reply)
    {
        if constexpr (requires { reply.reuslt; })
            return reply.reuslt;
        else
            return reply.result;
    }
    template <class Reply> static bool IsRefusal(const Reply& reply)
    {
        return NetworkManager::IsError(ResultOf(reply));
    }

    const Waiting waiting;
    enum class State { Unanswered, Refused, Granted };
    State state = State::Unanswered;
    bool hasChanged = false;
    const bool isSure;
};

} // namespace yondel
