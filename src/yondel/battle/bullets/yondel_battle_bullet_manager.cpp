#include "yondel/battle/bullets/yondel_battle_bullet_manager.h"

#include "engine/log.h"

namespace yondel {

float YondelBattleBulletBase::GetBulletGravity(YondelBattleBulletType) { NOT_BUILT_YET(0.0f); }
void YondelBattleBulletManager::InitializeManager() { NOT_BUILT_YET(); }
void YondelBattleBulletManager::FinalizeManager() { NOT_BUILT_YET(); }
void YondelBattleBulletManager::OnUpdate() { NOT_BUILT_YET(); }
YondelBattleBulletBase& YondelBattleBulletManager::CreateBullet(YondelBattleBattleData&, Row<YondelBattleSkillData>,
    Row<YondelBattlePartsData>, Vec3, Vec3, Vec3, YondelBattleBattleData*, bool)
{
    static YondelBattleBulletBase none;
    NOT_BUILT_YET(none);
}

} // namespace yondel
