#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The raids that the player can join.
class UIRaidBossListMenu : public WindowBase {
public:
    void CallTabWeekly();
};

} // namespace yondel
