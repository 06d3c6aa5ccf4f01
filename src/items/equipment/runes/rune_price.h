#pragma once
#include "items/spending/gold_cost.h"
#include "masterdata/helpers/campaign_table_helper.h"

namespace yondel {

/// The percentage of their price that slots cost during this campaign, or 100 without a campaign.
inline std::uint32_t RunePriceRate(Row<CampaignData> campaign)
{
    return campaign ? campaign->Rate : CampaignTableHelper::RateStandard;
}

/// What the player pays for slots: the price at the campaign's rate, less the guild's discount.
inline std::uint32_t RunePrice(std::uint64_t price, Row<CampaignData> campaign)
{
    const std::uint64_t reduced = CampaignTableHelper::GetRateAppliedValue(price, RunePriceRate(campaign));
    return GoldCost::LessGuildDiscount(static_cast<std::uint32_t>(std::min<std::uint64_t>(reduced, UINT32_MAX)),
        &GuildPrivilegeData::equipEnhancement);
}

} // namespace yondel
