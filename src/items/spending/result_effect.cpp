/*
 * Chooses the effect for the outcome of an attempt and plays it once over the user interface.
 */
#include "items/spending/result_effect.h"

#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

void ResultEffect::Play(Outcome outcome)
{
    const int id = outcome == Outcome::Failure   ? EffectID::ItemSynthesisFailedEffect
                   : outcome == Outcome::Success ? EffectID::ItemSynthesisSuccessEffect
                                                 : EffectID::ItemSynthesisSuperSuccessEffect;
    // Uses the same handle that Clear releases, so the window can end the effect early.
    EffectRootController::CreateOneShotUIEffect({.id = id}, effect.Expect());
}

} // namespace yondel
