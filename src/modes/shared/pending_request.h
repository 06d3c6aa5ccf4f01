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

    /// False without a connection. `onSilence` is called when the wait ends without a reply.
    template <class M> bool Send(const M& request, std::function<void()> onSilence = {})
    {
        if (!Begin(std::move(onSilence))) return false;
        Sender().Send(request);
        return true;
    }
    /// The same for a request that the player has made: a dialog tells them if it can't be sent or gets no reply, and
    /// then `orElse` is called.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::Told);
    }
    /// The same for a purchase or an exchange: the server may reply only with an update of the inventory.
    template <class M> bool TradeOrTell(const M& request, std::function<void()> orElse = {})
    {
        return SendOrTell(request, std::move(orElse), Silence::ToldUnlessTraded);
    }
    enum class Silence { Untold, Told, ToldUnlessTraded };
    /// Only starts the wait, for a request that other code sends.
    bool Begin(std::function<void()> onSilence = {}, Silence silence = Silence::Untold);
    /// Whether the player was still waiting.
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
