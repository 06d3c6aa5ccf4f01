#pragma once
#include "net/messages.h"

#include "engine/routine.h"
#include "ui/dialog/notices.h"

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

    /// False without a connection. `onSilence` is called if no reply comes in time or the connection is lost, but not
    /// if the player has moved to another place.
    template <class M> bool Send(const M& request, std::function<void()> onSilence = {})
    {
        if (!Begin(std::move(onSilence))) return false;
        Sender().Send(request);
        return true;
    }
    /// Sends a request that the player has made. If it can't be sent or gets no reply, a dialog tells the player, and
    /// then `orElse` is called.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::Told);
    }
    /// Sends a purchase or an exchange, to which the server may reply only with an update of the inventory. Tells the
    /// player about a failure like SendOrTell.
    template <class M> bool TradeOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::ToldUnlessTraded);
    }
    enum class Silence { Untold, Told, ToldUnlessTraded };
    /// Only starts the wait, for a request that other code sends.
    bool Begin(std::function<void()> onSilence = {}, Silence silence = Silence::Untold);
    /// Ends the wait. Returns whether the player was still waiting.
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
