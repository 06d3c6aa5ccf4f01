#pragma once
#include "ui/window/communication_waiting.h"

namespace yondel {

/// Shows that the server is waited for until its scope is left, also when the routine in it is stopped.
struct [[nodiscard]] Waiting {
    Waiting() { CommunicationWaiting::OpenWnd(); }
    ~Waiting()
    {
        if (!IsOver()) CommunicationWaiting::CloseWnd();
    }
    /// It has been closed by force, as when the player goes to another place.
    bool IsOver() const { return forcedCloses != CommunicationWaiting::ForcedCloses(); }
    Waiting(const Waiting&) = delete;

private:
    const int forcedCloses = CommunicationWaiting::ForcedCloses();
};

} // namespace yondel
