#pragma once
#include "battle/weak_type.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"

#include "engine/routine.h"

namespace yondel {

class BattleObjectData;

/// The effects of a battle that belong to no fighter's action. A part of BattleManager.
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
    /// It lasts as long as he does.
    void CreateAnotherCharacterEffect(BattleObjectData& objectData);
    void CreatePassiveSkillEffect(Vec3 position);
    void CreateTapMoveEffect(Vec3 position);
    void CreateTapObjectMoveEffect(Vec3 position);
    void CreateMoveErrorEffect(Vec3 position);

protected:
    ~BattleEffects() = default;
    void CreateBattleStartEffect(int effectId);
    /// Its effect and its notice; 0 is none.
    void OnCheckBattleFieldCondition(std::uint32_t conditionCode);
    /// Over a map of this half width and half depth.
    void DrawBattleFieldEffect(std::optional<Vec2> mapSize);
    void DeleteBattleFieldEffect();
    /// Puts the effects of their skills to sleep in the cache, so that their first use has nothing to load.
    Routine PreloadSkillEffects(std::vector<BattleObjectData*> fighters, bool defaultSkill, bool activeSkill);
    void FinalizeEffect();

private:
    void Follow(int effectId, bool loop, BattleObjectData& objectData);

    EffectOwner effectOwner;
    EffectHandle battleFieldEffectCtr, fieldConditionEffect;
    Ref<SceneObject> PreloadTransformEffectRoot;
};

} // namespace yondel
