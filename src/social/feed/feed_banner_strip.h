#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class UIActiveFeed;
class UIActiveFeedList;
class UIActiveRaidFeed;
class UIActiveRaidFeedManager;
class UIBannerDuel;
class UIBannerDuelTournament;
class UIBannerManager;
class UIBannerSpecialWeather;
class UIDuelBannerManager;

/// The banners above the feeds, one row for each group: those of the master data, duels, raids and a special weather.
class FeedBannerStrip final : public YondelBehaviour {
public:
    FeedBannerStrip();
    using Adopt = std::function<void(UIActiveFeed&)>;
    /// Shows the banners that are due. Raid banners are also feeds, and are passed to `adopt`.
    void Update(UIActiveFeedList& list, const Adopt& adopt);
    /// Call in every frame; it checks only every few seconds.
    bool HasSpecialWeatherBegun();

    /// The number of visible rows.
    int Count() const;
    float RowHeight() const;
    void Reposition();

private:
    void Build(UIActiveFeedList& list);
    void MakeDuelFeed(UIActiveFeedList& list);
    void MakeRaidFeed(const Adopt& adopt);

    Field<Ref<UIGrid>> bannerGrid{"bannerGrid"};
    Field<Template<UIBannerManager>> eventBanner{"eventBanner"};
    Field<Template<UIDuelBannerManager>> duelBannerManagerTemplate{"duelBannerManagerTemplate"};
    Field<Template<UIBannerDuel>> duelBanner{"duelBanner"};
    Field<Template<UIBannerDuelTournament>> duelTournamentBanner{"duelTournamentBanner"};
    Field<Template<UIActiveRaidFeedManager>> activeRaidFeedManagerTemplate{"activeRaidFeedManagerTemplate"};
    Field<Template<UIActiveRaidFeed>> uiActiveRaidBannerFeed{"uiActiveRaidBannerFeed"};
    Field<Template<UIBannerSpecialWeather>> specialWeatherBanner{"specialWeatherBanner"};
    Ref<UIDuelBannerManager> duelBannerManager;
    Ref<UIActiveRaidFeedManager> activeRaidFeedManager;
    Ref<UIBannerSpecialWeather> localSpecialWeatherBanner;
    float UpdateCheckFeedTimer = 0;
};

} // namespace yondel
