#pragma once
#include "ui/forward.h"
#include "yondel/hud/plates/condition_icons.h"

namespace yondel {

class YondelBattleConditionInfo;
class YondelBattleFieldCharacterBase;

/// The HUD's bar with the boss's HP, face and conditions.
class UIYondelBattleBossHP final : public YondelBehaviour {
public:
    UIYondelBattleBossHP(); // defined where the classes of its widgets are complete
    /// A null `boss` hides the bar.
    void InitializeHpBossBar(YondelBattleFieldCharacterBase* boss);
    void OnDisable() override;

private:
    void OnBossHpUpdated();
    void UpdateBossBuffIcon(const YondelBattleConditionInfo& info);

    Field<Ref<UIProgressBar>> bossHpBar{"bossHpBar"};
    Field<Ref<UIIcon>> bossFaceIcon{"bossFaceIcon"};
    Field<Template<UIYondelBattleFieldBuffIcon>> buffIconTemplate{"buffIconTemplate"};
    Field<Ref<UITable>> buffIconTable{"buffIconTable"};
    Ref<YondelBattleFieldCharacterBase> bossCharacter;
    ConditionIcons bossIconList;
};

} // namespace yondel
