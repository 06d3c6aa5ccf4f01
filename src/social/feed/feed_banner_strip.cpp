/*
 * Fills the rows of banners above the feeds. The first Update builds all rows and sorts them by
 * group number; each Update then empties the duel and raid rows and refills them with what is open
 * now, while the weather banner is only switched on or off. Raid banners come from the feed model,
 * and their presence also sets the status that triggers the announcement on the whole screen.
 * HasSpecialWeatherBegun only reports that the weather banner is due: showing it takes another
 * Update.
 */
#include "social/feed/feed_banner_strip.h"

#include "colosseum/colosseum_model.h"
#include "colosseum/menus/notices/duel_banners.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "masterdata/helpers/season_table_helper.h"
#include "menus/campaigns/banners.h"
#include "menus/tutorials/tutorial_manager.h"
#include "modes/raids/raid_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "social/feed/cells/ui_active_feed.h"
#include "social/feed/feed_model.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {
namespace {

using BannerType = UIActiveFeedBannerBase::BannerType;
using Key = UserFlagKey;

eFeedOpenState OpenState() { return FeedModel::GetInstance().FeedOpenState; }

bool IsDuelOpen(enum_colosseum_type::type type)
{
    const DateTime now = GameTime::DateTimeNow();
    // Being within the hours is not enough: there must also be an entry for today or a running
    // season.
    return DuelHours::At(now, type).isOpen &&
           (DuelOpenHourDayTableHelper::GetTodayData(now, type) || NewDuelSeasonTableHelper::GetNowSeason(now, type));
}

bool CanSpecialWeatherFeed()
{
    return UserFlagModel::GetCategory(Key::CategorySnario).GetValue(Key::IndexSinarioNewStoryStarted) == 0 &&
           TutorialManager::IsTutorialEnd(Key::IndexTutorialWarpPoint);
}

bool CanRaid()
{
    return UserFlagModel::GetCategory(Key::CategorySnario).GetValue(Key::IndexFieldYondelStatus) != 0 &&
           UserFlagModel::GetCategory(Key::CategoryGameSetting).GetBitValue(Key::IndexGameSettingCanRaid) != 0;
}

/// Doom and event raids are also announced once on the whole screen. The field does that when it finds the status
/// `pending`.
struct GreatRaid {
    enum_feed_type::type type;
    decltype(&GameConfig::SpecialRaidEffectStatus) effectStatus;
    bool RaidManager::* isViewFeed;

    void Note(bool isShown) const
    {
        constexpr int none = 0, pending = 1;
        auto& status = Config::GetGameConfig().*effectStatus;
        // A raid that appears turns `none` into `pending`. While it stays, any other status is
        // kept, so repeated updates don't ask for the announcement again. Its end resets the
        // status to `none`, and the next raid is announced anew.
        if (!isShown || status == none) status = isShown ? pending : none;
        // The status above is recorded even while there is no raid manager.
        if (const auto& raids = RaidManager::GetInstance()) (*raids).*isViewFeed = isShown;
    }
};

constexpr GreatRaid greatRaids[] = {
    {enum_feed_type::info_doom_raid_appearance, &GameConfig::SpecialRaidEffectStatus, &RaidManager::IsViewFeedDoom},
    {enum_feed_type::info_event_raid_appearance, &GameConfig::EventRaidEffectStatus, &RaidManager::IsViewFeedEvent}};

} // namespace

FeedBannerStrip::FeedBannerStrip() = default;

int FeedBannerStrip::Count() const { return static_cast<int>(bannerGrid->GetChildList().size()); }
float FeedBannerStrip::RowHeight() const { return bannerGrid->cellHeight; }
void FeedBannerStrip::Reposition() { bannerGrid->Reposition(); }

void FeedBannerStrip::Update(UIActiveFeedList& list, const Adopt& adopt)
{
    // This reference also marks whether the rows exist: Build sets it, so the rows are made only
    // once.
    if (!duelBannerManager) Build(list);
    MakeDuelFeed(list);
    MakeRaidFeed(adopt);
    if (CanSpecialWeatherFeed()) UIUtility::SetActive(localSpecialWeatherBanner, UIBannerSpecialWeather::IsInPeriod());
}

