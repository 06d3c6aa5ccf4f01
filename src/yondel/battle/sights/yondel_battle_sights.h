#pragma once
#include "core/common.h"
#include "field/effects/effect_handle.h"
#include "protocol/structs_forward.h"

#include "engine/math.h"

#include <deque>
#include <map>

namespace yondel {

class BattleObjectData;
class UIYondelBattleConquestAreaInfo;
class YondelBattleBattleData;
class YondelBattleConquestArea;
class YondelBattleFieldCharacterAIMob;
class YondelBattleFieldCharacterBase;
class YondelBattleFieldCharacterYondel;
class YondelBattleManager;

/// What the player sees of a yondel battle besides the fighters: visibility, short effects, damage numbers and name
/// plates. A part of YondelBattleManager.
class YondelBattleSights {
public:
    explicit YondelBattleSights(YondelBattleManager& battle);

    /// From a fighter's feet to the point at which shots are aimed.
    static constexpr Vec3 visable_check_world_offset{0, 1.5f, 0};
    /// The direction in which a shot has to start to come down at `endPos`, on the lower trajectory; none if that is
    /// out of range.
    static std::optional<Vec3> ReversParabolaLine(Vec3 startPos, Vec3 endPos, float speed, float gravity);

    // Initialize is called when a battle is set up, Finalize when its round ends.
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

    // These methods show the fighters and areas in the HUD and on plates above them.
    void SetupSelfYondelHUD(YondelBattleFieldCharacterYondel& character);
    void SetupBossCharacterHUD(YondelBattleFieldCharacterBase& character);
    void CreateYhondelUI(YondelBattleFieldCharacterYondel& character);
    void CreateMobUI(YondelBattleFieldCharacterAIMob& character);
    /// Sets the area's FieldUI, at the latest when its template has been loaded.
    void CreateConquestUI(YondelBattleConquestArea& area);
    /// Whether the battle's mode is about areas, so that the HUD can compare how many each side owns.
    bool CreateSituationBar() const;

    void MakeDamage(
        const yondelbattle_damage_notifiy_struct& damage, YondelBattleBattleData* to, YondelBattleBattleData* from);
    void MakeConditionDamage(const yondelbattle_conditiondamage_notifiy_struct& damage, YondelBattleBattleData* to);
    void MakeRecovery(int recovery, YondelBattleBattleData* to);

protected:
    ~YondelBattleSights();
    void UpdateYondelVisable();

private:
    /// When there are too many, the oldest one is removed.
    using Hits = std::deque<EffectHandle>;
    static void AddHit(Hits& hits, int effectId, float scale, Vec3 pos, Quat turn);
    void CheckVisableAndBehindCover(YondelBattleFieldCharacterBase& character, Vec3 cameraPos) const;

    YondelBattleManager& battle;
    Hits groundHitEffectList, bulletHitEffectList;
    std::map<std::uint32_t, EffectHandle> partsBrokenEffects; // by object id
    struct Plates;
    std::unique_ptr<Plates> plates; // only exists during a battle
    float nextCheckVisabkeTimeLeft = 3;
};

} // namespace yondel
