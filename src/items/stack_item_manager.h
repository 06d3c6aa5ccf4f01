#pragma once
#include "core/common.h"

namespace yondel {

/// Uses items by themselves when the player wants that.
class StackItemManager : public ManagerBase<StackItemManager> {
public:
    void InitializeManager();
    void FinalizeManager();
};

} // namespace yondel
