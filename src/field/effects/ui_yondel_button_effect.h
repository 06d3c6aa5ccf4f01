#pragma once
#include "core/yondel_behaviour.h"
#include "engine/ui/touch.h"
#include "field/effects/effect_handle.h"

namespace yondel {

/// Plays an effect at a button, either at each tap or all the time. (UIYondelButtonEvent plays the button's sound.)
///     button->object.Need<UIYondelButtonEffect>().SetEffect(id, UIYondelButtonEffect::EffectPlayPoint::AllWay);
class UIYondelButtonEffect final : public YondelBehaviour, public TouchListener {
public:
    enum class EffectPlayPoint { Click, AllWay };

    /// Replaces the current effect; 0 means none.
    void SetEffect(int id, EffectPlayPoint point);
    /// Plays the effect. If it is playing already, it starts again.
    void PlayEffect(bool loop);
    void DeleteEffect() { EffectCtrl.Release(); }
    bool IsEffectValid() const { return bool(EffectCtrl); }
    EffectHandle EffectCtrl;

private:
    void OnClick() override;
    void OnEnable() override;
    void OnDisable() override;

    Field<int> effectId{"effectId"};
    Field<bool> playsAlways{"playsAlways"};
    Field<Vec3> effectPosition{"effectPosition", Vec3(0)};
};

} // namespace yondel
