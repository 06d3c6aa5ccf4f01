/*
 * Answers questions about campaigns through NOT_BUILT_YET with neutral fallbacks: the base value
 * for a price, false for the yes-or-no questions, and empty results for the lookups.
 */
#include "menus/campaign_model.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t CampaignModel::GetCapmaignRateAppliedValue(std::uint32_t baseValue, CampaignType, std::uint64_t) const
{
    NOT_BUILT_YET(baseValue);
}
bool CampaignModel::IsCharacterCampaignTarget(std::uint64_t) const { NOT_BUILT_YET(false); }
bool CampaignModel::IsCampaign(CampaignType, std::uint64_t) const { NOT_BUILT_YET(false); }
Row<CampaignData> CampaignModel::GetNowData(CampaignType, std::uint64_t) const { NOT_BUILT_YET({}); }
std::vector<Row<CampaignData>> CampaignModel::GetNowDataList(CampaignType) const { NOT_BUILT_YET({}); }

} // namespace yondel
