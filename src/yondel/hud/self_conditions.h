#pragma once
#include "field/effects/effect_handle.h"
#include "yondel/hud/plates/condition_icons.h"

#include <span>

namespace yondel {

class UIYondelBattleConditionTextureEffect;
class UIYondelBattleHUDSkillButton;
class YondelBattleConditionInfo;

/// The part of the HUD that shows the conditions (buffs and debuffs) of the player's yondel.
class YondelBattleSelfConditions {
public:
    YondelBattleSelfConditions();

    /// Factors for the speed at which the weapons' cooldowns and reloads run.
    static inline float CTReducRate = 1, RTReducRate = 1;
    void Begin();
    void Update(const YondelBattleConditionInfo& info, std::span<const Ref<UIYondelBattleHUDSkillButton>> weapons);
    /// Without a condition, the effect ends.
    void UpdateScreenEffect(Row<YondelBattleConditionData> condition);

private:
    void ShowBlindness(Row<YondelBattleConditionData> condition);
    UIYondelBattleConditionTextureEffect* FreeOverlay();

    Field<Template<UIYondelBattleFieldBuffIcon>> buffIconTemplate{"buffIconTemplate"};
    Field<Ref<UITable>> buffIconTable{"buffIconTable"};
    Field<Template<UIYondelBattleConditionTextureEffect>> textureEffectTemplates{"textureEffectTemplates"};
    Field<Ref<SceneObject>> screenBuffEffectRootObj{"screenBuffEffectRootObj"};

    ConditionIcons buffIconList;
    std::vector<Ref<UIYondelBattleConditionTextureEffect>> textureEffectInstances;
    EffectHandle buffScreenEffectCtrl;
    std::uint32_t currentScreenBuffEffectId = 0;
};

} // namespace yondel
