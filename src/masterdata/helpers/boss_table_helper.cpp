/*
 * Picks the boss and tower schedules that run at a given time, and the rewards that depend on
 * them. A shared time test is combined with filters for the boss, the kind of boss or the tower.
 * Where several schedules match, the last one in the table wins, except in the tower list, which
 * keeps the first of each event type.
 */
#include "masterdata/helpers/boss_table_helper.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {
namespace {

auto RunsAt(std::uint32_t now)
{
    // Captures the time by value, because the returned test outlives this call. It fits any row
    // type with beginAt and endAt.
    return [=](const auto& schedule) { return schedule.beginAt <= now && now <= schedule.endAt; };
}

} // namespace

Row<DailyBossScheduleData> DailyBossTableHelper::GetCurrentScheduleData(std::uint32_t now, BossType type)
{
    const std::uint32_t firstWeekly = GameSettingsHelper::WeeklyBossScheduleCodeMin;
    const bool weekly = type != BossType::Daily;
    // Daily and weekly schedules share one table and are told apart by code alone: weekly ones
    // start at firstWeekly. Any type other than Daily counts as weekly.
    return Last(Master().DailyBossScheduleTable, RunsAt(now),
        [&](const DailyBossScheduleData& row) { return (row.code >= firstWeekly) == weekly; });
}

Row<DailyBossScheduleData> DailyBossTableHelper::GetPreviousScheduleData(
    std::uint32_t nowUnixTime, std::uint32_t bossCode, BossType type)
{
    const auto current = GetCurrentScheduleData(nowUnixTime, type);
    if (!current) return nullptr;
    // The running schedule itself qualifies if it belongs to bossCode. With codes 1 (boss A), 2
    // (boss B) and 3 (boss A, running), asking for B gives 2 and asking for A gives 3.
    return Last(Master().DailyBossScheduleTable, Is(&DailyBossScheduleData::dailybosscode, bossCode),
        UpTo(&DailyBossScheduleData::code, current->code));
}

Row<LegendaryBossScheduleData> LegendaryBossTableHelper::GetCurrentScheduleData(
    std::uint32_t now, std::uint32_t bossCode)
{
    return Last(Master().PartialData->LegendaryBossScheduleTable, RunsAt(now),
        Is(&LegendaryBossScheduleData::legendaryBossCode, bossCode));
}

std::vector<Row<LegendaryBossAchiRewardData>> LegendaryBossTableHelper::GetAchievedRewardDatas(
    std::uint32_t now, std::uint32_t bossCode)
{
    const auto boss = GetLegendaryBossData(bossCode);
    if (!boss || !GetCurrentScheduleData(now, bossCode)) return {};
    return All(Master().PartialData->LegendaryBossAchiRewardTable,
        Is(&LegendaryBossAchiRewardData::rewardCode, boss->achievedRewardCode));
}

Row<LegendaryBossAchiRewardData> LegendaryBossTableHelper::GetAchievedRewardDataMostScoreRequired(
    std::uint32_t now, std::uint32_t bossCode)
{
    const auto rewards = GetAchievedRewardDatas(now, bossCode);
    // Calling back() on an empty list would be undefined.
    if (rewards.empty()) return nullptr;
    // Among equal scores the first row counts, unless the last row of the list is one of them.
    Row<LegendaryBossAchiRewardData> most = rewards.back();
    // Scores 100, 300, 300, 200 start at 200 and end on the first 300; scores 300, 100, 300 stay
    // on the last row.
    for (const auto reward : rewards) {
        if (reward->score > most->score) most = reward;
    }
    return most;
}

Row<TowerScheduleData> TowerTableHelper::GetTowerScheduleData(std::uint32_t towerCode, std::uint32_t date)
{
    return Last(Master().TowerScheduleTable, Is(&TowerScheduleData::towerCode, towerCode), RunsAt(date));
}

std::vector<Row<TowerScheduleData>> TowerTableHelper::GetAllTowerScheduleData(std::uint32_t date)
{
    using Show = TowerScheduleData::ShowType;
    std::vector<Row<TowerScheduleData>> shown;
    for (const TowerScheduleData& schedule : Master().TowerScheduleTable) {
        // AlwaysShow ignores the date and AlwaysHide overrules it; other types are listed only
        // while they run.
        const bool listed =
            schedule.showType == Show::AlwaysShow || (schedule.showType != Show::AlwaysHide && RunsAt(date)(schedule));
        const auto isSame = [&](Row<TowerScheduleData> other) { return other->eventType == schedule.eventType; };
        // Only listed schedules block later ones of their event type, so a hidden or expired row
        // doesn't hide a running one. The stored pointer refers to the table's own row.
        if (listed && std::ranges::none_of(shown, isSame)) shown.push_back(&schedule);
    }
    return shown;
}

} // namespace yondel
