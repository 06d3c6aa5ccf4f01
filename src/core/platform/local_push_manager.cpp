/*
 * Notifications reach the phone by three paths: timers that the game starts or stops, dated
 * notices read once from the master data, and duel openings polled in OnUpdate. All of them end in
 * the public SetLocalPush, which moves the time out of the quiet hours, hands it to the phone and
 * notes it in `scheduled`. That array tells the other methods what is still pending, so a duel
 * isn't scheduled again at each poll. The player's switches are checked by the callers, not by
 * SetLocalPush itself.
 */
#include "core/platform/local_push_manager.h"

#include "core/game_time.h"
#include "core/settings/game_config.h"

#include "engine/device_clock.h"
#include "engine/platform/phone_services.h"
#include "engine/platform/platform.h"

#include <algorithm>

namespace yondel {
namespace {

constexpr float UPDATE_INTERVAL = 2;
constexpr int IGNORE_TIME_DIGIT = 10000;

struct NoticeTexts {
    LocalPushManager::pushType type;
    const char* title;
    const char* info;
};
constexpr NoticeTexts texts[] = {
    {LocalPushManager::pushType::YondelUp, "DIC_ASSET_LOCAL_PUSH_YONDELUP_TITLE", "DIC_ASSET_LOCAL_PUSH_YONDELUP_INFO"},
    {LocalPushManager::pushType::CreateWeapon, "DIC_ASSET_LOCAL_PUSH_CREWEAPON_TITLE",
        "DIC_ASSET_LOCAL_PUSH_CREWEAPON_INFO"},
    {LocalPushManager::pushType::Experience, "DIC_ASSET_LOCAL_PUSH_EXPERIENCE_TITLE",
        "DIC_ASSET_LOCAL_PUSH_EXPERIENCE_INFO"},
    {LocalPushManager::pushType::StartDuel, "DIC_ASSET_LOCAL_PUSH_DUELTIME_TITLE",
        "DIC_ASSET_LOCAL_PUSH_DUELTIME_INFO"},
    {LocalPushManager::pushType::DuelEvent, "DIC_ASSET_LOCAL_PUSH_DUELEVENTTIME_TITLE",
        "DIC_ASSET_LOCAL_PUSH_DUELEVENTTIME_INFO"},
};

Notifications& Phone() { return *Platform::Current().notifications; }
std::size_t Place(LocalPushManager::pushType type) { return static_cast<std::size_t>(type); }

/// The seconds by which a notification is postponed, so that it arrives at the full hour after the quiet hours.
int QuietSeconds(const Calendar& due)
{
    // The setting is a switch followed by two hours: 12207 means on, from 22 through 7, and
    // anything below 10000 means off. The last hour is itself quiet, so the wait runs to its end.
    // For 23:30, 7 - 23 + 24 = 8 hours plus 30 minutes lead to 08:00.
    const int hours = Config::GetGameConfig().LocalPushBanTime;
    if (hours < IGNORE_TIME_DIGIT) return 0;
    const int first = hours / 100 % 100;
    const int last = hours % 100;
    int hoursLeft = last - due.hour;
    // Only a time before midnight needs the extra day; at 03:10 the difference 7 - 3 is already
    // right.
    if (first > last && due.hour >= first) hoursLeft += 24;
    const bool isQuiet = first <= last ? due.hour >= first && due.hour <= last : due.hour <= last || due.hour >= first;
    return isQuiet ? hoursLeft * 3600 + (60 - due.minute) * 60 : 0;
}

} // namespace

void LocalPushManager::InitializeManager()
{
    SetInstance(*this);
    Phone().CancelAll();
}

void LocalPushManager::OnUpdate(float frameSeconds)
{
    // Tried at each frame until the master data are there, while the rest waits for the interval.
    if (isDontDayLocalInitialize) InitializeDayLocalPush();
    updateTimer += frameSeconds;
    if (updateTimer < UPDATE_INTERVAL) return;
    updateTimer = 0;
    UpdateDuel(duel);
    UpdateDuel(duelEvent);
    for (auto& due : scheduled) {
        // An entry whose time has come is cleared, which frees its place for the next opening of
        // the duel.
        if (due && *due <= DeviceNow()) due.reset();
    }
}

void LocalPushManager::StartApplyLocalPush()
{
    if (Config::GetGameConfig().LocalPushOptionFlag != 0) return;
    surroundings.ask(
        surroundings.text("DIC_ASSET_LOCAL_PUSH_ALLORNATING"), WhileAlive(*this, [this] { StartLocalPush(); }));
}

void LocalPushManager::StartLocalPush()
{
    std::int32_t switches = Config::GetGameConfig().LocalPushOptionFlag;
    // Sets bits 1 to 6, which is 126 if none was set. Dated notices and DuelEvent need no bits of
    // their own, as they follow AnotherAll and StartDuel.
    for (auto type = Place(pushType::YondelUp); type <= Place(pushType::AnotherAll); ++type) switches |= 1 << type;
    Config::GetGameConfig().LocalPushOptionFlag = switches;
}

void LocalPushManager::SetTimer(pushType type, bool isSet, int afterSecond)
{
    // The old notification goes first in either case, so a restarted timer replaces it and a
    // finished one leaves nothing behind.
    if (scheduled[Place(type)]) RemoveLocalPush(type);
    if (isSet && !IsConfigDontUse(type)) SetLocalPush(type, afterSecond);
}

void LocalPushManager::RemoveLocalPush(pushType type)
{
    Phone().Cancel(static_cast<int>(type));
    scheduled[Place(type)].reset();
}

bool LocalPushManager::IsConfigDontUse(pushType type)
{
    return (Config::GetGameConfig().LocalPushOptionFlag & 1 << static_cast<int>(type)) == 0;
}

void LocalPushManager::SetLocalPush(
    pushType type, const std::string& title, const std::string& message, std::int64_t afterSecond)
{
    // Evaluated twice: first for the requested time, then, after `afterSecond` has grown by the
    // quiet seconds, for the time that is stored.
    const auto due = [&] { return DeviceNow() + TimeSpan{afterSecond * 1000}; };
    afterSecond += QuietSeconds(Calendar(due(), Zone::Local));
    Phone().Schedule(static_cast<int>(type), title, message, std::chrono::seconds(afterSecond));
    scheduled[Place(type)] = due();
}

void LocalPushManager::InitializeDayLocalPush()
{
    // The flag stays set here, so the notices are still scheduled if the player switches them on
    // later.
    if (IsConfigDontUse(pushType::AnotherAll)) return;
    const auto notices = surroundings.dayNotices();
    if (!notices) return;
    isDontDayLocalInitialize = false;
    for (const DayNotice& notice : *notices) {
        const std::int64_t delay = (notice.due.Instant(Zone::Local) - DeviceNow()).milliseconds / 1000;
        // Badges 0 to 9 fill the ids 7 to 16; a 10 would take 17, the id of DuelEvent.
        if (delay <= 0 || notice.badge_num > 9 || !notice.due.Exists()) continue;
        const auto type = static_cast<pushType>(Place(pushType::DayBuuferA) + notice.badge_num);
        SetLocalPush(type, notice.title, notice.description, delay);
    }
}

void LocalPushManager::UpdateDuel(Duel& kind)
{
    const std::optional<DuelOpening> opening = surroundings.duel(&kind == &duelEvent);
    if (!opening) return;
    // The exchange comes first so that closing is recorded too; the feeds are refreshed only when
    // closed turns to open.
    if (std::exchange(kind.isShownOpen, opening->isOpen) != opening->isOpen && opening->isOpen)
        surroundings.refreshFeeds();
    if (opening->isOpen || !opening->next) return;

    // Openings are measured in game time, and only the remaining seconds are passed on to the
    // device's clock.
    const auto seconds = static_cast<int>((*opening->next - GameTime::DateTimeNow()).TotalSeconds());
    if (std::exchange(kind.announced, opening->next) != opening->next) {
        surroundings.reserveDuelFeed(seconds);
        if (!Config::GetGameConfig().IsDuelStartOnece) surroundings.reserveDuelNotification(seconds);
    }
    // Not tied to `announced`, so a player who switches notifications on after the announcement
    // still gets this one.
    if (!scheduled[Place(kind.type)] && !IsConfigDontUse(pushType::StartDuel)) SetLocalPush(kind.type, seconds);
}

void LocalPushManager::SetLocalPush(pushType type, int afterSecond)
{
    // `type` must have an entry in `texts`, since the result of the search is dereferenced
    // directly.
    const NoticeTexts& keys = *std::ranges::find(texts, type, &NoticeTexts::type);
    SetLocalPush(type, surroundings.text(keys.title), surroundings.text(keys.info), afterSecond);
}

} // namespace yondel
