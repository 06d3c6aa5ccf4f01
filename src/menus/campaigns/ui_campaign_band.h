#pragma once
#include "core/yondel_behaviour.h"
#include "engine/date_time.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// Tells of a campaign and counts down to its end.
class UICampaignBand : public YondelBehaviour {
public:
    void SetUp(Row<CampaignData> data);
    /// It is seen only when there is such a campaign.
    void ActivateAndSetUp(CampaignType type, std::uint64_t checkValue = 0);

    /// The campaign that it shows has ended, whether the band was seen meanwhile or not.
    bool IsTimeLimitOver() const;
    /// The same, answered with true only once.
    bool TakeTimeLimitOver();
    /// For whoever is about to send the campaign's code: when it has ended the player is told, and nothing is to be
    /// sent.
    bool RefusesRequest(std::function<void()> onRead = {});

private:
    void OnUpdate() override { ShowTimeLeft(); }
    void ShowTimeLeft();

    Field<Ref<UILabel>> saleTextLabel{"saleTextLabel"}, saleAfterLabel{"saleAfterLabel"},
        saleTimeLimitLabel{"saleTimeLimitLabel"};
    std::optional<DateTime> endTime;
    std::optional<std::int64_t> shownSeconds;
};

} // namespace yondel
