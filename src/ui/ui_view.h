#pragma once
#include "core/yondel_behaviour.h"
#include "net/hearing.h"
#include "ui/window/window_making.h"

namespace yondel {

/// Base of windows, cells and their parts that listen to events while they are shown. Subclasses that override OnEnable
/// or OnDisable must call this class's; few need to override them.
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
    /// Called each time the view appears. Handlers that are added with Hear here are removed when the view disappears.
    virtual void OnAppear() {}
    virtual void OnDisappear() {}
};

} // namespace yondel
