#pragma once
#include "core/yondel_behaviour.h"
#include "engine/date_time.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// Announces a campaign and counts down to its end.
class UICampaignBand : public YondelBehaviour {
public:
    void SetUp(Row<CampaignData> data);
    /// Shows the band if a campaign of this type runs now; otherwise hides it.
    void ActivateAndSetUp(CampaignType type, std::uint64_t checkValue = 0);

    /// Whether the band's campaign has ended, even if the band was hidden meanwhile.
    bool IsTimeLimitOver() const;
    /// Whether the band's campaign has ended. Returns true only once for each campaign.
    bool TakeTimeLimitOver();
    /// Call before sending a request with the campaign's code. If the campaign has ended, tells the player and returns
    /// true: then the request must not be sent.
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
