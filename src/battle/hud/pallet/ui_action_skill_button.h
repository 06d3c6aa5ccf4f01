/*
 * Declares the button that ties a skill to its icon, countdown, filters and effects. The battle
 * reads the skill through the BattleSkillButton interface, while other code blocks the button
 * through two separate flags. Both flags feed Unavailable, and IsAvailableSkill adds the skill's
 * own state to them.
 */
#pragma once
#include "battle/input/battle_controls.h"
#include "battle/skills/battle_skill_param.h"
#include "core/names.h"
#include "core/shared.h"
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// One active skill of a hero. The battle handles the press on the button itself.
class UIActionSkillButton final : public UIView, public BattleSkillButton {
public:
    Shared<BattleSkillParam> GetSkill() const override { return skill; }
    /// Without a skill the button is hidden.
    void SetSkill(Shared<BattleSkillParam> newSkill);
    bool IsMovingSkill() const { return isMovingSkill; }
    bool IsCoolDowning() const { return isCoolDowning; }
    void SetUnavailableByCondition(bool unavailable);
    void SetUnavailableByStamina(bool unavailable);
    bool Unavailable() const { return unavailableByCondition || unavailableByStamina; }
    bool IsAvailableSkill() const { return skill && skill->IsUsable() && !Unavailable(); }
    /// The button glows until the skill has been used or can't be used any more.
    void CreatePreparationEffect();
    void OnClickSkill();

private:
    void OnCreate() override { object.tag = TagName::BattleCharacterSkillButton; }
    void OnAppear() override;
    // The glow loops, so it has to be let go when the button disappears.
    void OnDisappear() override { preparationEffect.Release(); }
    void OnUpdate() override;
    void UpdateSkill(bool isFromSetup);
    void UpdatePreparationEffect();
    void PlayEffect(int effectId) const;

    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<UILabel>> skillTimeLabel{"skillTimeLabel"};
    Field<Ref<UISprite>> coolTimeOverlay{"coolTimeOverlay"};
    Field<Ref<SceneObject>> skillIconUnusableFilter{"skillIconUnusableFilter"},
        skillIconUnavailableByConditionFilter{"skillIconUnavailableByConditionFilter"},
        skillIconUnavailableByStaminaFilter{"skillIconUnavailableByStaminaFilter"};
    Handlers<&UIActionSkillButton::OnClickSkill> handlers;
    Shared<BattleSkillParam> skill;
    EffectHandle preparationEffect;
    // No countdown has the value -1, so the first one is written to the label whatever it is.
    // Later the text changes only with the second.
    int shownSeconds = -1;
    // isPreparing is kept apart from the effect's handle, which is checked on its own before use.
    bool isMovingSkill = false, isCoolDowning = false, isBattleStarted = false, isPreparing = false;
    // Two flags, so that lifting one cause leaves the other in force.
    bool unavailableByCondition = false, unavailableByStamina = false;
};

} // namespace yondel
