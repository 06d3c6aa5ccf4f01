/*
 * Runs a caster's skill step by step until its last step is over. CreateSkillAction prepares the
 * caster's cached object, FireSkillAction resets the counters, and SkillActionUpdate then makes a
 * step current by setting playing. In offline mode onUpdate makes those calls itself, through
 * StartDueActions, from the steps' invocation times. onUpdate also advances the two clocks, turns
 * the caster and shoots the bullet once it is due. A skill ends in EndSkillAction, reached from
 * the end of an action, from IsFinished, from a step that can't be played or from Dispose.
 */
#include "field/objects/states/skill_action.h"

#include "battle/battle_object_data.h"
#include "battle/skills/bullet_manager.h"
#include "boot/game_main_object.h"
#include "characters/models/actions/action_controller.h"
#include "core/containers.h"
#include "core/settings/game_config.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/skill_table_helper.h"

#include "engine/transform.h"

namespace yondel {

std::shared_ptr<SkillAction> SkillAction::CreateSkillAction(BattleObjectData& caster, const SkillExtend& use)
{
    auto& action = caster.StateCtrl->ObjectStateSkillCache;
    if (!action) action = std::make_shared<SkillAction>(caster);
    // Must come before Add: it removes the handler and the play state that the last use left in
    // the reused object.
    action->Dispose();
    if (caster.ActionCtrl) caster.ActionCtrl->onActionEnd.Add<&SkillAction::OnActionEnd>(*action);
    action->ActiveSkill = {use.skill, nullptr, use.targetPosition};
    action->SkillActionTarget = use.target;
    return action;
}

void SkillAction::Dispose()
{
    if (caster.ActionCtrl) caster.ActionCtrl->onActionEnd.RemoveAll(*this);
    EndSkillAction();
}

void SkillAction::EndSkillAction()
{
    // ActiveSkill, playingIndex and ownAction are kept, so RemoveActionEffect can still read the
    // first step after the skill has ended.
    isActive = isOfflineFire = hasMadeBullet = false;
    playing = nullptr;
    playingTime = totalTime = 0;
}

void SkillAction::OnActionEnd()
{
    if (IsRunningLastAction()) EndSkillAction();
}

void SkillAction::FireSkillAction()
{
    EndSkillAction();
    if (!ActiveSkill.skill) return;
    std::set<float> groups;
    lastStepTime = 0;
    for (const auto& step : ActiveSkill.skill->skillActions) {
        groups.insert(step.groupCode);
        lastStepTime = std::max<float>(lastStepTime, step.invocationTime);
    }
    // Counts distinct group codes, not steps: codes 1, 1 and 2 give 1. Without steps it is -1 and
    // the skill is done at once.
    lastIndex = static_cast<int>(groups.size()) - 1;
    stepsToCome = ActiveSkill.skill->skillActions.size();
    ownAction = 0;
    playingIndex = -1;
    IsPlayingActionCameraInitialize = false;
    isOfflineFire = GameMainObject::IsOfflineMode();
    isActive = !groups.empty();
}

void SkillAction::SkillActionUpdate(std::uint64_t skillCode, std::uint64_t skillActionCode, int actionIndex,
    YondelObjectData* target, std::optional<Vec3> position)
{
    SkillActionTarget = target;
    const auto step = SkillActionTableHelper::GetSkillActionData(skillActionCode);
    if (skillCode != OrEmpty(ActiveSkill.skill).code) {
        ActiveSkill = {SkillTableHelper::GetSkillData(skillCode), step, position};
        return FireSkillAction();
    }
    // The first step sets the position even if it brings none; later steps without one keep the
    // earlier position.
    if (position || !ActiveSkill.skillAction) ActiveSkill.targetPosition = position;
    if (!ActiveSkill.skillAction) ActiveSkill.skillAction = step;
    // The counter is unsigned, so a surplus step must not take it below 0.
    if (stepsToCome > 0) --stepsToCome;
    playing = step;
    playingTime = 0;
    hasMadeBullet = false;
    // playingTime is 0 here, so a bullet with a shot time of 0 is made within this call.
    CheckBullet();
    playingIndex = actionIndex;
    if (!PlaySkillAction()) EndSkillAction();
    TurnToTarget();
}

bool SkillAction::PlaySkillAction()
{
    if (!playing) return false;
    if (playing->actionFileId == 0) { // goes on until IsFinished
        const auto& actions = caster.ActionCtrl;
        // A step without an action leaves the current one running, but a caster that doesn't move
        // must not go on with its move action.
        const bool runsOnTheSpot =
            actions && playing->moveSpeed <= 0 && actions->IsNowPlayingAction(caster.MoveActionID);
        if (runsOnTheSpot && actions->ExistAction(caster.IdleActionID)) actions->StartAction(caster.IdleActionID);
        return true;
    }
    // Not null here: SkillActionUpdate has filled it with the current step if it was empty.
    const SkillActionData& first = *ActiveSkill.skillAction;
    // With an activateTime of 0.5 and a continueTime of 2, this holds from 0.5 up to but not
    // including 2.5.
    const bool isHitting = first.continueAction && first.activateTime <= totalTime && totalTime < EndOfHits();
    if (isHitting && ownAction != 0) return true; // its action goes on
    ownAction = playing->actionFileId;
    return caster.ActionCtrl && caster.ActionCtrl->StartAction(ownAction);
}

/// When a skill that hits repeatedly has ended its hits; 0 for all others.
float SkillAction::EndOfHits() const
{
    const SkillActionData& first = OrEmpty(ActiveSkill.skillAction);
    return first.continueAction ? first.activateTime + first.continueTime : 0;
}

/// A last step without an action lasts until its bullet has been shot, all hits are over and an earlier step's action
/// has ended.
bool SkillAction::IsFinished() const
{
    constexpr float longestDelay = 1; // of a step's message; servers may send one for several steps
    // A last step with its own action is ended by OnActionEnd instead.
    if (!playing || playing->actionFileId != 0 || !IsRunningLastAction() || !hasMadeBullet) return false;
    // If steps are still missing and the last is due at 1.5, the skill waits for them until 2.5.
    if (totalTime < EndOfHits() || (stepsToCome > 0 && totalTime < lastStepTime + longestDelay)) return false;
    return ownAction == 0 || !caster.ActionCtrl || !caster.ActionCtrl->IsNowPlayingAction(ownAction);
}

void SkillAction::UpdateSkillTarget(std::uint64_t skillCode, std::uint64_t skillActionCode, YondelObjectData* target,
    std::optional<Vec3> position, std::uint64_t nextHitTime)
{
    if (skillCode != OrEmpty(ActiveSkill.skill).code) return;
    if (ActiveSkill.skillAction && position) ActiveSkill.targetPosition = position;
    SkillActionTarget = target;
    const auto untilHit = static_cast<float>((GameTime(nextHitTime) - GameTime::BattleNow()).TotalSeconds());
    const float interval = OrEmpty(SkillActionTableHelper::GetSkillActionData(skillActionCode)).continueInterval;
    // Turns a tenth of the interval before the hit: a hit in 0.8 seconds with an interval of 0.5
    // gives a delay of 0.75.
    TurnToTarget(untilHit - 0.1f * interval);
}

void SkillAction::onUpdate(float delta)
{
    // At a speed rate of 1.5, a frame of 0.02 counts as 0.03, so step and bullet times keep pace
    // with the action.
    const float passed = delta * (caster.ActionCtrl ? caster.ActionCtrl->playingActionSpeedRate : 1);
    const float before = totalTime;
    playingTime += passed;
    totalTime += passed;
    if (isOfflineFire) StartDueActions(before, totalTime);
    TurnToTarget();
    CheckBullet();
    if (IsFinished()) EndSkillAction();
}

void SkillAction::StartDueActions(float from, float to)
{
    const SkillData& skill = *ActiveSkill.skill;
    for (int index = 0; const auto& step : skill.skillActions) {
        // The range includes its start but not its end, and the next update begins where this one
        // stopped. So a step at time 0 starts in the first update, and no step starts twice.
        if (from <= step.invocationTime && step.invocationTime < to)
            SkillActionUpdate(
                skill.code, step.skillActionCode, index, SkillActionTarget.Get(), ActiveSkill.targetPosition);
        ++index;
    }
}

void SkillAction::CheckBullet()
{
    if (!playing || hasMadeBullet) return;
    const bool isShown = Config::GetGameConfig().BattleAnotherPlayerEffect || !caster.IsFriendPlayer();
    if (playing->bulletEffectID != 0 && isShown) {
        const auto& bullets = BulletManager::GetInstance();
        // The flag stays false on this return, so the next update tries again.
        if (!bullets || (playingTime < playing->bulletShotTime && !caster.IsYondelParts())) return;
        bullets->CreateBullet(
            caster, *ActiveSkill.skill, *playing, SkillActionTarget.Get(), ActiveSkill.targetPosition);
    }
    // Also set when the step has no bullet or its effect is hidden, as IsFinished waits for this
    // flag.
    hasMadeBullet = true;
}

void SkillAction::TurnToTarget(std::optional<float> delay)
{
    if (!playing || playing->trackingTarget == 0) return;
    const auto aim =
        SkillActionTarget ? SkillActionTarget->CollisionRootTransform().Position() : ActiveSkill.targetPosition;
    // A target at the caster's own position gives no direction to turn to.
    if (!aim || Near(*aim, caster.Position())) return;
    const float yaw = YawOf(*aim - caster.Position());
    if (delay)
        caster.StateCtrl->DelayDirectRotate(yaw, *delay);
    else if (!caster.StateCtrl->IsChangedFreeRotateAngle())
        caster.StateCtrl->DirectRotate(yaw);
}

void SkillAction::RemoveActionEffect()
{
    if (caster.ActionCtrl && OrEmpty(ActiveSkill.skillAction).isDeleteEffectWhenDead)
        caster.ActionCtrl->RemoveActionEffect();
}

} // namespace yondel
