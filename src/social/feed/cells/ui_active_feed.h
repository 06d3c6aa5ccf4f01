#pragma once
#include "social/feed/cells/feed_plate.h"
#include "social/feed/feed_info.h"

namespace yondel {

class FeedTimerInfo;

/// The text of a feed: one line, or several that alternate.
class UIActiveFeedLabel final : public YondelBehaviour {
public:
    /// `isFinish`: shows no remaining time.
    void Setup(std::vector<std::string> overview, bool isFinish = false);
    void UpdateRemainingTimeLabel(const std::string& timeLabel);

private:
    void OnUpdate() override;

    Field<Ref<UILabel>> overviewLabel{"overviewLabel"}, remainingTimeLabel{"remainingTimeLabel"};
    Field<float> overviewRotationTime{"overviewRotationTime", 3};
    std::vector<std::string> overviewLabels;
    std::size_t currentOverviewIndex = 0;
    float timer = 0;
};

/// The cell of one feed.
class UIActiveFeed : public FeedPlate {
public:
    virtual void Setup(const Shared<FeedBaseInfo>& feedBaseInfo);
    void SetFeedOpenState(eFeedOpenState state) { Fold(state, false); }
    void BackGroundAnimation(eFeedOpenState state) { Fold(state, true); }
    UIButton* GetAutoButton() const;

    Shared<FeedBaseInfo> BaseInfo;
    bool IsComplite = false; // the feed's timer has run out
    Event<UIActiveFeed&> OnActiveFeedButton, OnClickBackGroundButton;
    virtual void OnClickActiveFeedButton() { OnActiveFeedButton(*this); }
    virtual void OnClickBackGround() { OnClickBackGroundButton(*this); }

    /// The name of the button's picture, which may still be loading.
    const std::string& Face() const { return face; }

protected:
    void SetLocalizedFeedTexture(const std::string& fileName);

    Field<Ref<UISprite>> typeSprite{"typeSprite"};
    Field<Ref<UIActiveFeedLabel>> uiActiveFeedlabel{"uiActiveFeedlabel"};
    Field<Ref<UIButton>> activeFeedButton{"activeFeedButton"};

private:
    Field<Ref<UITexture>> localizedFeedButton{"localizedFeedButton"};
    Handlers<&UIActiveFeed::OnClickActiveFeedButton, &UIActiveFeed::OnClickBackGround> handlers;
    std::string face;
};

/// Work in progress, with the remaining time.
class UIActiveTimerFeed final : public UIActiveFeed {
public:
    void Setup(const Shared<FeedBaseInfo>& feedBaseInfo) override;

private:
    void OnUpdate() override;

    Field<Ref<UIProgressBar>> timeProgressBar{"timeProgressBar"};
    Shared<FeedTimerInfo> timerInfo;
};

/// Announces a raid's boss. Ignores taps while it fades in or out.
class UIActiveRaidFeed final : public UIActiveFeed {
public:
    void OnClickBackGround() override;
};

} // namespace yondel
