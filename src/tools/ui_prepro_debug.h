#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The developers' window, with a page for each field of work.
class UIPreproDebug : public WindowBase {};

/// Base of its pages.
class UIDebugPageBase : public YondelBehaviour {
public:
    virtual void OnOpen() {}
    virtual void OnClose() {}

protected:
    Ref<UIPreproDebug> parent;
};

} // namespace yondel
