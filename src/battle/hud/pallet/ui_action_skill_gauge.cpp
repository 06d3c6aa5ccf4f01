/*
 * Draws a skill's cool time as a filling gauge and plays an animation once when the skill becomes
 * usable. SetSkill turns the gauge sprites on or off, and OnUpdate then works from the stored
 * skill.
 */
#include "battle/hud/pallet/ui_action_skill_gauge.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

void UIActionSkillGauge::SetSkill(Shared<BattleSkillParam> newSkill)
{
    skill = std::move(newSkill);
    for (const auto& sprite : {GaugeSprite, BlinkGaugeSprite}) sprite->SetEnabled(IsGaugeValid());
}
void UIActionSkillGauge::OnUpdate()
{
    if (!skill || !skill->NormalSkill) return;
    const bool isUsable = skill->IsUsable();
    // The shine object still holds the state of the previous update, so this test has to come
    // before the line that switches it.
    if (isUsable && !shineObject->ActiveSelf()) StartRoutine(PlayActivateEffect());
    UIUtility::SetActive(shineObject, isUsable);
    UIUtility::SetActive(BlinkGaugeSprite, !isUsable);
    // A cool time rate of 0.25 fills the gauge to 0.75.
    for (const auto& sprite : {GaugeSprite, BlinkGaugeSprite})
        sprite->SetFillAmount(isUsable ? 1 : 1 - skill->NormalSkill->CoolTimeRate());
}
Routine UIActionSkillGauge::PlayActivateEffect()
{
    UIUtility::SetActive(skillActivateObject, true);
    // Without any state nothing is started, and the wait below ends as soon as no animation is
    // playing.
    if (!skillActivateAnim->States().empty()) skillActivateAnim->Play(skillActivateAnim->States().front().name);
    co_await Until([this] { return !skillActivateAnim->Playing(); });
    UIUtility::SetActive(skillActivateObject, false);
}

} // namespace yondel
