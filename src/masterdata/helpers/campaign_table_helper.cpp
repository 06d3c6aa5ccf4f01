/*
 * Finds the campaigns that run at a given time, works out when a rate ends, and builds the texts
 * that show time limits, discounts and multiples. Campaigns and their periods are separate tables
 * joined by Code, so each query goes through the schedules to reach a campaign or the reverse.
 */
#include "masterdata/helpers/campaign_table_helper.h"

#include "masterdata/dates.h"
#include "masterdata/helpers/string_table_helper.h"

#include "engine/text.h"

namespace yondel {

std::vector<Row<CampaignScheduleData>> CampaignTableHelper::GetNowCampaignScheduleDataList(DateTime now)
{
    return All(CampaignScheduleTable(), [&](const CampaignScheduleData& row) {
        // Both ends belong to the period.
        return InstantOf(row.ActivateAt) <= now && now <= InstantOf(row.ExpiredAt);
    });
}

std::vector<Row<CampaignData>> CampaignTableHelper::GetNowCampaignDataList(DateTime now)
{
    std::vector<Row<CampaignData>> running;
    // Two running schedules with the same code each add its campaigns, so a row can appear twice.
    for (const auto schedule : GetNowCampaignScheduleDataList(now)) {
        const auto campaigns = GetCampaignDataList(schedule->Code);
        running.insert(running.end(), campaigns.begin(), campaigns.end());
    }
    return running;
}

std::optional<DateTime> CampaignTableHelper::GetCampaignEndTime(
    DateTime now, std::uint32_t rate, CampaignType type, std::uint64_t value)
{
    // Several campaigns may grant the same rate for the same target. Their codes are gathered so
    // that the periods of all of them can be joined.
    const auto codes = Distinct(CampaignTable(), &CampaignData::Code, Is(&CampaignData::Rate, rate),
        Is(&CampaignData::Type, type), Is(&CampaignData::Value, value));
    const auto schedules = All(CampaignScheduleTable(),
        [&](const CampaignScheduleData& row) { return std::ranges::find(codes, row.Code) != codes.end(); });
    std::optional<DateTime> end;
    // Joining needs ascending starts. With now at 10 and periods 5-12, 12-20 and 25-30, the end
    // moves from 12 to 20 and stays there, because 25 lies after the gap.
    for (const auto schedule : SortedBy(schedules, &CampaignScheduleData::ActivateAt)) {
        const DateTime from = InstantOf(schedule->ActivateAt), to = InstantOf(schedule->ExpiredAt);
        // The periods are sorted by their start: this one runs now, or continues the one before it without a gap.
        if (from <= std::max(now, end.value_or(now)) && to >= now) end = std::max(to, end.value_or(to));
    }
    return end;
}

std::string CampaignTableHelper::GetTimeLimitString(TimeSpan timeLimit)
{
    const auto text = [](const char* key, std::int64_t count) { return Format(StringTableHelper::Get(key), count); };
    // Only the largest unit is shown: 1 day and 5 hours gives the text for 1 day.
    if (timeLimit.Days() >= 1) return text("DIC_COLOSSEUMMENU_DAYS", timeLimit.Days());
    if (timeLimit.Hours() >= 1) return text("DIC_COLOSSEUMMENU_HOURS", timeLimit.Hours());
    if (timeLimit.Minutes() >= 1 || timeLimit.Seconds() >= 1)
        return text("DIC_COLOSSEUMMENU_MINUTES", timeLimit.Minutes());
    return StringTableHelper::Get("DIC_CAMPAIGN_TIME_LIMIT_OVER");
}

std::string CampaignTableHelper::GetDiscountString(std::uint32_t rate)
{
    // The rate is the part still to be paid, at most RateStandard. A rate of 85 leaves 15 off,
    // passed to the text as the digits 1 and 5.
    const std::uint32_t off = RateStandard - rate;
    return Format(StringTableHelper::Get("DIC_CAMPAIGN_DISCOUNT"), off / 10, off % 10);
}

std::string CampaignTableHelper::GetPointString(std::uint32_t rate)
{
    // Whole multiples only: a rate of 300 gives 3.
    return Format(StringTableHelper::Get("DIC_CAMPAIGN_POINT"), rate / RateStandard);
}

} // namespace yondel
