/*
 * Keeps at most one effect handle for a button, and starts the effect at a tap or whenever the
 * button is shown, depending on `playsAlways`.
 */
#include "field/effects/ui_yondel_button_effect.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

void UIYondelButtonEffect::SetEffect(int id, EffectPlayPoint point)
{
    // The old effect goes first, because PlayEffect returns early for id 0 and would leave it
    // playing.
    DeleteEffect();
    effectId = id;
    playsAlways = point == EffectPlayPoint::AllWay;
    if (playsAlways && object.Active()) PlayEffect(true);
}

void UIYondelButtonEffect::PlayEffect(bool loop)
{
    if (effectId == 0) return;
    EffectRootController::CreateOneShotUIEffect(
        {.id = effectId, .loop = loop}, EffectCtrl.Expect([this](EffectController& effect) {
            EffectRootController::PlaceInInterface(effect, &transform);
            effect.transform.SetLocalPosition(effectPosition);
        }));
}

void UIYondelButtonEffect::OnClick()
{
    if (Enabled() && !playsAlways) PlayEffect(false);
}

void UIYondelButtonEffect::OnEnable()
{
    // An existing effect was hidden with the button, and continues.
    if (playsAlways && !IsEffectValid()) PlayEffect(true);
}

void UIYondelButtonEffect::OnDisable()
{
    // A continuous effect that has loaded is kept for the next OnEnable. One still loading is
    // dropped, and OnEnable requests it again.
    if (!playsAlways || EffectCtrl.IsLoading()) DeleteEffect();
}

} // namespace yondel
