/*
 * Drives the battle's time displays, the score counter and the banner for raid awards. The timers
 * share one loop: a start, from OnAppear or a battle event, calls Run, which repeats the Tick of
 * the derived class, and Tick passes seconds to Write. Each timer hides its container on
 * appearing, and its own Tick or start handler shows it again. The score is polled, while raid
 * awards are queued on arrival and shown one by one from OnUpdate.
 */
#include "battle/hud/mode_counters.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "core/game_time.h"
#include "core/ui_utility.h"
#include "menus/field_menu/area_timers.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/enigma_model.h"
#include "modes/raids/raid_manager.h"
#include "net/replay.h"
#include "player/user_info_model.h"
#include "protocol/raids.h"
#include "social/player_text.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"

namespace yondel {

namespace {

// Both times are in milliseconds and the result is rounded down: 1000 to 4500 gives 3. The check
// keeps the unsigned difference from wrapping once the end has passed.
std::uint64_t SecondsBetween(std::uint64_t from, std::uint64_t to) { return to > from ? (to - from) / 1000 : 0; }

/// None in a battle without a score.
std::optional<std::uint32_t> TotalScore()
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return std::nullopt;
    if (const auto& boss = DailyBossManager::GetInstance(); boss && battle->IsDailyBossBattle)
        return boss->battle.BattleTotalScore;
    if (const auto& raid = RaidManager::GetInstance(); raid && battle->IsClRaidBattle()) return raid->BattleTotalScore;
    return std::nullopt;
}

} // namespace

void BattleTimer::Run()
{
    // Ends the loop of an earlier start, so that a new start replaces it.
    Stop();
    ticking = StartRoutine(Ticking());
}
Routine BattleTimer::Ticking()
{
    for (;;) {
        Tick();
        co_await Seconds(TIMER_INTERVAL);
    }
}
void BattleTimer::Write(std::string_view formatKey, std::uint64_t seconds)
{
    // Minutes aren't carried into hours: 3725 seconds give 62 and 5.
    SetTextKey(timerLabel, formatKey, seconds / 60, seconds % 60);
}

void UIBattleDailyBossTimer::OnAppear()
{
    BattleTimer::OnAppear();
    Run();
}
void UIBattleDailyBossTimer::Tick()
{
    const auto& battle = BattleManager::GetInstance();
    const auto& boss = DailyBossManager::GetInstance();
    if (!battle || !battle->IsDailyBossBattle || !boss) return;
    // The first tick finds the container hidden and gets past this line, so a time is shown even
    // before the timer is enabled; later ticks leave that text standing until it is.
    if (timerContainer->ActiveSelf() && !boss->battle.IsTimerEnabled) return;
    UIUtility::SetActive(timerContainer, true);
    // Until the timer starts, the full time limit is shown.
    Write("DIC_CMN_TIME_REMAIN_FORMAT", boss->battle.LimitTime != 0
                                            ? boss->battle.LimitTime / 1000
                                            : SecondsBetween(GameTime::Now().time, boss->battle.BattleEndTime));
}

void UIBattleLimitTime::OnAppear()
{
    BattleTimer::OnAppear();
    if (const auto& battle = BattleManager::GetInstance())
        Hear<&UIBattleLimitTime::TimerStart>(battle->OnUpdateLimitTime);
}
void UIBattleLimitTime::TimerStart(std::uint64_t limit)
{
    const WindowBase* screen = object.Above<WindowBase>();
    const auto* remainTime = screen ? screen->object.FirstBelow<UIAreaRemainTime>() : nullptr;
    // If the window already shows the area's remaining time, this start is dropped and limitTime
    // keeps its old value.
    if (remainTime && remainTime->IsShowing()) return;
    limitTime = limit;
    Run();
}
void UIBattleLimitTime::Tick()
{
    const std::uint64_t seconds = SecondsBetween(GameTime::BattleNow().time, limitTime);
    // At 180 seconds the container is still hidden, at 179 it appears. Tick doesn't hide it again
    // if a later limit is further away.
    if (seconds < TIMER_VISIBLE_SECONDS) UIUtility::SetActive(timerContainer, true);
    Write("DIC_CMN_TIME_FORMAT", seconds);
}

void UIBattleTowerElapsedTime::OnAppear()
{
    BattleTimer::OnAppear();
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    Hear<&UIBattleTowerElapsedTime::TimerStart>(battle->OnTowerTimerStart);
    Hear<&UIBattleTowerElapsedTime::TimerStop>(battle->OnTowerBattleEnd);
}
void UIBattleTowerElapsedTime::TimerStart(std::uint64_t start)
{
    UIUtility::SetActive(timerContainer, true);
    startTime = start;
    Run();
}
void UIBattleTowerElapsedTime::TimerStop()
{
    // One last update before the loop ends, so the final time stays on display.
    Tick();
    Stop();
}
void UIBattleTowerElapsedTime::Tick()
{
    if (startTime) Write("DIC_CMN_TIME_FORMAT", SecondsBetween(*startTime, GameTime::BattleNow().time));
}

void UIBattleScoreCounter::OnAppear()
{
    UIUtility::SetActive(scoreContainer, false);
    if (!EnigmaModel::Get().IsNowEnigmaMode()) counting = StartRoutine(Count());
}
Routine UIBattleScoreCounter::Count()
{
    while (!TotalScore()) co_await Seconds(1);
    UIUtility::SetActive(scoreContainer, true);
    std::uint32_t beforeScore = 0;
    while (const auto score = TotalScore()) {
        // beforeScore starts at 0, so the tween plays at the first score above zero and then at
        // each change, not at every poll.
        if (std::exchange(beforeScore, *score) != *score) Replay(scoreCountUpTween.Get());
        scoreLabel->SetText(Format("{0:#,0}", *score));
        co_await Seconds(0.2f);
    }
}

void UIBattleRaidNotification::OnAppear() { Hear<&UIBattleRaidNotification::OnRaidAnotherNotification>(); }
void UIBattleRaidNotification::OnRaidAnotherNotification(const A2C_raid_battle_award_notify& message)
{
    // isAnotherPlayer picks the side: when set, awards of other accounts are kept, otherwise those
    // of the player's own.
    for (const auto& award : message.awards)
        if ((award.award_accountid != UserInfoModel::Get().AccountId) == isAnotherPlayer) raidInfoList.push_back(award);
}
void UIBattleRaidNotification::OnUpdate()
{
    if (banner->object.Active() && banner->Playing()) return;
    UIUtility::SetActive(banner, !raidInfoList.empty());
    if (raidInfoList.empty()) return;
    // The award is passed as a reference into the queue, so it is removed only after this call.
    ShowNotification(raidInfoList.front());
    raidInfoList.pop_front();
}
void UIBattleRaidNotification::ShowNotification(const raid_battle_award_struct& award)
{
    static constexpr std::array honors{
        "DIC_BATTLE_RAID_LASTHIT_MOB", "DIC_BATTLE_RAID_LASTHIT_PARTS", "DIC_BATTLE_RAID_LASTHIT_CORE"};
    for (std::size_t i = 0; i < icons.size(); ++i) UIUtility::SetActive(icons[i], i == award.award_type);
    // For a type outside honors the label keeps its earlier text.
    if (award.award_type < honors.size()) SetTextKey(honorNameLabel, honors[award.award_type]);
    playerNameLabel->SetMarkup(false);
    playerNameLabel->SetText(PlayerText::OneLine(award.award_accountname));
    if (!banner->States().empty()) banner->Play(banner->States().front().name);
}

} // namespace yondel
