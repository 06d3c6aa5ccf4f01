#pragma once
#include "core/yondel_behaviour.h"
#include "net/hearing.h"
#include "ui/window/window_making.h"

namespace yondel {

/// A window, a cell or a part of one that follows the game while it is open. Heirs that override OnEnable or OnDisable
/// call this class's own; few need to.
class UIView : public YondelBehaviour, public Hearing {
public:
    void OnEnable() override
    {
        if (!WindowMaking::IsUnderWay() && BeginHearing()) OnAppear();
    }
    void OnDisable() override
    {
        if (EndHearing()) OnDisappear();
    }

protected:
    /// Once each time that it comes up: the place for Hear, which lasts until it goes.
    virtual void OnAppear() {}
    virtual void OnDisappear() {}
};

} // namespace yondel
