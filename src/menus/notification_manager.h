#pragma once
#include "core/common.h"

namespace yondel {

/// Shows notices one after the other.
class UINotificationManager : public ManagerBase<UINotificationManager> {
public:
    void InitializeManager();
    void FinalizeManager();
};

} // namespace yondel
