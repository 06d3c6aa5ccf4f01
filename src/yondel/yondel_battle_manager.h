#pragma once
#include "core/common.h"

namespace yondel {

/// The present battle of yondels.
class YondelBattleManager : public ManagerBase<YondelBattleManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void OnAreaInitialize();
    void FinalizeManager();
};

} // namespace yondel
