#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"

#include "engine/routine.h"

namespace yondel {

/// The curtain that opens on a season's result. It goes on without the effects that can't be had.
class SeasonCurtain {
public:
    /// A routine for the window that has this: `contents` come up as the curtain opens, `buttons` at the end.
    Routine Play(Ref<SceneObject> window, Ref<SceneObject> contents, Ref<SceneObject> buttons);
    /// When the window goes.
    void DeleteEffect();

private:
    EffectHandle curtainEffect, messageEffect, finalEffect;
    bool hasCoveredScreen = false;
};

} // namespace yondel
