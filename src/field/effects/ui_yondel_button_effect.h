#pragma once
#include "core/yondel_behaviour.h"
#include "engine/ui/touch.h"
#include "field/effects/effect_handle.h"

namespace yondel {

/// Beside a button's UIYondelButtonEvent, which plays its sound: an effect at each tap, or all the time.
///     button->object.Need<UIYondelButtonEffect>().SetEffect(id, UIYondelButtonEffect::EffectPlayPoint::AllWay);
class UIYondelButtonEffect final : public YondelBehaviour, public TouchListener {
public:
    enum class EffectPlayPoint { Click, AllWay };

    /// In the place of the one that it had; 0 is none.
    void SetEffect(int id, EffectPlayPoint point);
    /// One that is playing begins anew.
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
