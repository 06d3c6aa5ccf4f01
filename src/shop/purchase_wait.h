#pragma once
#include "core/common.h"

#include "engine/routine.h"

#include <functional>

namespace yondel {

/// A model's wait for the answer to a purchase, of which there is one at a time. The indicator turns until the answer
/// has come, the connection is lost or the time is up.
class PurchaseWait : public Tracked {
public:
    ~PurchaseWait() { End(); }

    /// Whether a purchase can be sent now. If not the player is told why, unless he is waiting for another one.
    bool MayBegin() const;
    /// `isPaid` says whether the inventory shows the purchase, which may be all that the server sends. `onGiveUp` is
    /// called when no answer has come. One may still come later.
    void Begin(std::function<bool()> isPaid, std::function<void()> onGiveUp = {});
    void End();

private:
    Routine Wait(std::function<bool()> isPaid, std::function<void()> onGiveUp);

    Running waiting;
};

} // namespace yondel
