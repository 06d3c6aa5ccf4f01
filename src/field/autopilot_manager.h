#pragma once
#include "core/common.h"

namespace yondel {

/// Leads the player's character by itself.
class AutopilotManager : public ManagerBase<AutopilotManager> {
public:
    void FinalizeManager();
};

} // namespace yondel
