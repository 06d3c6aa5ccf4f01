#pragma once
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "protocol/enums.h"
#include "ui/forward.h"

#include <map>

namespace yondel {

/// Glows around a weapon's button while something speeds the weapon up or slows it down.
class UIYondelBattleSkillButtonEffect final : public YondelBehaviour {
public:
    UIYondelBattleSkillButtonEffect(); // where the classes of its widgets are known

    /// Above 1 it is faster, below 1 slower, at 1 as always.
    void UpdateEffect(enum_yondelbattle_condition_effect_type::type type, float rate);
    void ClearAll() { buffEffectDict.clear(); }
    // While the player moves and resizes the button there is none.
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
    Field<Vec2> defaultWidget{"defaultWidget", Vec2(150)}; // the size for which the effects are made
    std::map<enum_yondelbattle_condition_effect_type::type, EffectContainer> buffEffectDict;
};

} // namespace yondel
