/*
 * Counts down the turn and the battle on two local timers, which OnUpdate advances while
 * isPlayingTimer is set. The server's events correct them: one clears the turn timer, the other
 * replaces the battle time. Drawing the times also sets off what depends on them, namely the
 * boost, the final countdown and the signal lamps. Initialize reads the settings and subscribes to
 * the events, so it has to come before play.
 */
#include "colosseum/hud/ui_colosseum_timer_controller_online.h"

#include "colosseum/battle/colosseum_battle.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

namespace {

using Self = UIColosseumTimerControllerOnline;
constexpr float intervalGameTime = 0.1f;

int Setting(std::string_view key, std::size_t index = 0) { return GameSettingsHelper::Read_Num<int>(key, index, "0"); }

} // namespace

Self::UIColosseumTimerControllerOnline() = default;

std::string Self::TimeText(float seconds)
{
    // Fractions are cut off and negative times count as zero: 125.9 becomes 2 minutes and "05".
    const auto whole = static_cast<int>(std::max(seconds, 0.0f));
    return TextOf("DIC_CMN_TIME_FORMAT", whole / 60, Format("{0:d2}", whole % 60));
}

std::string Self::NowGameTimeString() const { return gameTimerLabel ? gameTimerLabel->Text() : ""; }

void Self::Initialize()
{
    ColosseumBattle& battle = ColosseumBattle::Get();
    const auto battleTime = static_cast<float>(Setting("COLOSSEUM_BATTLE_TIME"));
    // At least 1, since the turn gauge divides by it.
    maxSpawnTime = std::max(Setting("COLOSSEUM_TURN_TIME"), 1);
    // The setting holds a separate value for event battles at index 1.
    boostTime = Setting("COLOSSEUM_ELIXIR_BOOST_TIME", battle.IDAndFlag.isEventBattle ? 1 : 0);
    SetTextKey(boostTimeLabel, "DIC_COLOSSEUMBATTLE_BOOST_TIME_MESSAGE1", boostTime);
    SetTextKey(boostRateLabel, "DIC_COLOSSEUMBATTLE_BOOST_TIME_MESSAGE2", Setting("COLOSSEUM_ELIXIR_HEAL_RATE"));
    battle.OnUpdateColosseumSpawnTimer.Add<&Self::UpdateColosseumSpawnTimer>(*this);
    battle.OnUpdateColosseumGameTimer.Add<&Self::UpdateColosseumGameTimer>(*this);

    lastGameTime = GameTimeCount = battleTime;
    DrawBattleTimer();
    spawnTimer = {static_cast<float>(maxSpawnTime), 0.01f, {}, [this](float elapsed) { DrawSpawnTimer(elapsed); }};
    gameTimer = {battleTime, intervalGameTime, {}, [this](float) { UpdateGameCountDown(); }};
    isPlayingTimer = true;
}

void Self::RequestStopTimer()
{
    isPlayingTimer = false;
    countDownEffect.Release();
}

void Self::OnUpdate()
{
    if (!isPlayingTimer) return;
    spawnTimer.OnUpdate(object.GetScene().time.delta);
    gameTimer.OnUpdate(object.GetScene().time.delta);
}

void Self::UpdateColosseumSpawnTimer() { spawnTimer.ForceAllClearing(); }

void Self::UpdateColosseumGameTimer(std::uint32_t countTime)
{
    // A day at most, which a float holds exactly and the later casts to int can take.
    constexpr std::uint32_t longest = 24 * 3600;
    lastGameTime = GameTimeCount = static_cast<float>(std::min(countTime, longest));
    DrawBattleTimer();
}

// With turns of 10 seconds and a last report of 60, the count falls in steps of 0.1 to about 50
// and waits there for the next report.
void Self::UpdateGameCountDown()
{
    // The local clock never runs more than one turn ahead of the server's last report.
    if (maxSpawnTime > 1 && GameTimeCount + static_cast<float>(maxSpawnTime) > lastGameTime)
        GameTimeCount -= intervalGameTime;
    DrawBattleTimer();
    // Compares the time one step ahead, so a start time of 10 begins the countdown just below
    // 10.1.
    if (GameTimeCount - intervalGameTime >= countDownStartTime) return;
    if (!std::exchange(isCountingDown, true))
        EffectRootController::CreateOneShotUIEffect({.id = EffectID::ColosseumTimeupCount}, countDownEffect.Expect());
    // The number is the second in progress: 9.4 gives 10 and 0.5 gives 1. It is remembered only
    // once the effect exists, so the current number is still kicked if the effect arrives late.
    const int next = static_cast<int>(std::max(GameTimeCount, 0.0f)) + 1;
    if (countDownEffect && std::exchange(trigger, next) != next) countDownEffect->KickTrigger(next);
}

void Self::DrawBattleTimer()
{
    UIUtility::SetLabelText(gameTimerLabel, TimeText(GameTimeCount));
    // The boost begins once per battle. The flag is set only when the time is reached, and it
    // stays set if a later report raises the time again. Because the fraction is cut off, a boost
    // time of 60 already applies at 60.9.
    if (static_cast<int>(GameTimeCount) > boostTime || std::exchange(isBoostTime, true)) return;
    UIUtility::SetLabelColor(gameTimerLabel, {1, 0.45f, 0.4f, 1});
    StartRoutine(AnnounceBoost());
    OnBoost();
}

Routine Self::AnnounceBoost()
{
    boostObject->SetActive(true);
    co_await Seconds(fadeoutDelayTime);
    boostObject->SetActive(false);
}

void Self::DrawSpawnTimer(float elapsed)
{
    constexpr int startSignaTrigger = 2;
    spawnTime = std::max(static_cast<float>(maxSpawnTime) - elapsed, 0.0f);
    spawnTimerObject->SetFillAmount(spawnTime / static_cast<float>(maxSpawnTime));
    const auto whole = static_cast<int>(spawnTime);
    // The gauge moves on every call, but the label and the lamps only when the whole second
    // changes. The label rounds up, so it reads 10 while the whole second is 9.
    if (whole == roundupOldTime) return;
    UIUtility::SetLabelText(spawnTimerLabel, std::to_string(static_cast<int>(std::ceil(spawnTime))));
    // Passes the second that has just ended plus 2: going from 5 to 4 gives 7, and from 1 to 0
    // gives 3. A new turn that follows second 0 gives 2, the start signal.
    KickSignal(std::exchange(roundupOldTime, whole) + startSignaTrigger);
}

/// If the server ends a turn before the local count does, the lamps that were skipped light up at once.
void Self::KickSignal(int next)
{
    constexpr int maxSignalTrigger = 7;
    // Kept up to date even without a signal effect, so that one which appears later is compared
    // with the right number.
    const int last = std::exchange(oldTriggerNum, next);
    const ColosseumBattle* battle = ColosseumBattle::Current();
    EffectController* signal = battle ? battle->RootColosseumEffectController.SignalEffectCtrl.Get() : nullptr;
    if (!signal) return;
    // In a full turn of 10 seconds the number goes from 2 to 11, a step of 9, which is regular. A
    // step from 6 to 11 means that the turn was cut short, so triggers 6 down to 2 are kicked.
    const bool hasJumped = next >= last ? next - last != maxSpawnTime - 1 : last - next >= 2;
    for (int missed = last; hasJumped && missed >= 2; --missed) signal->KickTrigger(missed);
    if (next <= maxSignalTrigger) signal->KickTrigger(next);
}

} // namespace yondel
