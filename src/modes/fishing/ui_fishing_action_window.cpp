/*
 * Runs the fight with a fish. OnAppear locks the fishing window and listens for messages; a start
 * message sets up the gauge for one phase and starts two routines, for the thumb and for the
 * health bar. After a short preparation the thumb's routine starts a third, the countdown. A phase
 * ends with a tap, which sends the thumb's position, or with the countdown, which sends nothing.
 * The routines share widgets, so old ones are stopped before a new phase starts its own.
 */
#include "modes/fishing/ui_fishing_action_window.h"

#include "core/settings/game_settings_helper.h"
#include "engine/numbers.h"
#include "engine/scene.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/fishing_mode.h"
#include "modes/fishing/ui_fishing_window.h"
#include "protocol/field.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UIFishingActionWindow::UIFishingActionWindow() = default;

void UIFishingActionWindow::OnAppear()
{
    UIFishingWindow::SetLocked(true);
    if (const auto& mode = FishingMode::GetInstance()) {
        Hear<&UIFishingActionWindow::OnRequestFishingRodActionStart>(mode->OnRequestFishingRodactionStart);
        Hear<&UIFishingActionWindow::OnResponseFishingResult>(mode->OnResponseFishingResultImediatly);
    }
    Reset();
}

void UIFishingActionWindow::OnDisappear()
{
    UIFishingWindow::SetLocked(false);
    FishingMode::UpdateFishExp();
    actionResultEffect.Release();
}

void UIFishingActionWindow::Reset()
{
    StopRoutines();
    SetActive(popMsgContainer, false);
    SetActive(gaugeContainerObj, false);
    cancelButton->SetEnabled(true);
    pullUpButton->SetEnabled(false);
    fishHpSlider->SetValue(1);
}

void UIFishingActionWindow::StopRoutines()
{
    for (Running* routine : {&RunFishDamageCoroutine, &RunGaugeCoroutine, &RunGaugeTimeLeftCoroutine}) routine->Stop();
}

void UIFishingActionWindow::OnRequestFishingRodActionStart(const A2C_request_fishing_rodaction_start& phase)
{
    const auto gauge = FishingTableHelper::GetFishGaugeData(phase.gaugecode);
    const auto rod = FishingMode::GetFishRodTableData();
    // Without both rows there are no zones or speed to play with, so the cast is cancelled and the
    // window closes.
    if (!gauge || !rod) return OnClickCancel();

    StopRoutines();
    SetActive(gaugeContainerObj, true);
    SetActive(popMsgContainer, false);
    PlaceZone(*level2Sprite, gauge->dangerLower, gauge->dangerUper);
    PlaceZone(*level3Sprite, gauge->safeLower, gauge->safeUper);
    PlaceOnGauge(justImpactSprite->transform, static_cast<float>(gauge->justImpactPoint));
    PlaceOnGauge(sliderThumbObj->transform, 0);
    SetGaugeOpen(true);
    cancelButton->SetEnabled(true);
    sliderUpdatedEffectAnimation->ResetToBeginning();
    sliderUpdatedEffectAnimation->PlayForward();

    // The message has only the low 32 bits of the server's time, which can overflow between start and end.
    const auto milliseconds = static_cast<std::int32_t>(phase.endtime - phase.starttime);
    // 100 means normal for both factors: a base speed of 150 and a rod rate of 80 give 1.5 * 0.8 =
    // 1.2 sweeps per second, a sweep being one way across the gauge.
    const float speed = static_cast<float>(gauge->gaugeBaseSpeed) / 100 * (static_cast<float>(rod->barSpeedRate) / 100);
    // A start of 4294967000 and an end of 2704 still give 3000 ms, so 3 seconds.
    RunGaugeCoroutine = StartRoutine(RunGauge(gauge, speed, static_cast<float>(milliseconds) / 1000));
    RunFishDamageCoroutine = StartRoutine(RunFishDamage(phase.lasthp / 100));

    constexpr int sounds[] = {Sound::SEID::Phase1Active, Sound::SEID::Phase2Active, Sound::SEID::Phase3Active};
    // Phases count from 1; one without a sound of its own, such as 4, stays silent.
    if (phase.phase >= 1 && phase.phase <= std::size(sounds)) SoundManager::OneShotSE(sounds[phase.phase - 1]);
}

// Turns a percentage into a local x, with level1Sprite as the full gauge and its position as the
// middle. At a width of 400 and a position of 0, 25 percent lands at 100 - 200 = -100.
void UIFishingActionWindow::PlaceOnGauge(Transform& part, float percent) const
{
    const auto width = static_cast<float>(level1Sprite->Width());
    Vec3 place = part.LocalPosition();
    place.x = level1Sprite->transform.LocalPosition().x + percent / 100 * width - width / 2;
    part.SetLocalPosition(place);
}

