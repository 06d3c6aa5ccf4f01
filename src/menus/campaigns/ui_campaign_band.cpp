/*
 * Shows what a campaign gives and how long it still lasts, and refuses a request made after its
 * end. The methods share endTime: SetUp fills it, the countdown and the checks read it, and while
 * it is empty they do nothing.
 */
#include "menus/campaigns/ui_campaign_band.h"

#include "core/game_time.h"
#include "menus/campaigns/campaign_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UICampaignBand::SetUp(Row<CampaignData> data)
{
    endTime = data ? CampaignTableHelper::GetCampaignEndTime(GameTime::DateTimeNow(), data) : std::nullopt;
    // Forgets the last shown second, so that ShowTimeLeft writes the label for the new campaign
    // even if the number is the same.
    shownSeconds.reset();
    if (!endTime) return;
    UIUtility::SetLabelText(saleTextLabel,
        data->Type == CampaignType::SmithingProductLevel ? TextOf("DIC_CAMPAIGN_SMITHING_PRODUCT")
        : data->Rate < CampaignTableHelper::RateStandard ? CampaignTableHelper::GetDiscountString(data->Rate)
                                                         : CampaignTableHelper::GetPointString(data->Rate));
    ShowTimeLeft();
}

void UICampaignBand::ActivateAndSetUp(CampaignType type, std::uint64_t checkValue)
{
    const auto data = CampaignModel::Get().GetNowData(type, checkValue);
    object.SetActive(bool(data));
    SetUp(data);
}

// The exact instant of the end still counts as in time.
bool UICampaignBand::IsTimeLimitOver() const { return endTime && GameTime::DateTimeNow() > *endTime; }

bool UICampaignBand::TakeTimeLimitOver()
{
    if (!IsTimeLimitOver()) return false;
    // Clearing the end makes each expiry count once, until the next SetUp.
    endTime.reset();
    return true;
}

bool UICampaignBand::RefusesRequest(std::function<void()> onRead)
{
    if (!TakeTimeLimitOver()) return false;
    Tell("DIC_ERROR_CAMPAIGN_TIME_LIMIT_OVER", {.then = std::move(onRead)});
    return true;
}

void UICampaignBand::ShowTimeLeft()
{
    if (!endTime) return;
    const TimeSpan left = *endTime - GameTime::DateTimeNow();
    // Division rounds towards zero, so -500 ms would give 0 and look like the last second;
    // anything past the end becomes -1 instead.
    const std::int64_t seconds = left.milliseconds < 0 ? -1 : left.milliseconds / 1000;
    // The label is written only when the second changes: 4999 ms and 4000 ms are both 4.
    if (std::exchange(shownSeconds, seconds) == seconds) return;
    UIUtility::SetLabelText(saleTimeLimitLabel, CampaignTableHelper::GetTimeLimitString(left));
    UIUtility::SetActive(saleAfterLabel, seconds >= 0);
}

} // namespace yondel
