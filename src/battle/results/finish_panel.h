#pragma once
#include "field/effects/effect_handle.h"
#include "ui/ui_view.h"

namespace yondel {

/// One of the panels that show the result of a battle. The caller waits until it is done.
class FinishPanel : public UIView {
public:
    bool IsMove() const { return isMove; }
    void DeleteEffectObject() { effect.Release(); }

protected:
    void Begin() { isMove = true; }
    void Finish();
    /// The effect loops until it is deleted. It plays at this height of the screen, or at `place` if the template has
    /// one.
    void ShowEffect(int effectId, float height, const Ref<SceneObject>& place = {});
    /// Ends the effects of the fight that are still playing.
    static void ClearFightEffects();
    void OnDisappear() override;

    EffectHandle effect;

private:
    bool isMove = false;
};

} // namespace yondel
