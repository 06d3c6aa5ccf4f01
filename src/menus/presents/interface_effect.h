#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// Plays an effect at the place of a window's part, until it ends or `handle` is released.
void PlayEffectAt(EffectHandle& handle, const EffectRequest& request, const Ref<SceneObject>& place);

} // namespace yondel
