#pragma once
#include "net/messages.h"

#include "engine/routine.h"
#include "ui/dialog/notices.h"

namespace yondel {

/// A request for which the player waits while its answer goes to a handler of a manager. The indicator turns until
/// End, the loss of the connection, a time limit, a move to another place or the end of this object; it closes nobody
/// else's. What End answers tells a handler whether the player still waits for what it would show.
class PendingRequest {
public:
    PendingRequest() = default;
    PendingRequest(const PendingRequest&) = delete;
    ~PendingRequest() { End(); }

    /// False without a connection. `onSilence` runs when the wait ends without an answer.
    template <class M> bool Send(const M& request, std::function<void()> onSilence = {})
    {
        if (!Begin(std::move(onSilence))) return false;
        Sender().Send(request);
        return true;
    }
    /// The same for what the player has asked for: he is told when it can't go out, or when the server keeps silent.
    /// Then `orElse` runs.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::Told);
    }
    /// The same for what he gives or gets: the update of his inventory may be all that the server sends.
    template <class M> bool TradeOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::ToldUnlessTraded);
    }
    enum class Silence { Untold, Told, ToldUnlessTraded };
    /// The same for a request that somebody else sends.
    bool Begin(std::function<void()> onSilence = {}, Silence silence = Silence::Untold);
    /// Answers whether it was waited for.
    bool End();
    bool IsWaiting() const { return !waiting.Done(); }

private:
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse, Silence silence)
    {
        if (Begin(orElse, silence)) {
            Sender().Send(request);
            return true;
        }
        Tell("DIC_ERROR_COMMUNICATION");
        SafeInvoke(orElse);
        return false;
    }

    Running waiting;
};

} // namespace yondel
