#pragma once
#include "ui/window/communication_waiting.h"

namespace yondel {

/// Shows that the server is waited for until its scope is left, also when the routine in it is stopped.
struct [[nodiscard]] Waiting {
    Waiting() { CommunicationWaiting::OpenWnd(); }
    ~Waiting()
    {
        if (forcedCloses == CommunicationWaiting::ForcedCloses()) CommunicationWaiting::CloseWnd();
    }
    Waiting(const Waiting&) = delete;

private:
    const int forcedCloses = CommunicationWaiting::ForcedCloses();
};

} // namespace yondel
