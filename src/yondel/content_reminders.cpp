/*
 * Decides which content the player is reminded of, and ties each reminder's text to the action
 * that leads there. A due rebirth reminder excludes the others; otherwise two independent routines
 * ask the server whether content is still untried and then consult the schedules, so one start can
 * bring two reminders. The Is...Due() functions aren't plain queries: they store in the game
 * config when to remind next, so calling one can use up its reminder. They therefore come after
 * the server's answer in each condition.
 */
#include "yondel/content_reminders.h"

#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/map/navigation/auto_move_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/dates.h"
#include "menus/maps/warp/ui_yondel_warp_window.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/raids.h"
#include "story/quests/list/ui_quest_window.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

using Settings = GameSettingsHelper;
using Remind = std::function<void(const ContentReminder&)>;

constexpr std::int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;

std::int64_t Now() { return GameTime::DateTimeNow().milliseconds; }
/// Content that ends sooner isn't worth a reminder.
bool IsWellBefore(std::int64_t end) { return Now() < end - Settings::RemindMinRemainingMinutes * minute; }

/// The next time with this offset into periods of this length, counted from 1970 in the servers' time zone.
std::uint64_t NextInPeriod(std::uint64_t now, std::int64_t period, std::int64_t offset)
{
    // Shifts the time into the servers' zone and by the offset, so that the wanted moments become
    // multiples of the period.
    const std::int64_t since = static_cast<std::int64_t>(now) + Settings::ServerTimeZone * hour - offset;
    // The doubled remainder also works for negative values: with period 10 and since -3 it is 7,
    // and 3 is added. Exactly on a boundary the remainder is 0, so the result is a full period
    // later and never `now` itself.
    return now + static_cast<std::uint64_t>(period - (since % period + period) % period);
}

/// One bit for each species of which the player has created an avatar.
std::uint64_t CreatedAvatars()
{
    return static_cast<std::uint64_t>(
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexAvatarCreated));
}

bool HasFinishedRebirth()
{
    const std::uint32_t all = Settings::RemindRebirthFinishedFlagValue;
    // All bits of the configured value must be set: with 7 required, 5 isn't enough.
    return (CreatedAvatars() & all) == all;
}

void GoToMemories()
{
    WindowManager::ShowFieldMenu();
    WindowManager::CreateAndOpen<&UIQuestWindow::SetUpAndOpenMemories>();
}

void GoToTower() { UIYondelWarpWindow::OpenYondelWarpWindow(Settings::RemindTowerWarpID); }
void GoToBoss() { UIYondelWarpWindow::OpenYondelWarpWindow(Settings::RemindBossWarpID); }

void GoToRebirth()
{
    WindowManager::ShowFieldMenu();
    const auto walkOn = [] {
        AutoMoveModel::Get().ReserveHabitatAutoMove(
            Settings::RemindRebirthAreaID, Settings::RemindRebirthBlockID, Settings::RemindRebirthRectID, 0);
    };
    UIYondelWarpWindow::OpenYondelWarpWindow(
        Settings::RemindRebirthWarpID, UIYondelWarpWindow::eTitleType::Normal, true, walkOn);
}

constexpr ContentReminder rebirth{"DIC_YONDEL_RAZUZ_REMIND_REBIRTH", GoToRebirth},
    memories{"DIC_YONDEL_RAZUZ_REMIND_MEMORIES", GoToMemories}, tower{"DIC_YONDEL_RAZUZ_REMIND_TOWER", GoToTower},
    dailyBoss{"DIC_YONDEL_RAZUZ_REMIND_DAILY_BOSS", GoToBoss},
    weeklyBoss{"DIC_YONDEL_RAZUZ_REMIND_WEEKLY_BOSS", GoToBoss};

bool IsRebirthDue()
{
    auto& nextTime = Config::GetGameConfig().NextRemindRebirthTime;
    if (nextTime >= Now()) return false;
    // Moved on before the conditions are examined, so they are looked at only once in two days,
    // even if no reminder results.
    nextTime = Now() + 2 * day;
    const auto species =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetValue(UserFlagKey::IndexSinarioSpecies);
    // Tests the bit of the species stored in the scenario flag: for species 3 it is bit 3. The
    // mask keeps the shift below 64, beyond which it would be undefined.
    return (CreatedAvatars() >> (species & 63) & 1) != 0 && !HasFinishedRebirth();
}

bool AreMemoriesDue()
{
    std::optional<std::int64_t> next;
    for (const BattleMemoriesTableData& row : Master().PartialData->BattleMemoriesTable) {
        const std::int64_t start = InstantOf(Calendar(int(row.startYear), int(row.startMonth), int(row.startDay),
                                                 int(row.startHour), int(row.startMinite)))
                                       .milliseconds;
        // Finds the earliest start still ahead; the first candidate is compared with itself.
        // Without one, `next` stays empty and there is no reminder.
        if (start > Now()) next = std::min(start, next.value_or(start));
    }
    auto& nextTime = Config::GetGameConfig().NextRemindMemoriesTime;
    if (!next || nextTime >= Now()) return false;
    // Storing the next start allows one check until then, whether or not the conditions below
    // hold.
    nextTime = *next;
    // The next start serves as the end of the current memories, so too little time before it
    // prevents the reminder.
    return IsWellBefore(*next) &&
           UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).GetValue(UserFlagKey::IndexTutorialMulti) == 0;
}

