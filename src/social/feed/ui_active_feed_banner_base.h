#pragma once
#include "social/feed/cells/feed_plate.h"

namespace yondel {

class UIActiveFeedList;

/// A banner above the feeds, which folds together with them.
class UIActiveFeedBannerBase : public FeedPlate {
public:
    enum class BannerType {
        None,
        Event,
        Duel,
        Blank01,
        ImportantInfo,
        LiveInfo,
        DuelEvent,
        DuelTornament,
        SpecialWeather
    };
    BannerType bannerType = BannerType::None;
    /// Whether the list must be rebuilt when the banner is destroyed.
    bool Notify = true;

    void Setup(UIActiveFeedList& parent);
    /// From now on the banner folds with the list.
    void EntryOpenAnimation();
    virtual void SetStateWithoutAnimation(eFeedOpenState state) { Fold(state, false); }
    virtual void SetStateWithAnimation(eFeedOpenState state) { Fold(state, true); }

protected:
    void OnDestroy() override;

private:
    Ref<UIActiveFeedList> parentActiveFeed;
    bool isEntryFeedOpenAction = false;
};

/// A row that several banners share: each is shown for a while. The row is hidden while it has none. Destroyed banners
/// are dropped.
class FeedBannerRotation : public UIActiveFeedBannerBase {
public:
    /// Creates a banner, to be shown after the current ones.
    template <class T> T& AddBanner(const Template<T>& from)
    {
        return *AddBanner(Template<SceneObject>(from.AssetOrNone(), from.Pattern())).template Get<T>();
    }
    void Clear();
    void ShowNextBanner();
    /// Whether a banner is fading in.
    bool IsPlaying() const { return !fading.Done(); }

private:
    SceneObject& AddBanner(const Template<SceneObject>& from);
    void OnUpdate() override;
    void ShowCurrent();
    Routine Fade(Ref<SceneObject> previous, Ref<SceneObject> next);

    Field<float> viewTime{"viewTime", 60};
    Field<Ref<SceneObject>> bannerRoot{"bannerRoot"}, rightArrow{"rightArrow"};
    Handlers<&FeedBannerRotation::ShowNextBanner> handlers;
    std::vector<Ref<SceneObject>> bannerList;
    std::size_t listIndex = 0;
    float updateTimer = 0;
    Running fading;
};

class UIActiveRaidFeedManager final : public FeedBannerRotation {};

} // namespace yondel
