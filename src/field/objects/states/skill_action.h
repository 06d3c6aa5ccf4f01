#pragma once
#include "field/objects/states/object_state.h"

#include <memory>

namespace yondel {

class BattleObjectData;

/// Plays the steps of a caster's skill: their actions and bullets, and the turn to the target. The server starts each
/// step; without a server the master data give their times. Each caster has one object for all skills.
class SkillAction final : public Tracked {
public:
    static std::shared_ptr<SkillAction> CreateSkillAction(BattleObjectData& caster, const SkillExtend& use);
    explicit SkillAction(BattleObjectData& caster) : caster(caster) {}

    struct {
        Row<SkillData> skill;
        Row<SkillActionData> skillAction; // the first step that was played
        std::optional<Vec3> targetPosition;
    } ActiveSkill;
    Ref<YondelObjectData> SkillActionTarget;
    int PlayingActionIndex() const { return playingIndex; } // -1 before the first step
    Row<SkillActionData> PlayingSkillActionData() const { return playing; }
    bool IsRunningLastAction() const { return playingIndex == lastIndex; }
    bool IsDone() const { return !isActive; }
    // Used by the battle's camera.
    bool IsPlayingActionCameraInitialize = false, IsHeavyActionCamera = false;

    void FireSkillAction();
    /// Starts the next step. A step of another skill starts that skill.
    void SkillActionUpdate(std::uint64_t skillCode, std::uint64_t skillActionCode, int actionIndex,
        YondelObjectData* target, std::optional<Vec3> position);
    /// Sets another target for a skill that hits repeatedly.
    void UpdateSkillTarget(std::uint64_t skillCode, std::uint64_t skillActionCode, YondelObjectData* target,
        std::optional<Vec3> position, std::uint64_t nextHitTime);
    void onUpdate(float delta);
    /// Called when the caster dies: removes the skill's effects if its data say so.
    void RemoveActionEffect();
    void Dispose();

private:
    void EndSkillAction();
    void OnActionEnd();
    bool PlaySkillAction();
    float EndOfHits() const;
    bool IsFinished() const;
    void StartDueActions(float from, float to);
    void CheckBullet();
    void TurnToTarget(std::optional<float> delay = {});

    BattleObjectData& caster;
    Row<SkillActionData> playing;
    int playingIndex = -1, lastIndex = -1;
    std::size_t stepsToCome = 0;
    float lastStepTime = 0;
    std::uint32_t ownAction = 0;          // the action that this skill has started last; 0 before the first
    float playingTime = 0, totalTime = 0; // scaled by the speed of the caster's actions
    bool isActive = false, isOfflineFire = false, hasMadeBullet = false;
};

} // namespace yondel
