#pragma once
#include "battle/weak_type.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include "engine/routine.h"

namespace yondel {

class BattleObjectData;

/// The battle's effects that don't belong to a fighter's action. A part of BattleManager.
class BattleEffects {
public:
    static WeakType GetWeakType(float resistCoe, float elementCoe, float flyingCoe);
    static int GetHitEffectID(std::uint32_t hitType, std::uint32_t damageType, ATTRIBUTE attribute);
    static int GetMissHitEffectID();
    static int GetHitWeakEffectID();
    static int GetElementWeakEffectID(ATTRIBUTE attribute);

    void CreateHitEffect(int effectId, Vec3 position, std::optional<Vec3> lookAt);
    void CreateConditionDamageEffect(int effectId, BattleObjectData& objectData);
    void CreatePopEnemyEffect(BattleObjectData& popEnemy);
    /// Marks another player's hero or yondel with an effect that loops as long as the fighter exists.
    void CreateAnotherCharacterEffect(BattleObjectData& objectData);
    void CreatePassiveSkillEffect(Vec3 position);
    void CreateTapMoveEffect(Vec3 position);
    void CreateTapObjectMoveEffect(Vec3 position);
    void CreateMoveErrorEffect(Vec3 position);

protected:
    ~BattleEffects() = default;
    void CreateBattleStartEffect(int effectId);
    /// Shows the effect and the notice of this battlefield condition; 0 is none.
    void OnCheckBattleFieldCondition(std::uint32_t conditionCode);
    /// `mapSize` holds half the width and half the depth of the map.
    void DrawBattleFieldEffect(std::optional<Vec2> mapSize);
    void DeleteBattleFieldEffect();
    /// Loads the effects of the fighters' skills into the cache, so that the first use doesn't wait for them.
    Routine PreloadSkillEffects(std::vector<BattleObjectData*> fighters, bool defaultSkill, bool activeSkill);
    void FinalizeEffect();

private:
    void Follow(int effectId, bool loop, BattleObjectData& objectData);

    EffectOwner effectOwner;
    EffectHandle battleFieldEffectCtr, fieldConditionEffect;
    Ref<SceneObject> PreloadTransformEffectRoot;
};

} // namespace yondel
