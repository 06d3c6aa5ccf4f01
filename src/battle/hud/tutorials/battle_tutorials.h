#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/pallet/ui_action_skill_button.h"
#include "input_sound/input/input_control.h"
#include "menus/tutorials/ui_tutorial_contents_base.h"
#include "player/user_flag_model.h"
#include "protocol/battle_forward.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

#include "engine/ui/tween.h"

namespace yondel {

/// Teaches one gesture in a battle: it waits until the gesture is possible, blocks all other input, and ends when the
/// gesture has had its effect or the battle ends.
class BattleTutorial : public UITutorialContentsBase {
public:
    enum class Step { NONE, WAIT_BATTLESTART, WAIT_COOLTIME, TAP, DRAG, SKILL_USED, FINISH };
    Step CurrentStep() const { return step; }
    WindowTag GetTags() const override { return WindowTag::Battle; }

protected:
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;
    void SetStep(Step next);
    virtual void InitializeForStep() = 0;
    /// Called in each frame while the skill is being carried out.
    virtual void Judge() {}
    virtual bool Allows(InputControl::EventType type) const;
    /// Waits until the battle's opening has been played, and then goes on with the step `after`.
    void FollowOpening(Step after);
    Step Gesture() const { return isDragUse ? Step::DRAG : Step::TAP; }
    bool IsUnderWay() const { return step == Step::TAP || step == Step::DRAG || step == Step::SKILL_USED; }
    /// Finds the hero who is to use the skill, and points at its button. Closes the tutorial if either is missing.
    void PointAtSkill(UIActionSkillButton* skillButton);
    bool IsTaught(std::uint64_t skillCode) const
    {
        return skillCodeList.empty() || std::ranges::count(skillCodeList, skillCode) != 0;
    }
    bool HasUsedSkill(const A2C_battle_skill_use& message) const;
    /// Asks the server for another try. The tutorial starts again when the server sends its step.
    void Redo();

    Field<Codes> playerBaseCharacterCodeList{"playerBaseCharacterCodeList"}, skillCodeList{"skillCodeList"};
    Ref<BattleObjectData> hero, target;
    Ref<UIActionSkillButton> button;
    Ref<SceneObject> dragStart;

private:
    Field<bool> isDragUse{"isDragUse"};
    Field<std::uint32_t> redoAddBattleTutorialCode{"redoAddBattleTutorialCode", 9};
    Field<Ref<SceneObject>> waitObject{"waitObject"}, tapObject{"tapObject"}, dragObject{"dragObject"};
    Field<Ref<UISprite>> dragLineSprite{"dragLineSprite"};
    Field<Ref<TweenPosition>> dragTweener{"dragTweener"};
    Step step = Step::NONE;
    bool isTouchedBefore = false; // the player may complete a touch that began before the tutorial
};

/// Teaches to drag from a hero's portrait to a monster.
class UIBattleAttackTutorial final : public BattleTutorial {
    void OnAppear() override;
    void InitializeForStep() override;
    void OnDamage(const A2C_battle_damage& message);

    Field<Codes> targetMobCodeList{"targetMobCodeList"};
};

/// Teaches to tap a skill once it is ready.
class UIBattleSkillTutorial final : public BattleTutorial {
    void OnAppear() override;
    void OnUpdate() override;
    void InitializeForStep() override;
    bool Allows(InputControl::EventType type) const override;
    void OnUpdateFlags(UserFlagCategory& category);

    Field<int> targetSkillSlot{"targetSkillSlot", 1};
    bool isStarting = false;
};

/// Base of tutorials in which the skill has to hit the right target.
class AimedSkillTutorial : public BattleTutorial {
public:
    void Open() override;
    /// After a failed try the tutorial is still open, and starts again.
    void ReOpen() override;

protected:
    void OnAppear() override;
    void OnUpdate() override;
    /// Whether this damage is what the skill was meant to do.
    virtual bool IsSuccess(const battle_damage_struct& damage) const = 0;

    bool hasSucceeded = false, receiveDamage = false;
    float intervalTime = 0; // seconds since the skill was used

private:
    void StartLesson();
    void OnSkillUse(const A2C_battle_skill_use& message);
    void OnDamage(const A2C_battle_damage& message);
};

class UIBattleHealingTutorial final : public AimedSkillTutorial {
    void OnAppear() override;
    void OnDisappear() override;
    void InitializeForStep() override;
    bool IsSuccess(const battle_damage_struct& damage) const override;
    void Judge() override;

    Field<Codes> targetBaseCharacterCodeList{"targetBaseCharacterCodeList"};
    Field<float> skillDecisionSecond{"skillDecisionSecond", 2};
    Ref<UIActionSkillButton> targetPlayerSkillButton;
};

class UIBattleAttackSkillTutorial final : public AimedSkillTutorial {
    void OnDisappear() override;
    void OnUpdate() override;
    void InitializeForStep() override;
    bool IsSuccess(const battle_damage_struct& damage) const override;
    void Judge() override;

    Field<Codes> attackSkillActionCodeList{"attackSkillActionCodeList"};
};

} // namespace yondel
