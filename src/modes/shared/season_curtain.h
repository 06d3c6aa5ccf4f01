#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"

#include "engine/routine.h"

namespace yondel {

/// The curtain that opens on a season's result. Effects that can't be loaded are skipped.
class SeasonCurtain {
public:
    /// Run this in the window that owns the curtain: shows `contents` as the curtain opens, and `buttons` at the end.
    Routine Play(Ref<SceneObject> window, Ref<SceneObject> contents, Ref<SceneObject> buttons);
    /// Call when the window closes.
    void DeleteEffect();

private:
    EffectHandle curtainEffect, messageEffect, finalEffect;
    bool hasCoveredScreen = false;
};

} // namespace yondel
