#pragma once
#include "core/common.h"

namespace yondel {

/// Searches areas while the player is elsewhere.
class AutoSearchManager : public ManagerBase<AutoSearchManager> {
public:
    void FinalizeManager();
    void RequestSearchResult();
};

} // namespace yondel
