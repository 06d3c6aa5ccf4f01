#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Searches areas while the player is elsewhere.
class AutoSearchManager : public ManagerBase<AutoSearchManager> {
public:
    void FinalizeManager();
    void RequestSearchResult();
    bool CanUseAutoSearch() const;
    bool HasResult() const;
    void RequestOpenDetailUI();
    void RequestOpenResultUI();
    Row<AutoSearchAreaData> GetSearchAreaData() const;
    void RequestStartAutoResearch();
};

} // namespace yondel
