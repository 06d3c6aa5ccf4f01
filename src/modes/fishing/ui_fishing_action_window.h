/*
 * Declares the window for the fight. Its routines work as a chain: a server message starts
 * RunGauge and RunFishDamage, and RunGauge starts RunGaugeTimeLeft. OnClickStop and RunGauge talk
 * through requestStopGauge, so a tap sends nothing itself; RunGauge sees the flag in a later frame
 * and does the sending.
 */
#pragma once
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/field_forward.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace engine {
class TweenPosition;
}

namespace yondel {

/// The fight with a fish: a thumb sweeps over a gauge until the player stops it. The server judges the position.
class UIFishingActionWindow final : public WindowBase {
public:
    UIFishingActionWindow(); // defined where its widgets' classes are complete
    WindowTag GetTags() const override { return WindowTag::Field; }

    void OnClickStop() { requestStopGauge = true; }
    void OnClickCancel();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void Reset();
    void StopRoutines();
    void OnRequestFishingRodActionStart(const A2C_request_fishing_rodaction_start& phase);
    void OnResponseFishingResult(const A2C_fishing_result& result);

    // percent runs from 0 at the left end of the gauge to 100 at the right.
    void PlaceOnGauge(Transform& part, float percent) const;
    void PlaceZone(UISprite& zone, std::uint32_t left, std::uint32_t right) const;
    void SetGaugeOpen(bool isOpen);
    // sweepsPerSecond counts one-way trips of the thumb; timeLeft is in seconds and starts to run
    // after the preparation time.
    Routine RunGauge(Row<FishGaugeData> gauge, float sweepsPerSecond, float timeLeft);
    Routine RunGaugeTimeLeft(float timeLeft);
    // target is a share of the full bar, from 0 to 1.
    Routine RunFishDamage(float target);
    void ShowActionResult(const FishGaugeData& gauge, std::uint32_t value);

    Field<Ref<UIProgressBar>> fishHpSlider{"fishHpSlider"};
    Field<Ref<SceneObject>> gaugeContainerObj{"gaugeContainerObj"}, sliderThumbObj{"sliderThumbObj"},
        popMsgContainer{"popMsgContainer"};
    Field<Ref<engine::TweenPosition>> gaugeTween{"gaugeTween"};
    Field<Ref<TweenScale>> sliderUpdatedEffectAnimation{"sliderUpdatedEffectAnimation"};
    Field<Ref<UISprite>> level1Sprite{"level1Sprite"}, level2Sprite{"level2Sprite"}, level3Sprite{"level3Sprite"},
        justImpactSprite{"justImpactSprite"}, thumbSprite{"thumbSprite"};
    Field<Ref<UIButton>> cancelButton{"cancelButton"}, pullUpButton{"pullUpButton"};
    Field<Ref<UILabel>> popMsgLabel{"popMsgLabel"};
    Field<Vec3> actionResultEffectOffset{"actionResultEffectOffset"};
    // Times in seconds. The countdown takes 1 off per update whatever timeUpdateSeconds says, so a
    // value other than 1 makes it run faster or slower than the clock.
    Field<float> fishHpSliderAnimTime{"fishHpSliderAnimTime", 0.2f}, timeUpdateSeconds{"timeUpdateSeconds", 1},
        gaugeFreezeTime{"gaugeFreezeTime", 1};
    Handlers<&UIFishingActionWindow::OnClickStop, &UIFishingActionWindow::OnClickCancel> handlers;

    Running RunFishDamageCoroutine, RunGaugeCoroutine, RunGaugeTimeLeftCoroutine;
    bool requestStopGauge = false;
    EffectHandle actionResultEffect;
};

} // namespace yondel
