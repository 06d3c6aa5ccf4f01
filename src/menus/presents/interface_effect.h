#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// Plays an effect where a part of a window is, until it ends or its handle lets it go.
void PlayEffectAt(EffectHandle& handle, const EffectRequest& request, const Ref<SceneObject>& place);

} // namespace yondel
