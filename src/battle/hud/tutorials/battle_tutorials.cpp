/*
 * Runs the lessons that teach the player to attack and to use skills during a battle.
 * BattleTutorial holds the current step, filters input by it and draws the line for dragging;
 * SetStep is the path for changes and calls InitializeForStep, where a lesson finds its hero,
 * button and target. AimedSkillTutorial adds the course shared by healing and attack skills: wait
 * for the cool time, let the player make the gesture, then judge the outcome from the battle's
 * messages. A failed attempt goes through Redo back to the step NONE, from which ReOpen starts the
 * lesson again.
 */
#include "battle/hud/tutorials/battle_tutorials.h"

#include "battle/battle_manager.h"
#include "battle/hud/pallet/ui_action_target_button.h"
#include "battle/hud/ui_battle_main.h"
#include "core/ui_utility.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "protocol/battle.h"
#include "resources/window_index.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"
#include "engine/ui/touch.h"

namespace yondel {

namespace {

constexpr std::string_view menuFlags = "FLAG_CATEGORY_MENU_ITEM", skillsFlag = "FLAG_MENU_ITEM_BATTLE_SKILLS";

/// The portrait by which the player sends this hero somewhere.
UIActionTargetButton* PortraitOf(const BattleObjectData* hero)
{
    const UIBattleMain* screen = UIBattleMain::Get();
    // Both sides could be null, so without the test for a hero a portrait that has no owner would
    // match.
    for (auto* portrait : screen ? screen->object.Below<UIActionTargetButton>() : std::vector<UIActionTargetButton*>())
        if (hero && portrait->GetOwner() == hero) return portrait;
    return nullptr;
}

} // namespace

void BattleTutorial::OnAppear()
{
    // SetStep ignores a step that is already set. Assigning another one directly makes the next
    // call take effect, so the pointers are reset each time the tutorial appears.
    step = Step::FINISH;
    SetStep(Step::NONE);
    // A touch that began before the tutorial may be completed: while it lasts, the validator lets
    // all input through.
    isTouchedBefore = !TouchInput::Get().Down().empty();
    if (InputControl* input = InputControl::GetInstance())
        input->AddValidator(
            *this, [this](InputControl::EventType type, Vec2) { return isTouchedBefore || Allows(type); });
    if (const auto& battle = BattleManager::GetInstance()) Hear(battle->OnBattleFinishAction, [this] { Close(); });
}
void BattleTutorial::OnDisappear()
{
    if (InputControl* input = InputControl::GetInstance()) input->RemoveValidator(*this);
    NavigationEffectEnd();
}
void BattleTutorial::FollowOpening(Step after)
{
    const auto& battle = BattleManager::GetInstance();
    if (!battle) return;
    Hear(battle->OnBattleStartEffectAction, [this] { SetStep(Step::WAIT_BATTLESTART); });
    Hear(battle->OnBattleStartEffectFinishedAction, [this, after] { SetStep(after); });
}

void BattleTutorial::SetStep(Step next)
{
    // The new step is stored before anything else happens, because InitializeForStep asks for the
    // current step.
    if (std::exchange(step, next) == next) return;
    UIUtility::SetActive(waitObject, step == Step::WAIT_COOLTIME);
    UIUtility::SetActive(tapObject, step == Step::TAP);
    UIUtility::SetActive(dragObject, step == Step::DRAG);
    if (step == Step::SKILL_USED) NavigationEffectEnd();
    if (step == Step::FINISH)
        Close();
    else
        InitializeForStep();
}
bool BattleTutorial::Allows(InputControl::EventType type) const
{
    using enum InputControl::EventType;
    if (step == Step::TAP) return type == Pressed || type == Tapped;
    // In the step DRAG only the parts of a drag pass; steps other than TAP and DRAG restrict
    // nothing here.
    return step != Step::DRAG || type == Pressed || type == Dragged || type == DragEnd;
}
void BattleTutorial::OnUpdate()
{
    if (BattleManager::IsShowingResult()) return Close();
    if (TouchInput::Get().Down().empty()) isTouchedBefore = false;
    // Judging may change the step, so it comes before the decision whether the line is drawn.
    if (step == Step::SKILL_USED) Judge();
    const bool hasLine = step == Step::DRAG && dragStart && target;
    UIUtility::SetActive(dragLineSprite, hasLine);
    UIUtility::SetActive(dragTweener, hasLine);
    if (hasLine) UpdateDragLine(*dragLineSprite, *dragTweener, dragStart->transform.Position(), PlaceOf(*target));
}

void BattleTutorial::PointAtSkill(UIActionSkillButton* skillButton)
{
    // Hero and button are both required, and the tutorial closes if either isn't found. The button
    // also becomes the start of the line for lessons that use dragging.
    hero = FindBattlePlayer(playerBaseCharacterCodeList);
    button = skillButton;
    if (!hero || !button) return Close();
    dragStart = &button->object;
    NavigationEffectStart(button->transform.Position());
}
bool BattleTutorial::HasUsedSkill(const A2C_battle_skill_use& message) const
{
    return hero && std::ranges::any_of(message.skills,
                       [this](const auto& use) { return use.objectid == hero->ObjectID && IsTaught(use.skillcode); });
}
void BattleTutorial::Redo()
{
    if (const auto* control = WindowManager::GetWindow<UITutorialControl>(WindowIndex::TutorialControl))
        BattleManager::SendSetSequenceIndex(control->BattleTutorialCode + redoAddBattleTutorialCode);
    // Leaves the lesson idle even if the control window wasn't found and no request was sent.
    SetStep(Step::NONE);
}

void UIBattleAttackTutorial::OnAppear()
{
    BattleTutorial::OnAppear();
    Hear<&UIBattleAttackTutorial::OnDamage>();
    FollowOpening(Step::DRAG);
    // The lesson begins at once. If the opening effect plays afterwards, it interrupts the step,
    // and the return to DRAG looks up hero and target again.
    SetStep(Step::DRAG);
}
void UIBattleAttackTutorial::InitializeForStep()
{
    if (CurrentStep() != Step::DRAG) return;
    hero = FindBattlePlayer(playerBaseCharacterCodeList);
    const UIActionTargetButton* portrait = PortraitOf(hero.Get());
    dragStart = portrait ? &portrait->object : nullptr;
    target = FindBattleMob(targetMobCodeList);
}
void UIBattleAttackTutorial::OnDamage(const A2C_battle_damage& message)
{
    // Any damage to the target completes the lesson, whoever dealt it.
    if (CurrentStep() == Step::DRAG && target &&
        std::ranges::count(message.damages, target->ObjectID, &battle_damage_struct::targetobjectid))
        SetStep(Step::FINISH);
}

void UIBattleSkillTutorial::OnAppear()
{
    BattleTutorial::OnAppear();
    isStarting = false;
    FollowOpening(Step::WAIT_COOLTIME);
    Hear<A2C_battle_skill_use>([this](const auto& message) {
        if (CurrentStep() == Step::TAP && HasUsedSkill(message)) SetStep(Step::FINISH);
    });
    auto& flags = UserFlagModel::GetInstance();
    flags.Set(menuFlags, skillsFlag, 0);
    // Listening starts before the request, so an answer can't be missed.
    Hear<&UIBattleSkillTutorial::OnUpdateFlags>(flags.OnUpdateFlags);
    flags.Request(menuFlags);
}
void UIBattleSkillTutorial::OnUpdateFlags(UserFlagCategory& category)
{
    // isStarting is set only once the flag is found cleared. An update that still has the flag set
    // therefore doesn't use up the single start.
    if (!category.GetFlag(skillsFlag) && !std::exchange(isStarting, true)) SetStep(Step::WAIT_COOLTIME);
}
void UIBattleSkillTutorial::InitializeForStep()
{
    if (CurrentStep() == Step::WAIT_COOLTIME)
        PointAtSkill(FindSkillButton(0, static_cast<std::size_t>(targetSkillSlot)));
}
void UIBattleSkillTutorial::OnUpdate()
{
    // Waits until the skill can really be used, not just until its cool time is over as in
    // AimedSkillTutorial.
    if (CurrentStep() == Step::WAIT_COOLTIME && button && button->IsAvailableSkill()) SetStep(Step::TAP);
    BattleTutorial::OnUpdate();
}
bool UIBattleSkillTutorial::Allows(InputControl::EventType type) const
{
    // Stricter than the base class: outside the step TAP all input is refused, except for a touch
    // held since before the tutorial.
    return CurrentStep() == Step::TAP && BattleTutorial::Allows(type);
}

void AimedSkillTutorial::OnAppear()
{
    BattleTutorial::OnAppear();
    Hear<&AimedSkillTutorial::OnSkillUse, &AimedSkillTutorial::OnDamage>();
}
void AimedSkillTutorial::Open()
{
    BattleTutorial::Open();
    StartLesson();
}
void AimedSkillTutorial::ReOpen()
{
    BattleTutorial::ReOpen();
    // Only an idle lesson is restarted; one that is under way keeps its step and its result.
    if (CurrentStep() == Step::NONE) StartLesson();
}
void AimedSkillTutorial::StartLesson()
{
    hasSucceeded = false;
    SetStep(Step::WAIT_COOLTIME);
}
void AimedSkillTutorial::OnUpdate()
{
    if (CurrentStep() == Step::WAIT_COOLTIME && button && !button->IsCoolDowning()) SetStep(Gesture());
    // Counted before the base class judges, so the current frame is included. OnSkillUse sets it
    // back to 0, which makes it the time since the skill was used.
    intervalTime += object.GetScene().time.delta;
    BattleTutorial::OnUpdate();
}
void AimedSkillTutorial::OnSkillUse(const A2C_battle_skill_use& message)
{
    if (CurrentStep() != Gesture() || !target || !HasUsedSkill(message)) return;
    intervalTime = 0;
    // Without a list of skills, the use of any skill is a success, even of one that never does what IsSuccess asks for.
    hasSucceeded |= skillCodeList.empty();
    // Clears damage noted before this use, unless success is already certain. In that case the
    // lesson can be judged without waiting for another message.
    receiveDamage = hasSucceeded;
    SetStep(Step::SKILL_USED);
}
void AimedSkillTutorial::OnDamage(const A2C_battle_damage& message)
{
    // The IsSuccess methods use hero or target without a check, so both must exist here.
    if (!IsUnderWay() || !hero || !target) return;
    receiveDamage = true;
    // One fitting hit is enough, and later hits that don't fit can't undo it.
    for (const auto& damage : message.damages) hasSucceeded |= IsTaught(damage.skillcode) && IsSuccess(damage);
}

void UIBattleHealingTutorial::OnAppear()
{
    AimedSkillTutorial::OnAppear();
    FollowOpening(Gesture());
}
void UIBattleHealingTutorial::OnDisappear()
{
    BattleTutorial::OnDisappear();
    if (targetPlayerSkillButton) targetPlayerSkillButton->SetUnavailableByCondition(false);
}
void UIBattleHealingTutorial::InitializeForStep()
{
    // Looked up at every step, as the gesture needs the target as well.
    target = FindBattlePlayer(targetBaseCharacterCodeList);
    if (CurrentStep() != Step::WAIT_COOLTIME) return;
    if (!target) return Close();
    targetPlayerSkillButton = FindSkillButton(targetBaseCharacterCodeList, 0);
    if (targetPlayerSkillButton) targetPlayerSkillButton->SetUnavailableByCondition(true);
    PointAtSkill(FindSkillButton(playerBaseCharacterCodeList, 0));
    // the healer may also be the one to be healed, whose button has just been disabled
    if (button) button->SetUnavailableByCondition(false);
}
bool UIBattleHealingTutorial::IsSuccess(const battle_damage_struct& damage) const
{
    return damage.damagetype == enum_damage_type::recover && damage.targetobjectid == target->ObjectID;
}
void UIBattleHealingTutorial::Judge()
{
    if (hasSucceeded) return SetStep(Step::FINISH);
    // Healing may arrive some time after the skill was used, so the attempt fails only when the
    // time allowed has run out.
    if (intervalTime >= skillDecisionSecond) Redo();
}

void UIBattleAttackSkillTutorial::OnDisappear()
{
    BattleTutorial::OnDisappear();
    // Undoes the block that InitializeForStep laid on all skill buttons.
    DisableAllSkillButton(false);
}
void UIBattleAttackSkillTutorial::OnUpdate()
{
    // other fighters may have killed the target
    if (CurrentStep() == Gesture() && (!target || target->IsDead())) target = FindBattleMobFirst();
    AimedSkillTutorial::OnUpdate();
}
void UIBattleAttackSkillTutorial::InitializeForStep()
{
    if (CurrentStep() == Gesture()) target = FindBattleMobFirst();
    if (CurrentStep() != Step::WAIT_COOLTIME) return;
    // All buttons are blocked first and the taught one is released afterwards; in the reverse
    // order it would be blocked as well.
    DisableAllSkillButton(true);
    PointAtSkill(FindSkillButton(playerBaseCharacterCodeList, 0));
    if (button) button->SetUnavailableByCondition(false);
}
bool UIBattleAttackSkillTutorial::IsSuccess(const battle_damage_struct& damage) const
{
    const BattleObjectData* victim = BattleManager::GetInstance()->GetBattleData(damage.targetobjectid);
    // The hero must bring an enemy to 0 HP, but it needn't be the one that the line points at.
    return victim && victim->IsEnemy() && damage.targetobjecthp == 0 && damage.fromobjectid == hero->ObjectID;
}
void UIBattleAttackSkillTutorial::Judge()
{
    if (!receiveDamage) return;
    if (hasSucceeded) return SetStep(Step::FINISH);
    const auto action = hero ? hero->GetPlayingSkillActionData() : nullptr;
    // While a listed attack action is still playing, further hits may follow. If the first hit
    // leaves the enemy 40 HP, the lesson waits; if a later one brings it to 0, the lesson is
    // finished, and if the action ends before that, it is repeated.
    if (!action || std::ranges::count(attackSkillActionCodeList, action->code) == 0) Redo();
}

} // namespace yondel
