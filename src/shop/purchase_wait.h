#pragma once
#include "core/common.h"

#include "engine/routine.h"

#include <functional>

namespace yondel {

/// Waits for the answer to a model's purchase request, one at a time. Shows the waiting indicator until the answer has
/// come, the connection is lost or the time limit is reached.
class PurchaseWait : public Tracked {
public:
    ~PurchaseWait() { End(); }

    /// Whether a purchase can be sent now. If not, the player is told why, except while another purchase is under way.
    bool MayBegin() const;
    /// `isPaid`: whether the inventory shows the purchase, since some servers send only that. `onGiveUp` is called when
    /// no answer has come; an answer may still arrive later.
    void Begin(std::function<bool()> isPaid, std::function<void()> onGiveUp = {});
    void End();

private:
    Routine Wait(std::function<bool()> isPaid, std::function<void()> onGiveUp);

    Running waiting;
};

} // namespace yondel
