/*
 * Declares a gauge that follows one skill, which may be set or taken away at any time; without a
 * skill its two gauge sprites are disabled.
 */
#pragma once
#include "battle/skills/battle_skill_param.h"
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/animation/animation_player.h"

namespace yondel {

/// Fills while a skill cools down, and flashes when it is ready.
class UIActionSkillGauge final : public YondelBehaviour {
public:
    void SetSkill(Shared<BattleSkillParam> newSkill);
    bool IsGaugeValid() const { return bool(skill); }

private:
    // Applies the stored skill to the sprites, or disables them if there is none. The argument is
    // a copy, so moving it back into the member doesn't lose the skill.
    void OnCreate() override { SetSkill(skill); }
    void OnUpdate() override;
    Routine PlayActivateEffect();

    Field<Ref<UISprite>> GaugeSprite{"GaugeSprite"}, BlinkGaugeSprite{"BlinkGaugeSprite"};
    Field<Ref<SceneObject>> shineObject{"shineObject"}, skillActivateObject{"skillActivateObject"};
    Field<Ref<AnimationPlayer>> skillActivateAnim{"skillActivateAnim"};
    Shared<BattleSkillParam> skill;
};

} // namespace yondel
