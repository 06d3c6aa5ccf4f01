#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Campaigns that run now.
class CampaignModel : public Model {
public:
    static CampaignModel& Get() { return GetModel<CampaignModel>(); }
    /// What something costs while campaigns run.
    std::uint32_t GetCapmaignRateAppliedValue(std::uint32_t baseValue, CampaignType type, std::uint64_t target) const;
    bool IsCharacterCampaignTarget(std::uint64_t baseCharacterCode) const;
    bool IsCampaign(CampaignType type, std::uint64_t target) const;
    /// None when there is none.
    Row<CampaignData> GetNowData(CampaignType type, std::uint64_t target) const;
    std::vector<Row<CampaignData>> GetNowDataList(CampaignType type) const;
};

} // namespace yondel
