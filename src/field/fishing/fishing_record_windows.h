#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The fish that the player has caught in each area.
class UIFishingAreaRecordWindow : public WindowBase {
public:
    void Setup();
};

/// The season's greatest fish.
class UIFishingRankingWindow : public WindowBase {
public:
    void Setup();
};

} // namespace yondel
