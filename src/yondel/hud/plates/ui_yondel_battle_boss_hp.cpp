/*
 * Ties the bar to one boss through two subscriptions: a change of HP redraws the gauge and a
 * change of conditions redraws the icons. Attaching starts with the same cleanup that disabling
 * runs, so at most one boss is followed at a time. Both handlers are then called once by hand to
 * show the present state.
 */
#include "yondel/hud/plates/ui_yondel_battle_boss_hp.h"

#include "ui/widgets.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_character_base.h"

namespace yondel {

using Self = UIYondelBattleBossHP;

Self::UIYondelBattleBossHP() = default;

void Self::InitializeHpBossBar(YondelBattleFieldCharacterBase* boss)
{
    OnDisable();
    object.SetActive(boss != nullptr);
    if (!boss) return;
    bossCharacter = boss;
    boss->BattleData->OnChangeHP.Add<&Self::OnBossHpUpdated>(*this);
    boss->OnConditionRateUpdated.Add<&Self::UpdateBossBuffIcon>(*this);
    if (const auto monster = boss->BattleData->mobData) bossFaceIcon->Set(monster->Icon());
    OnBossHpUpdated();
    UpdateBossBuffIcon(boss->ConditionInfo);
}

void Self::OnBossHpUpdated()
{
    const YondelBattleBattleData& boss = *bossCharacter->BattleData;
    // A maximum of 0 gives an empty bar instead of a division by zero; 250 of 1000 HP gives 0.25.
    bossHpBar->SetValue(boss.MaxHp > 0 ? static_cast<float>(boss.NowHp()) / static_cast<float>(boss.MaxHp) : 0);
}

void Self::UpdateBossBuffIcon(const YondelBattleConditionInfo& info)
{
    bossIconList.Show(info.actingConditionList, buffIconTemplate, *buffIconTable);
}

void Self::OnDisable()
{
    if (bossCharacter) {
        // A fighter that has lost its BattleData still gets its condition subscription removed
        // below.
        if (bossCharacter->BattleData) bossCharacter->BattleData->OnChangeHP.RemoveAll(*this);
        bossCharacter->OnConditionRateUpdated.RemoveAll(*this);
    }
    bossCharacter = nullptr;
    bossIconList.Clear();
}

} // namespace yondel
