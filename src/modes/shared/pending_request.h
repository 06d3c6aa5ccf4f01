#pragma once
#include "boot/common_dialog_template.h"
#include "net/messages.h"

#include "engine/routine.h"
#include "ui/dialog/notices.h"

namespace yondel {

/// A request for which the player waits while its answer goes to a handler of a manager. The indicator turns until
/// End, the loss of the connection, a time limit or the end of this object; it closes nobody else's.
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
    /// The same for what the player has asked for: he is told when it can't go out, or the server keeps silent, and
    /// `orElse` runs.
    template <class M> bool SendOrTell(const M& request, std::function<void()> orElse = {})
    {
        const auto onSilence = [orElse] {
            CommonDialogTemplate::TellSilence();
            SafeInvoke(orElse);
        };
        if (Send(request, onSilence)) return true;
        Tell("DIC_ERROR_COMMUNICATION");
        SafeInvoke(orElse);
        return false;
    }
    /// The same for a request that somebody else sends.
    bool Begin(std::function<void()> onSilence = {});
    /// Answers whether it was waited for.
    bool End();
    bool IsWaiting() const { return !waiting.Done(); }

private:
    Running waiting;
};

} // namespace yondel
