#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The enemy's defenders, each with the effect that falls with him.
class UIWarFieldEffectListWindow : public WindowBase {
public:
    void Setup();
};

} // namespace yondel
