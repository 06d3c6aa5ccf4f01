/*
 * Creates a one-shot interface effect and places it in a callback; without an effect root nothing
 * is created.
 */
#include "menus/presents/interface_effect.h"

#include "field/effects/effect_root_controller.h"

namespace yondel {

void PlayEffectAt(EffectHandle& handle, const EffectRequest& request, const Ref<SceneObject>& place)
{
    if (!EffectRootController::FindEffectRoot()) return;
    // The reference is copied, and the position is read only when the callback runs.
    EffectRootController::CreateOneShotUIEffect(request, handle.Expect([place](EffectController& effect) {
        if (place) effect.transform.SetPosition(place->transform.Position());
    }));
}

} // namespace yondel