void FeedBannerStrip::Build(UIActiveFeedList& list)
{
    std::vector<std::pair<std::uint32_t, UIActiveFeedBannerBase*>> groups;
    for (const std::uint32_t group : InfoBannerTableHelper::GroupIdList()) {
        UIBannerManager& banner = eventBanner.Make(&bannerGrid->transform);
        banner.Setup(list, group);
        // Banners that are inactive after their Setup take no part in the sorting below.
        if (banner.object.ActiveSelf()) groups.emplace_back(group, &banner);
    }
    // These rows exist from the start but stay hidden until they have something to show. Their
    // group numbers come from the settings, with the last argument as the default, and decide
    // their place among the other banners.
    const auto addHidden = [&](const auto& from, std::string_view groupKey, std::string_view defaultGroup) {
        auto& banner = from.Make(&bannerGrid->transform);
        banner.Setup(list);
        banner.object.SetActive(false);
        groups.emplace_back(GameSettingRows::Read_Num<std::uint32_t>(groupKey, 0, defaultGroup), &banner);
        return &banner;
    };
    duelBannerManager = addHidden(duelBannerManagerTemplate, "BANNER_GROUP_ID_DUEL", "20");
    activeRaidFeedManager = addHidden(activeRaidFeedManagerTemplate, "BANNER_GROUP_ID_RAID", "30");
    localSpecialWeatherBanner = addHidden(specialWeatherBanner, "BANNER_GROUP_ID_SPECIALWEATHER", "40");

    // Rows of the same group keep the order in which they were added: if an event banner also has
    // group 20, it stands before the duels with their default of 20.
    std::ranges::stable_sort(groups, {}, [](const auto& group) { return group.first; });
    int index = 0;
    for (const auto& [group, banner] : groups) {
        banner->transform.SetIndex(index++);
        banner->EntryOpenAnimation();
        banner->SetStateWithoutAnimation(OpenState());
    }
}

void FeedBannerStrip::MakeDuelFeed(UIActiveFeedList& list)
{
    // Cleared before the test, so that old banners also vanish when duels are no longer available.
    duelBannerManager->Clear();
    if (!ColosseumModel::Get().IsDuelAvailable()) return;
    const auto place = [&](UIBannerDuel& banner, BannerType bannerType) {
        banner.bannerType = bannerType;
        banner.Setup(list);
        banner.EntryOpenAnimation();
        banner.SetStateWithoutAnimation(OpenState());
    };
    // The three tests are independent, so the row can hold up to three banners. The first two use
    // the same template and differ in their type.
    if (IsDuelOpen(enum_colosseum_type::duel)) place(duelBannerManager->AddBanner(duelBanner), BannerType::Duel);
    if (IsDuelOpen(enum_colosseum_type::duel_event))
        place(duelBannerManager->AddBanner(duelBanner), BannerType::DuelEvent);
    if (GameSettingsHelper::IsDuelTornamentOpen(GameTime::DateTimeNow()))
        place(duelBannerManager->AddBanner(duelTournamentBanner), BannerType::DuelTornament);
}

void FeedBannerStrip::MakeRaidFeed(const Adopt& adopt)
{
    activeRaidFeedManager->Clear();
    const FeedModel& feeds = FeedModel::GetInstance();
    const auto place = [&](const Shared<FeedBaseInfo>& feed) {
        // The result tells whether a banner was made, which the loop below needs to know before it
        // notes a raid as shown.
        if (!feed || !CanRaid()) return false;
        UIActiveRaidFeed& banner = activeRaidFeedManager->AddBanner(uiActiveRaidBannerFeed);
        adopt(banner);
        banner.Setup(feed);
        return true;
    };
    // Kept for the loop, where an ordinary raid's feed decides how a missing feed is read.
    const auto plain = feeds.GetFeedInfo(enum_feed_type::info_raid_appearance);
    place(plain);
    for (const GreatRaid& raid : greatRaids) {
        const auto feed = feeds.GetFeedInfo(raid.type);
        // A feed that exists while the player can't raid yet leads to neither note, so the status
        // stays as it was and the announcement isn't used up.
        if (place(feed)) raid.Note(true);
        // A doom or event raid without a feed counts as over only if there is a feed for an ordinary raid.
        if (plain && !feed) raid.Note(false);
    }
}

bool FeedBannerStrip::HasSpecialWeatherBegun()
{
    constexpr float CHECK_FEED_TIME = 3;
    // The time adds up over the calls: with frames of 0.5 seconds, the sixth call reaches 3 and
    // checks, and the five before it return false.
    if ((UpdateCheckFeedTimer += Scene::Current().time.delta) < CHECK_FEED_TIME) return false;
    UpdateCheckFeedTimer = 0;
    // False before the first Update, as there is no banner yet, and again once the banner is
    // active. Until then it is true at each check while the weather is due.
    return localSpecialWeatherBanner && !localSpecialWeatherBanner->object.ActiveSelf() && CanSpecialWeatherFeed() &&
           UIBannerSpecialWeather::IsInPeriod();
}

} // namespace yondel
