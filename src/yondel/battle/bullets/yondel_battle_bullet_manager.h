#pragma once
#include "yondel/battle/bullets/yondel_battle_bullet_base.h"

#include "engine/event.h"

namespace yondel {

/// All shots of a yondel battle.
class YondelBattleBulletManager : public ManagerBase<YondelBattleBulletManager> {
public:
    /// Called before each battle.
    void InitializeManager() { DestroyAll(); }
    void FinalizeManager() { DestroyAll(); }
    void DestroyAll() { BulletList.clear(); }
    void OnUpdate();

    /// Hits of a local bullet are reported to the server. The returned reference is only valid during this frame.
    YondelBattleBulletBase& CreateBullet(YondelBattleBattleData& ownerData, Row<YondelBattleSkillData> skillData,
        Row<YondelBattlePartsData> partsData, Vec3 startPosition, Vec3 direction, Vec3 targetPosition,
        YondelBattleBattleData* targetData, bool isLocalBullet);
    Event<YondelBattleBulletBase&> onBulletCreated;

    std::vector<std::unique_ptr<YondelBattleBulletBase>> BulletList; // oldest first
};

} // namespace yondel
