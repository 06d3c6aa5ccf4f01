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
    /// The same for what the player has asked for: he is told when it can't go out, or when the server keeps silent and
    /// his inventory shows no change either. Then `orElse` runs.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        if (Begin(orElse, true)) {
            Sender().Send(request);
            return true;
        }
        Tell("DIC_ERROR_COMMUNICATION");
        SafeInvoke(orElse);
        return false;
    }
    /// The same for a request that somebody else sends.
    bool Begin(std::function<void()> onSilence = {}, bool tells = false);
    /// Answers whether it was waited for.
    bool End();
    bool IsWaiting() const { return !waiting.Done(); }

private:
    Running waiting;
};

} // namespace yondel
