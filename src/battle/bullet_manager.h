#pragma once
#include "core/common.h"

namespace yondel {

/// Everything that flies in a battle.
class BulletManager : public ManagerBase<BulletManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
