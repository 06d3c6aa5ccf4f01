#pragma once
#include "field/objects/states/object_state.h"

#include <memory>

namespace yondel {

class BattleObjectData;

/// Plays the steps of a caster's skill as the server tells them, or by its own clock without a server: their actions,
/// their bullets, and the turn to the target. Each caster has one, for all his skills.
class SkillAction final : public Tracked {
public:
    static std::shared_ptr<SkillAction> CreateSkillAction(BattleObjectData& caster, const SkillExtend& use);
    explicit SkillAction(BattleObjectData& caster) : caster(caster) {}

    struct {
        Row<SkillData> skill;
        Row<SkillActionData> skillAction; // the first that it has played
        std::optional<Vec3> targetPosition;
    } ActiveSkill;
    Ref<YondelObjectData> SkillActionTarget;
    int PlayingActionIndex() const { return playingIndex; } // -1 before the first
    Row<SkillActionData> PlayingSkillActionData() const { return playing; }
    bool IsRunningLastAction() const { return playingIndex == lastIndex; }
    bool IsDone() const { return !isActive; }
    // The battle's camera keeps these.
    bool IsPlayingActionCameraInitialize = false, IsHeavyActionCamera = false;

    void FireSkillAction();
    /// The next step begins. One of another skill starts that skill.
    void SkillActionUpdate(std::uint64_t skillCode, std::uint64_t skillActionCode, int actionIndex,
        YondelObjectData* target, std::optional<Vec3> position);
    /// A skill that goes on hitting has another target.
    void UpdateSkillTarget(std::uint64_t skillCode, std::uint64_t skillActionCode, YondelObjectData* target,
        std::optional<Vec3> position, std::uint64_t nextHitTime);
    void onUpdate(float delta);
    /// The caster dies: the effects go, if the skill wants that.
    void RemoveActionEffect();
    void Dispose();

private:
    void EndSkillAction();
    void OnActionEnd();
    bool PlaySkillAction();
    void StartDueActions(float from, float to);
    void CheckBullet();
    void TurnToTarget(std::optional<float> delay = {});

    BattleObjectData& caster;
    Row<SkillActionData> playing;
    int playingIndex = -1, lastIndex = -1;
    float playingTime = 0, totalTime = 0; // at the speed of the actions
    bool isActive = false, isOfflineFire = false, hasMadeBullet = false;
};

} // namespace yondel
