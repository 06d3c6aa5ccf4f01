#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "protocol/enums.h"
#include "ui/forward.h"

#include <map>

namespace yondel {

/// A glow around a weapon's button while a condition speeds the weapon up or slows it down.
class UIYondelBattleSkillButtonEffect final : public YondelBehaviour {
public:
    UIYondelBattleSkillButtonEffect(); // defined where the classes of its widgets are complete

    /// A `rate` above 1 is faster, below 1 slower; 1 hides the effect.
    void UpdateEffect(enum_yondelbattle_condition_effect_type::type type, float rate);
    void ClearAll() { buffEffectDict.clear(); }
    // The effect is hidden while the player moves and resizes the button.
    void OnHUDEditoStart();
    void OnHUDEditoEnd();

private:
    struct EffectContainer {
        EffectHandle ctrl;
        int currentEffetId = 0;
        Color currentColor;
        void Tint(EffectController& effect) const;
    };
    void Create(EffectContainer& container);

    Field<Ref<UIWidget>> targetWidget{"targetWidget"};
    Field<Vec2> defaultWidget{"defaultWidget", Vec2(150)}; // the button size for which the effects are made
    std::map<enum_yondelbattle_condition_effect_type::type, EffectContainer> buffEffectDict;
};

} // namespace yondel
