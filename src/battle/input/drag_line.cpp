/*
 * Draws one looping effect as a line by placing its object at the start, turning it towards the
 * end and giving the first EffectInstance below it the end's Transform as target.
 */
#include "battle/input/drag_line.h"

#include "field/effects/effect_root_controller.h"

#include "engine/effects/effect_instance.h"

namespace yondel {

void DragLine::Draw(int effectId, Vec3 from, Vec3 to, Transform& end)
{
    const auto place = [from, to, end = Ref(&end)](EffectController& line) {
        line.transform.SetPosition(from + DRAGGED_EFFECT_OFFSET);
        line.transform.LookAt(to + DRAGGED_EFFECT_OFFSET);
        if (auto* instance = line.object.FirstBelow<EffectInstance>()) instance->target = end;
    };
    // The same id moves the existing line or, while it loads, requests nothing more; a changed id
    // requests a new effect.
    const bool isSame = std::exchange(drawnId, effectId) == effectId;
    if (isSame && effect) return place(*effect.Get());
    if (auto* root = EffectRootController::FindEffectRoot(); root && !(isSame && effect.IsLoading()))
        root->CreateEffectToController({.id = effectId, .loop = true, .pos = from}, effect.Expect(place));
}

void DragLine::Delete()
{
    EffectController* line = effect.Get();
    effect.Release();
    if (line && line->IsDormancyRequest()) line->RequestForceDormancy();
}

} // namespace yondel
