/*
 * Defines the bullet manager's start, update, end and creation functions, each of which has a
 * single macro call as its whole body.
 */
#include "battle/bullet_manager.h"

#include "engine/log.h"

namespace yondel {

void BulletManager::InitializeManager() { NOT_BUILT_YET(); }
void BulletManager::OnUpdate() { NOT_BUILT_YET(); }
void BulletManager::FinalizeManager() { NOT_BUILT_YET(); }
void BulletManager::CreateBullet(
    BattleObjectData&, const SkillData&, const SkillActionData&, YondelObjectData*, std::optional<Vec3>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