bool IsTowerDue()
{
    std::optional<std::uint32_t> nextStart;
    // The table counts in seconds, Now() in milliseconds.
    for (const TowerScheduleData& row : Master().TowerScheduleTable)
        if (row.beginAt > Now() / 1000) nextStart = std::min(row.beginAt, nextStart.value_or(row.beginAt));
    auto& nextTime = Config::GetGameConfig().NextRemindTowerTime;
    if (!nextStart || nextTime >= Now()) return false;
    nextTime = std::int64_t{*nextStart} * 1000;
    std::int64_t lastEnd = 0;
    // The latest end before the next start belongs to the current or last tower: with a start at
    // 1000 and ends at 400, 900 and 1500 it is 900. If there is none, 0 remains and IsWellBefore()
    // is false.
    for (const TowerScheduleData& row : Master().TowerScheduleTable)
        if (row.endAt < *nextStart) lastEnd = std::max<std::int64_t>(lastEnd, row.endAt);
    return IsWellBefore(lastEnd * 1000);
}

bool IsDailyBossDue()
{
    auto& nextTime = Config::GetGameConfig().NextRemindDailyBossTime;
    if (nextTime >= Now()) return false;
    nextTime = static_cast<std::int64_t>(ContentReminders::FindNextDay(GameTime::Now().time));
    return true;
}

bool IsWeeklyBossDue()
{
    constexpr int wednesday = 3;
    auto& nextTime = Config::GetGameConfig().NextRemindWeeklyBossTime;
    const auto next = static_cast<std::int64_t>(ContentReminders::FindNextDate(GameTime::Now().time, wednesday, 0));
    // The day before the next Wednesday, that is Tuesday at 0:00, counts as the end. Unlike in the
    // other checks, the stored time moves on only if all conditions hold, so a failed check is
    // repeated.
    if (nextTime >= Now() || !IsWellBefore(next - day) || !HasFinishedRebirth()) return false;
    nextTime = next;
    return true;
}

// These functions return false if the server doesn't answer, so that the player isn't reminded without reason.

RoutineOf<bool> IsTowerUntried()
{
    const auto reply = co_await AnswerTo<A2C_response_tower_open_in_session>(C2A_request_tower_open_in_session{});
    if (!reply) co_return false;
    const auto regular = std::ranges::find(reply->schedules, 0u, &tower_schedule_data_struct::event_type);
    // Without a schedule of event type 0 the tower counts as untried.
    co_return regular == reply->schedules.end() || regular->try_count == 0;
}

RoutineOf<bool> IsBossUntried(BossType type)
{
    const auto reply = co_await AnswerTo<A2C_response_dailyboss_playerdata>(
        C2A_request_dailyboss_playerdata{static_cast<std::uint32_t>(type)});
    co_return reply && reply->result == enum_result_state::success && reply->dailybossdata.trycount == 0;
}

// Takes `tell` by value, since the routine goes on after Start() has returned and its reference
// may no longer be valid.
Routine RemindOfMemories(Remind tell)
{
    const auto reply = co_await AnswerTo<A2C_response_battle_memories_info>(C2A_request_battle_memories_info{});
    const auto isTried = [](const battle_memories_struct& memory) { return memory.try_count > 0; };
    // An empty list counts as untried.
    if (reply && std::ranges::none_of(reply->memories_datas, isTried) && AreMemoriesDue()) tell(memories);
}

/// Reminds only of the first challenge that is due.
Routine RemindOfChallenges(Remind tell)
{
    // A due tower ends the chain even if the player has no avatar and isn't told; the bosses
    // aren't asked about then.
    if (co_await IsTowerUntried() && IsTowerDue()) {
        if (CreatedAvatars() != 0) tell(tower);
    } else if (co_await IsBossUntried(BossType::Daily) && IsDailyBossDue()) {
        if (CreatedAvatars() != 0) tell(dailyBoss);
    } else if (co_await IsBossUntried(BossType::Weekly) && IsWeeklyBossDue()) {
        tell(weeklyBoss);
    }
}

} // namespace

void ContentReminders::Start(Component& owner, const Remind& tell)
{
    if (IsRebirthDue()) return tell(rebirth);
    owner.StartRoutine(RemindOfMemories(tell));
    owner.StartRoutine(RemindOfChallenges(tell));
}

std::uint64_t ContentReminders::FindNextDate(std::uint64_t now, int weekday, int atHour)
{
    constexpr int firstWeekdayOf1970 = 4;
    // 1 January 1970 was a Thursday, day 4 when Sunday is 0. For Wednesday, 3, the offset is minus
    // one day, and NextInPeriod() copes with negative offsets.
    return NextInPeriod(now, 7 * day, (weekday - firstWeekdayOf1970) * day + atHour * hour);
}

// With no offset the periods begin at midnight in the servers' time zone.
std::uint64_t ContentReminders::FindNextDay(std::uint64_t now) { return NextInPeriod(now, day, 0); }

} // namespace yondel
