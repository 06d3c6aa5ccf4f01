#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/event.h"
#include "engine/math.h"

namespace yondel {

class YondelBattleBattleData;

/// A shot under way.
class YondelBattleBulletBase : public Tracked {
public:
    virtual ~YondelBattleBulletBase() = default;
    /// By which a shot of this kind is aimed.
    static float GetBulletGravity(YondelBattleBulletType type);

    Row<YondelBattleSkillData> SkillData;
    Row<YondelBattlePartsData> PartsData; // none: a monster's
    Vec3 startPosition{0}, direction{0}, targetPosition{0};
    std::uint32_t OwnerObjectId = 0, TeamId = 0;
};

/// All shots of a yondel battle.
class YondelBattleBulletManager : public ManagerBase<YondelBattleBulletManager> {
public:
    /// Before each battle.
    void InitializeManager();
    void FinalizeManager();
    void OnUpdate();

    /// What a local bullet hits is reported to the server. The bullet is only good for this frame.
    YondelBattleBulletBase& CreateBullet(YondelBattleBattleData& ownerData, Row<YondelBattleSkillData> skillData,
        Row<YondelBattlePartsData> partsData, Vec3 startPosition, Vec3 direction, Vec3 targetPosition,
        YondelBattleBattleData* targetData, bool isLocalBullet);
    Event<YondelBattleBulletBase&> onBulletCreated;
};

} // namespace yondel
