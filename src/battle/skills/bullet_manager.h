#pragma once
#include "battle/skills/bullets.h"

namespace yondel {

/// Creates the bullets of a battle and moves them.
class BulletManager : public ManagerBase<BulletManager> {
public:
    void OnUpdate();
    void DestroyAll() { BulletList.clear(); }
    void FinalizeManager() { DestroyAll(); }
    /// Bullets of the type world_point: only one plays at a time, and null is returned while the same one is still
    /// playing.
    BulletBase* CreateBullet(YondelObjectData& caster, const SkillData& skill, const SkillActionData& action,
        YondelObjectData* target, std::optional<Vec3> targetPosition);

    std::vector<std::unique_ptr<BulletBase>> BulletList;
};

} // namespace yondel
