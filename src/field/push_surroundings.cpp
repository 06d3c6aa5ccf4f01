/*
 * Connects the notification manager to the game through a set of callbacks, so that the manager
 * needs no knowledge of tables, flags or menus. Each callback looks up the current state when it
 * is called, so the set can be made before the master data and the server's time are there.
 */
#include "field/push_surroundings.h"

#include "core/game_time.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "player/user_flag_model.h"
#include "social/feed/ui_active_feed_list.h"
#include "ui/dialog/common_dialog_manager.h"

#include "engine/log.h"

namespace yondel {
namespace {

// Returns nullopt while the master data isn't loaded, which differs from an empty list: then it is
// loaded, but has no dated notices.
std::optional<std::vector<LocalPushManager::DayNotice>> DayNotices()
{
    if (!DatabaseAsset::Initialized()) return std::nullopt;
    std::vector<LocalPushManager::DayNotice> notices;
    for (const DayLocalPushData& row : Master().DayLocalPushTable) {
        notices.push_back({row.badge_num, std::string(row.title), std::string(row.description),
            {row.year, row.month, row.day, row.hour, row.minite}});
    }
    return notices;
}

// Has three kinds of results: nullopt if the time is unknown or the tutorial isn't done, a default
// DuelOpening if neither today's date nor a season has duels, and otherwise the state at this
// moment.
std::optional<LocalPushManager::DuelOpening> DuelOpening(bool isEvent)
{
    const bool hasDuels =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetBitValue(UserFlagKey::IndexAndKeyTutorialDuel) != 0;
    if (!ServerClock::GetInstance().HasInitialized() || !hasDuels) return std::nullopt;

    const auto type = isEvent ? enum_colosseum_type::duel_event : enum_colosseum_type::duel;
    const DateTime now = GameTime::DateTimeNow();
    if (!DuelOpenHourDayTableHelper::GetTodayData(now, type) && !NewDuelSeasonTableHelper::GetNowSeason(now, type))
        return LocalPushManager::DuelOpening{};
    const DuelHours hours = DuelHours::At(now, type);
    if (hours.isOpen) return LocalPushManager::DuelOpening{.isOpen = true};
    // `until` equal to `now` means that no next opening was found, so `next` stays empty.
    return LocalPushManager::DuelOpening{.next = hours.until != now ? std::optional(hours.until) : std::nullopt};
}

} // namespace

LocalPushManager::Surroundings PushSurroundings()
{
    return {
        .text = [](const char* key) { return StringTableHelper::Get(key); },
        .ask = [](const std::string& text,
                   std::function<void()> yes) { CommonDialogManager::Open_YesNo(text, std::move(yes)); },
        .dayNotices = &DayNotices,
        .duel = &DuelOpening,
        .refreshFeeds =
            [] {
                if (UIActiveFeedList* feeds = UIActiveFeedList::Current()) feeds->UpdateAllFeedInfo();
            },
        .reserveDuelFeed = &UIFieldMenu::CreateReserveDuelHeldFeed,
        .reserveDuelNotification = &UIFieldMenu::CreateReserveDuelHeldNotification,
    };
}

} // namespace yondel
