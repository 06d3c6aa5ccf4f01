#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/math.h"

namespace yondel {

class BattleObjectData;
class UIYondelBattleConquestAreaInfo;
class YondelBattleBattleData;
class YondelBattleConquestArea;
class YondelBattleFieldCharacterAIMob;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;
class YondelBattleManager;

/// What the player sees of a yondel battle beside its fighters: who is in sight, short effects, damage numbers and
/// plates. A part of the YondelBattleManager.
class YondelBattleSights {
public:
    explicit YondelBattleSights(YondelBattleManager& battle) : battle(battle) {}

    /// From a fighter's feet to where it is looked at and shot at.
    static constexpr Vec3 visable_check_world_offset{0, 1.5f, 0};
    /// Of a shot at `speed` that comes down on the end, by the lower way; none out of reach.
    static std::optional<Vec3> ReversParabolaLine(Vec3 startPos, Vec3 endPos, float speed, float gravity);

    // Between the set-up of a battle and the end of its round.
    void InitializeEffect();
    void FinalizeEffect();
    void InitializeUI();
    void FinalizeUI();

    void CreateStartEffect();
    void OnYondelPartBroken(std::uint32_t objectId, std::uint32_t slotId);
    void RemovePartsBreakEffect(std::uint32_t objectID);
    void CreatePopEnemyEffect(BattleObjectData& popEnemy);
    void CreateGroundHitEffect(int effectId, float scale, Vec3 pos, Vec3 normal);
    void CreateBulletHitEffect(int effectId, float scale, Vec3 pos);

    // These go to the HUD.
    void SetupSelfYondelHUD(YondelBattleFieldCharacterYondel& character);
    void SetupBossCharacterHUD(YondelBattleFieldCharacterBase& character);
    void CreateYhondelUI(YondelBattleFieldCharacterYondel& character);
    void CreateMobUI(YondelBattleFieldCharacterAIMob& character);
    UIYondelBattleConquestAreaInfo* CreateConquestUI(YondelBattleConquestArea& area);
    /// Whether the HUD shows how many areas each side has.
    bool CreateSituationBar() const;

    void MakeDamage(
        const yondelbattle_damage_notifiy_struct& damage, YondelBattleBattleData* to, YondelBattleBattleData* from);
    void MakeConditionDamage(const yondelbattle_conditiondamage_notifiy_struct& damage, YondelBattleBattleData* to);
    void MakeRecovery(int recovery, YondelBattleBattleData* to);

protected:
    ~YondelBattleSights() = default;
    void UpdateYondelVisable();

private:
    YondelBattleManager& battle;
};

} // namespace yondel
