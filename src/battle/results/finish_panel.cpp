/*
 * Holds what result panels share: a flag that stays set from Begin to Finish, and one effect that
 * is released at the end. A panel that disappears early ends the same way.
 */
#include "battle/results/finish_panel.h"

#include "core/names.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_request.h"
#include "field/effects/effect_root_controller.h"

#include "engine/graphics/draw_list.h"

namespace yondel {

void FinishPanel::Finish()
{
    DeleteEffectObject();
    isMove = false;
}
void FinishPanel::OnDisappear()
{
    // Routines stop first, so a running countdown doesn't go on after the panel is finished.
    StopRoutines();
    Finish();
}

void FinishPanel::ShowEffect(int effectId, float height, const Ref<SceneObject>& place)
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = effectId, .loop = true}, effect.Expect([height, place](EffectController& shown) {
            shown.transform.SetLocalPosition({0, height, 0});
            // The world position of `place` replaces the height set just before.
            if (place) shown.transform.SetPosition(place->transform.Position());
        }));
}
void FinishPanel::ClearFightEffects()
{
    static constexpr int layers[] = {LayerUtility::Default.Layer, LayerUtility::TransparentFX.Layer};
    if (auto* root = EffectRootController::FindEffectRoot())
        root->ForceDormancy(EffectDeleteType::PresistentEffectExclusion, layers);
}

} // namespace yondel
