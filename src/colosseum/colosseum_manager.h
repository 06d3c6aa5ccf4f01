#pragma once
#include "core/common.h"

namespace yondel {

/// The present battle of the colosseum.
class ColosseumManager : public ManagerBase<ColosseumManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
