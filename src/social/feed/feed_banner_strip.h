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

/// The banners above the feeds, a row for each group: those of the master data, duels, raids and a special weather.
class FeedBannerStrip final : public YondelBehaviour {
public:
    FeedBannerStrip();
    /// Shows those that are due. Raid banners are feeds, and are handed to `adopt`.
    using Adopt = std::function<void(UIActiveFeed&)>;
    void Update(UIActiveFeedList& list, const Adopt& adopt);
    /// Asked in every frame; it looks only now and then.
    bool HasSpecialWeatherBegun();

    /// Of the rows that are seen.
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
