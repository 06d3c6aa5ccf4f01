#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Gives the yondel mana for items or stones.
class UIManaRecoveryWindow : public WindowBase {
public:
    void Initialization();
};

} // namespace yondel
