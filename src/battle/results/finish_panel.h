#pragma once
#include "field/effects/effect_handle.h"
#include "ui/ui_view.h"

namespace yondel {

/// One of the ways in which the end of a battle is shown. Its opener waits while it moves.
class FinishPanel : public UIView {
public:
    bool IsMove() const { return isMove; }
    void DeleteEffectObject() { effect.Release(); }

protected:
    void Begin() { isMove = true; }
    void Finish();
    /// It loops at this height of the screen, or where the template has a place for it, until it is deleted.
    void ShowEffect(int effectId, float height, const Ref<SceneObject>& place = {});
    /// Ends the effects of the fight.
    static void ClearFightEffects();
    void OnDisappear() override;

    EffectHandle effect;

private:
    bool isMove = false;
};

} // namespace yondel
