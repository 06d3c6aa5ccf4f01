#pragma once
#include "ui/window/communication_waiting.h"

namespace yondel {

/// Shows "connecting..." until its scope is left, also when the routine in it is stopped.
struct [[nodiscard]] Waiting {
    Waiting() { CommunicationWaiting::OpenWnd(); }
    ~Waiting()
    {
        if (!IsOver()) CommunicationWaiting::CloseWnd();
    }
    /// Whether ForceClose has closed the window, as when the player moves to another place.
    bool IsOver() const { return forcedCloses != CommunicationWaiting::ForcedCloses(); }
    Waiting(const Waiting&) = delete;

private:
    const int forcedCloses = CommunicationWaiting::ForcedCloses();
};

} // namespace yondel
