#pragma once
#include "core/common.h"
#include "masterdata/helpers/campaign_table_helper.h"

namespace yondel {

/// The campaigns that run now, by the master data and the servers' clock.
class CampaignModel : public Model {
public:
    static CampaignModel& Get() { return GetModel<CampaignModel>(); }

    std::vector<Row<CampaignData>> GetNowDataList(CampaignType type);
    Row<CampaignData> GetNowFirstData(CampaignType type);
    /// The first campaign that is for this target or for all targets.
    Row<CampaignData> GetNowData(CampaignType type, std::uint64_t target);
    bool IsCampaign(CampaignType type, std::uint64_t target) { return bool(GetNowData(type, target)); }
    /// The campaign's rate in percent; the standard rate if no such campaign runs.
    std::uint32_t GetRate(CampaignType type, std::uint64_t target);
    /// Returns `baseValue` multiplied by the campaign's rate.
    template <std::integral T> T GetCapmaignRateAppliedValue(T baseValue, CampaignType type, std::uint64_t target)
    {
        return CampaignTableHelper::GetRateAppliedValue(baseValue, GetRate(type, target));
    }
    /// Whether a campaign of any type names this character.
    bool IsCharacterCampaignTarget(std::uint64_t baseCharacterCode);

private:
    /// Cached until the schedule of a campaign begins or ends.
    const std::vector<Row<CampaignData>>& NowCampaignDataList();

    std::vector<Row<CampaignData>> running;
    DateTime lastCheckTime, nextChange;
    std::optional<unsigned> dataVersion;
};

} // namespace yondel
