/*
 * Declares a manager that takes requests for bullets: a caster, its skill and action, and a target
 * that can be an object, a position or neither.
 */
#pragma once
#include "core/common.h"
#include "engine/math.h"
#include "masterdata/records.h"

namespace yondel {

class BattleObjectData;
class YondelObjectData;

/// Everything that flies in a battle.
class BulletManager : public ManagerBase<BulletManager> {
public:
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    void CreateBullet(BattleObjectData& caster, const SkillData& skill, const SkillActionData& action,
        YondelObjectData* target, std::optional<Vec3> targetPosition);
};

} // namespace yondel
