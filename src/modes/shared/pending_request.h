#pragma once
#include "net/messages.h"

#include "engine/routine.h"

namespace yondel {

/// A request for whose reply the player waits, while a manager's handler receives the reply. The indicator is shown
/// until End is called, the connection is lost, the time limit passes, the player moves to another place, or this
/// object is destroyed. Indicators of other requests stay. A handler learns from End whether the player is still
/// waiting for what it would show.
class PendingRequest {
public:
    PendingRequest() = default;
    PendingRequest(const PendingRequest&) = delete;
    ~PendingRequest() { End(); }

    /// False without a connection. `onSilence` is called when the wait ends without a reply.
    template <class M> bool Send(const M& request, std::function<void()> onSilence = {})
    {
        return Begin(std::move(onSilence)) && Deliver(request);
    }
    /// The same for a request that the player has made: a dialog tells them if it can't be sent or gets no reply, and
    /// then `orElse` is called.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        return BeginOrTell(std::move(orElse)) && Deliver(request);
    }
    /// The same for a request that changes the inventory. Some servers send only its update and no reply: `showsChange`
    /// returns whether the inventory shows the expected change.
    template <class M> bool TradeOrTell(const M& request, std::function<bool()> showsChange)
    {
        return BeginOrTell({}, std::move(showsChange)) && Deliver(request);
    }
    /// Both only start the wait, for a request that other code sends.
    bool Begin(std::function<void()> onSilence = {});
    bool BeginOrTell(std::function<void()> orElse = {}, std::function<bool()> showsChange = {});
    /// Whether the player was still waiting.
    bool End();
    bool IsWaiting() const { return !waiting.Done(); }

private:
    template <class M> static bool Deliver(const M& request)
    {
        Sender().Send(request);
        return true;
    }

    Running waiting;
};

} // namespace yondel
