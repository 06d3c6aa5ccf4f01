#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

namespace yondel {

/// Tells of a campaign and counts down to its end.
class UICampaignBand : public YondelBehaviour {
public:
    void SetUp(Row<CampaignData> data);
    /// Whoever is about to send the campaign's code asks first, and clears it.
    bool IsTimeLimitOver = false;
};

} // namespace yondel
