#pragma once
#include "battle/skills/bullets.h"

namespace yondel {

/// Everything that flies in a battle.
class BulletManager : public ManagerBase<BulletManager> {
public:
    void OnUpdate();
    void DestroyAll() { BulletList.clear(); }
    void FinalizeManager() { DestroyAll(); }
    /// Of those that stand at a point of the world only one plays at a time; none is made for the one that plays.
    BulletBase* CreateBullet(YondelObjectData& caster, const SkillData& skill, const SkillActionData& action,
        YondelObjectData* target, std::optional<Vec3> targetPosition);

    std::vector<std::unique_ptr<BulletBase>> BulletList;
};

} // namespace yondel