// Centres the zone between its bounds and scales it, which fits if the unscaled sprite is as wide
// as the gauge. Bounds of 30 and 50 give a centre of 40 and a scale of 0.2. An empty or reversed
// range hides the zone and returns before the unsigned difference could wrap.
void UIFishingActionWindow::PlaceZone(UISprite& zone, std::uint32_t left, std::uint32_t right) const
{
    zone.object.SetActive(right > left);
    if (right <= left) return;
    PlaceOnGauge(zone.transform, (static_cast<float>(left) + static_cast<float>(right)) / 2);
    zone.transform.SetLocalScale({static_cast<float>(right - left) / 100, 1, 1});
}

void UIFishingActionWindow::SetGaugeOpen(bool isOpen)
{
    if (isOpen)
        gaugeTween->PlayForward();
    else
        gaugeTween->PlayReverse();
    pullUpButton->SetEnabled(isOpen);
}

Routine UIFishingActionWindow::RunGauge(Row<FishGaugeData> gauge, float sweepsPerSecond, float timeLeft)
{
    constexpr std::int64_t maxSliderValue = 100'000;
    co_await Seconds(GameSettingsHelper::FishingActionPrepareTime / 1000);
    requestStopGauge = false; // a tap before the start doesn't count
    RunGaugeTimeLeftCoroutine = StartRoutine(RunGaugeTimeLeft(timeLeft));

    // The thumb moves right in the second half of a cycle, and back in the first.
    std::int64_t current = maxSliderValue, displayValue = 0;
    // A tap ends the loop before the thumb moves again, so the value sent is the one last drawn.
    while (!requestStopGauge) {
        if (RunGaugeTimeLeftCoroutine.Done()) co_return;
        // 150'000 puts the thumb at 50 percent on its way right, 30'000 at 70 percent on its way
        // back.
        displayValue = std::abs(current - maxSliderValue);
        thumbSprite->transform.SetLocalScale({current > maxSliderValue ? 1 : -1, 1, 1});
        PlaceOnGauge(sliderThumbObj->transform, static_cast<float>(displayValue) * 100 / maxSliderValue);
        co_await NextFrame();
        current += TruncateTo<std::int32_t>(object.GetScene().time.delta * sweepsPerSecond * maxSliderValue);
        // Keeps the overshoot at a turn: 202'000 becomes 2'000, shown as 98 percent.
        current %= 2 * maxSliderValue;
    }

    const auto value = static_cast<std::uint32_t>(displayValue * 100 / maxSliderValue);
    cancelButton->SetEnabled(false);
    ShowActionResult(*gauge, value);
    FishingMode::GetInstance()->SendFishingRodactionGaugePointAt(value);
    co_await Seconds(gaugeFreezeTime);
    SetGaugeOpen(false);
    RunGaugeTimeLeftCoroutine.Stop();
}

/// When the time is over, nothing is sent: the server ends the cast.
Routine UIFishingActionWindow::RunGaugeTimeLeft(float timeLeft)
{
    SetActive(popMsgContainer, true);
    // With an update time of 1, a timeLeft of 2.5 goes to the label as 2.5, 1.5, 0.5 and 0; max
    // keeps out the -0.5.
    for (;; --timeLeft) {
        SetTextKey(popMsgLabel, "DIC_COLOSSEUMBATTLE_BOOST_TIME_MESSAGE1", std::max(timeLeft, 0.0f));
        if (timeLeft <= 0) break;
        co_await Seconds(timeUpdateSeconds);
    }
    SetGaugeOpen(false);
    FishingMode::GetInstance()->DeleteFishingHitingEffect();
}

// Starts from the value now shown, so an interrupted animation goes on without a jump. An
// animation time of 0 skips the loop and its division, and the last line sets the exact target.
Routine UIFishingActionWindow::RunFishDamage(float target)
{
    const float start = fishHpSlider->Value();
    for (float time = 0; time < fishHpSliderAnimTime; time += object.GetScene().time.delta) {
        fishHpSlider->SetValue(Lerp(start, target, time / fishHpSliderAnimTime));
        co_await NextFrame();
    }
    fishHpSlider->SetValue(target);
}

// Tests the outer danger zone first and then the safe one; bounds belong to their zone. With
// danger 30 to 70 and safe 45 to 55, 20 is bad, 40 good and 45 excellent.
void UIFishingActionWindow::ShowActionResult(const FishGaugeData& gauge, std::uint32_t value)
{
    const int id = value < gauge.dangerLower || value > gauge.dangerUper ? EffectID::FishActionBad
                   : value < gauge.safeLower || value > gauge.safeUper   ? EffectID::FishActionGood
                                                                         : EffectID::FishActionExcellent;
    EffectRootController::CreateOneShotUIEffect({.id = id}, actionResultEffect.Expect([this](EffectController& effect) {
        EffectRootController::PlaceInInterface(effect, &sliderThumbObj->transform);
        effect.transform.SetLocalPosition(actionResultEffectOffset);
    }));
}

void UIFishingActionWindow::OnResponseFishingResult(const A2C_fishing_result& result)
{
    if (result.result != 0) return;
    RunFishDamageCoroutine.Stop();
    RunFishDamageCoroutine = StartRoutine(RunFishDamage(0));
}

void UIFishingActionWindow::OnClickCancel()
{
    if (const auto& mode = FishingMode::GetInstance()) mode->SendRequestCancelFishing();
    Close();
}

} // namespace yondel
