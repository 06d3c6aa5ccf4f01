#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Which monsters the player has defeated.
class UIBeatGuideWindow : public WindowBase {
public:
    void Setup();
};

} // namespace yondel
