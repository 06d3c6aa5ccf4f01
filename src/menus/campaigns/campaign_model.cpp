/*
 * Answers which campaigns run now and which rate they give. The queries all start from
 * NowCampaignDataList, which keeps its rows until something can have changed them, and then narrow
 * them by type or target. Where several campaigns fit, the first in that list wins.
 */
#include "menus/campaigns/campaign_model.h"

#include "core/game_time.h"
#include "masterdata/dates.h"
#include <limits>

namespace yondel {

// The reference leads to a member that a later call may refill, so rows to be kept must be copied.
const std::vector<Row<CampaignData>>& CampaignModel::NowCampaignDataList()
{
    const DateTime now = GameTime::DateTimeNow();
    const unsigned version = DatabaseAsset::GetInstance().Version();
    // The first call finds dataVersion empty and so always loads. A clock set back also reloads,
    // as nextChange covers only changes after the last check.
    if (dataVersion == version && now >= lastCheckTime && now < nextChange) return running;

    running = CampaignTableHelper::GetNowCampaignDataList(now);
    dataVersion = version;
    lastCheckTime = now;
    nextChange = {std::numeric_limits<std::int64_t>::max()};
    // The end itself still belongs to the campaign, so the list changes one millisecond later: an
    // end at 1000 gives a change at 1001.
    for (const CampaignScheduleData& schedule : CampaignTableHelper::CampaignScheduleTable())
        for (const DateTime change : {InstantOf(schedule.ActivateAt), InstantOf(schedule.ExpiredAt) + TimeSpan{1}})
            if (change > now) nextChange = std::min(nextChange, change);
    return running;
}

std::vector<Row<CampaignData>> CampaignModel::GetNowDataList(CampaignType type)
{
    std::vector<Row<CampaignData>> rows;
    if (type == CampaignType::None) return rows;
    for (const auto row : NowCampaignDataList())
        if (row->Type == type) rows.push_back(row);
    return rows;
}

Row<CampaignData> CampaignModel::GetNowFirstData(CampaignType type)
{
    const auto rows = GetNowDataList(type);
    return rows.empty() ? nullptr : rows.front();
}

Row<CampaignData> CampaignModel::GetNowData(CampaignType type, std::uint64_t target)
{
    const bool valueIsNoTarget = type == CampaignType::SmithingProductLevel; // its Value is the granted level
    // A Value of 0 fits every target, so a row for one target must stand before it to win.
    for (const auto row : GetNowDataList(type))
        if (valueIsNoTarget || row->Value == 0 || row->Value == target) return row;
    return nullptr;
}

std::uint32_t CampaignModel::GetRate(CampaignType type, std::uint64_t target)
{
    const auto row = GetNowData(type, target);
    return row ? row->Rate : CampaignTableHelper::RateStandard;
}

bool CampaignModel::IsCharacterCampaignTarget(std::uint64_t baseCharacterCode)
{
    return std::ranges::any_of(NowCampaignDataList(), [=](auto row) { return row->Value == baseCharacterCode; });
}

} // namespace yondel
