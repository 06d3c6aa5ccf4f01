#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// The banners of events.
class UIBannerManager {
public:
    /// Those that run now; group 0 is any.
    static std::vector<Row<EventBannerTableData>> InSessionEvents(
        const std::vector<EventBannerType>& eventTypes, std::uint32_t groupId);
};

} // namespace yondel
