/*
 * Shows the state of one skill on its button and plays the effects that go with it. SetSkill
 * stores the skill and draws it once. From then on OnUpdate redraws the filter, the cool time and
 * the countdown, and then checks whether the glow of a prepared skill has to end. The two
 * SetUnavailable methods keep flags set from outside, which also decide the effects that may play.
 * While UIBattleMain is hidden, no new effect is started.
 */
#include "battle/hud/pallet/ui_action_skill_button.h"

#include "battle/battle_manager.h"
#include "battle/hud/hud_utility.h"
#include "battle/hud/ui_battle_main.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/lookup.h"

#include "engine/numbers.h"
#include "engine/scene.h"

namespace yondel {

void UIActionSkillButton::OnAppear()
{
    if (const auto& battle = BattleManager::GetInstance())
        Hear(battle->OnBattleStartEffectFinishedAction, [this] { isBattleStarted = true; });
}

void UIActionSkillButton::SetSkill(Shared<BattleSkillParam> newSkill)
{
    skill = std::move(newSkill);
    object.SetActive(bool(skill));
    // The glow belongs to the skill being replaced, so it is released even if the new skill is
    // null.
    preparationEffect.Release();
    if (!skill) return;
    const Row<SkillData> data = skill->GetSkillData();
    isMovingSkill = data && SkillActionTableHelper::IsMovingSkill(data);
    skillIcon->Set(IconOf(OrEmpty(data).icon));
    UpdateSkill(true);
}
void UIActionSkillButton::SetUnavailableByCondition(bool unavailable)
{
    UIUtility::SetActive(skillIconUnavailableByConditionFilter, unavailableByCondition = unavailable);
}
void UIActionSkillButton::SetUnavailableByStamina(bool unavailable)
{
    UIUtility::SetActive(skillIconUnavailableByStaminaFilter, unavailableByStamina = unavailable);
}

void UIActionSkillButton::OnUpdate()
{
    if (!skill) return;
    UpdateSkill(false);
    UpdatePreparationEffect();
}
void UIActionSkillButton::UpdateSkill(bool isFromSetup)
{
    UIUtility::SetActive(skillIconUnusableFilter, !skill->IsUsable());
    // Storing the new value while taking the old one singles out the frame in which cooling ends.
    // The old value may stem from the previous skill, which is why a call from SetSkill plays no
    // finishing effect.
    const bool wasCooling = std::exchange(isCoolDowning, skill->NormalCoolTime() > 0);
    UIUtility::SetActive(skillTimeLabel, isCoolDowning);
    if (!isCoolDowning) {
        coolTimeOverlay->SetFillAmount(0);
        if (wasCooling && !isFromSetup && skill->IsUsable() && isBattleStarted && !unavailableByStamina)
            PlayEffect(EffectID::SkillCoolTimeFinish);
        return;
    }
    const auto& normal = *skill->NormalSkill;
    // the battle counts the cool time down later in this frame
    const float left = normal.CoolTime - object.GetScene().time.delta;
    // With 5 of 10 seconds left and a frame of 0.1 seconds, the overlay is filled to (5 - 0.1) /
    // 10 = 0.49. A maximum of 0 can't be divided by, so the overlay is then full.
    coolTimeOverlay->SetFillAmount(!normal.IsAlive() ? 0 : normal.CoolTimeMax > 0 ? left / normal.CoolTimeMax : 1);
    // Adding 1 before truncating shows 2.3 seconds as 3 and 0.4 as 1, so the label doesn't reach 0
    // while time is left.
    const int seconds = normal.IsAlive() ? TruncateTo<int>(normal.CoolTime + 1) : 0;
    if (std::exchange(shownSeconds, seconds) != seconds)
        skillTimeLabel->SetText(seconds > 0 ? std::to_string(seconds) : "");
}

void UIActionSkillButton::CreatePreparationEffect()
{
    if (UIBattleMain::IsHide()) return;
    isPreparing = true;
    EffectRootController::CreateOneShotUIEffect({.id = EffectID::SkillPreparationUIEffect, .loop = true},
        preparationEffect.Expect(
            [this](EffectController& effect) { effect.transform.SetPosition(transform.Position()); }));
}
void UIActionSkillButton::UpdatePreparationEffect()
{
    constexpr int usedTrigger = 1, brokenOffTrigger = 2;
    if (!isPreparing || IsAvailableSkill()) return;
    isPreparing = false;
    // The trigger must be set before the handle is released. A skill blocked by condition or
    // stamina ends the glow as broken off, any other end counts as used.
    if (preparationEffect) preparationEffect->SetFinishKickTrigger(Unavailable() ? brokenOffTrigger : usedTrigger);
    preparationEffect.Release();
}

void UIActionSkillButton::OnClickSkill()
{
    if (!Unavailable()) PlayEffect(EffectID::SkillIgnite);
}
void UIActionSkillButton::PlayEffect(int effectId) const
{
    if (!UIBattleMain::IsHide()) PlayUIEffectAt(effectId, skillIcon->transform.Position());
}

} // namespace yondel
