#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The raids that go on now.
class UIRaidBattleFeedWindow : public WindowBase {
public:
    void Setup();
};

} // namespace yondel
