#pragma once
#include "social/feed/cells/feed_plate.h"

namespace yondel {

class UIActiveFeedList;

/// A banner above the feeds, which folds away with them.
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
    /// When it is destroyed, the list is made anew.
    bool Notify = true;

    void Setup(UIActiveFeedList& parent);
    /// From now on it follows the list.
    void EntryOpenAnimation();
    virtual void SetStateWithoutAnimation(eFeedOpenState state) { Fold(state, false); }
    virtual void SetStateWithAnimation(eFeedOpenState state) { Fold(state, true); }

protected:
    void OnDestroy() override;

private:
    Ref<UIActiveFeedList> parentActiveFeed;
    bool isEntryFeedOpenAction = false;
};

/// A place among the banners that several share: one is shown at a time, and after a while the next. It is hidden
/// while it has none. One that is destroyed leaves it.
class FeedBannerRotation : public UIActiveFeedBannerBase {
public:
    /// Makes one, to be shown after those that it has.
    template <class T> T& AddBanner(const Template<T>& from)
    {
        return *AddBanner(Template<SceneObject>(from.AssetOrNone(), from.Pattern())).template Get<T>();
    }
    void Clear();
    void ShowNextBanner();
    /// One is fading in.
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
