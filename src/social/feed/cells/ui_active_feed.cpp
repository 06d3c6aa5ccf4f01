/*
 * Fills a feed's cell from its info: the feed's kind gives the icon, the text and the picture of
 * the button. The text goes to a label that then alternates its lines by itself. A cell with a
 * timer also polls it in its updates until the timer has completed, then switches to the finished
 * text and hides its button.
 */
#include "social/feed/cells/ui_active_feed.h"

#include "core/game_time.h"
#include "core/object_helpers.h"
#include "resources/resources_path.h"
#include "social/feed/feed_kinds.h"
#include "social/feed/feed_timers.h"
#include "social/feed/ui_active_feed_banner_base.h"
#include "ui/widgets.h"

#include "engine/graphics/texture.h"
#include "engine/scene.h"

namespace yondel {

void UIActiveFeedLabel::Setup(std::vector<std::string> overview, bool isFinish)
{
    overviewLabels = std::move(overview);
    currentOverviewIndex = 0;
    timer = overviewRotationTime;
    UIUtility::SetLabelText(overviewLabel, overviewLabels.empty() ? "" : overviewLabels.front());
    UIUtility::SetActive(remainingTimeLabel, !isFinish);
}

void UIActiveFeedLabel::UpdateRemainingTimeLabel(const std::string& timeLabel)
{
    UIUtility::SetLabelText(remainingTimeLabel, timeLabel);
}

void UIActiveFeedLabel::OnUpdate()
{
    // With fewer than two lines the test ends early, and the timer doesn't run down.
    if (overviewLabels.size() < 2 || (timer -= Scene::Current().time.delta) > 0) return;
    timer = overviewRotationTime;
    currentOverviewIndex = (currentOverviewIndex + 1) % overviewLabels.size();
    UIUtility::SetLabelText(overviewLabel, overviewLabels[currentOverviewIndex]);
}

UIButton* UIActiveFeed::GetAutoButton() const { return activeFeedButton.Get(); }

void UIActiveFeed::Setup(const Shared<FeedBaseInfo>& feedBaseInfo)
{
    BaseInfo = feedBaseInfo;
    const FeedKind& kind = FeedKind::Of(BaseInfo->FeedType);
    UIUtility::SetSprite(typeSprite, std::string(kind.icon), true);
    uiActiveFeedlabel->Setup(kind.textKey.empty() ? BaseInfo->GetFeedLabel() : std::vector{TextOf(kind.textKey)});
    if (kind.button)
        SetLocalizedFeedTexture(kind.cell == FeedKind::Cell::Timer ? "feed_fast_btn01" : "feed_execute_btn01");
}

void UIActiveFeed::SetLocalizedFeedTexture(const std::string& fileName)
{
    // The new name is stored before either test, so Face() reports it even for a cell without a
    // picture. Asking for the same name again loads nothing.
    if (std::exchange(face, fileName) == fileName || !localizedFeedButton) return;
    // Hidden until the new picture arrives, so that the button doesn't show the previous one
    // meanwhile.
    localizedFeedButton->SetEnabled(false);
    LoadResourceAsync<Texture>(*this, ResourcesPath::GetLocalizedFeedPath(fileName), [this, fileName](auto texture) {
        if (face != fileName) return; // another picture has been requested meanwhile
        localizedFeedButton->SetTexture(std::move(texture));
        localizedFeedButton->SetEnabled(true);
    });
}

void UIActiveTimerFeed::Setup(const Shared<FeedBaseInfo>& feedBaseInfo)
{
    UIActiveFeed::Setup(feedBaseInfo);
    // The cast throws std::bad_cast if the info is not that of a timed facility.
    timerInfo = dynamic_cast<FeedTimeFacilityBaseInfo&>(*feedBaseInfo).FeedTimerInfo;
    IsComplite = false;
    // Fills the bar and the remaining time at once. This must follow the reset of IsComplite,
    // which would otherwise end the update on its first line.
    OnUpdate();
}

void UIActiveTimerFeed::OnUpdate()
{
    if (IsComplite || !timerInfo) return;
    const std::uint64_t now = GameTime::Now().time;
    UIUtility::SetProgressBarValue(timeProgressBar, timerInfo->LerpTime(now));
    uiActiveFeedlabel->UpdateRemainingTimeLabel(timerInfo->CreateComplateTimeLabel(now));
    if (!timerInfo->IsCompleted) return;
    // Stops further updates, so the finished text is set only once and its rotation isn't
    // restarted.
    IsComplite = true;
    uiActiveFeedlabel->Setup(BaseInfo->GetFeedFinishLabel(), true);
    UIUtility::SetActive(activeFeedButton, false);
}

void UIActiveRaidFeed::OnClickBackGround()
{
    // A banner outside a rotation accepts every tap.
    const auto* rotation = object.Above<FeedBannerRotation>();
    if (!rotation || !rotation->IsPlaying()) UIActiveFeed::OnClickBackGround();
}

} // namespace yondel
