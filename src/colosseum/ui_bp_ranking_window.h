#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Who has the greatest battle power.
class UIBPRankingWindow : public WindowBase {
public:
    void SetUp();
};

} // namespace yondel
