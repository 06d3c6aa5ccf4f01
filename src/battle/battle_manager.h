#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/event.h"
#include "engine/math.h"

#include <cstdint>

namespace masterdata {
enum class BattleType : std::int32_t;
}

namespace yondel {

class BattleObjectData;
class CharacterObjectCache;

enum class WeakType { FlyingHit, Block, Normal, WeakElement, WeakResist, WeakBoth };

/// The present battle. What players say in it goes to ChatLogModel by itself.
class BattleManager : public ManagerBase<BattleManager> {
public:
    /// Of the present battle; Normal when there is none.
    static masterdata::BattleType NowBattleType();
    /// The scale of BattleTimeScaler: how much faster than usual the server lets the battle run.
    static float TimeScale();
    std::shared_ptr<CharacterObjectCache> ObjectCache;
    /// By the servers' number; none for one that is not in the battle.
    virtual BattleObjectData* GetBattleData(std::uint32_t objectId) const;

    battle_playerinformation_struct SelfPlayerInfo() const;

    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
    void PauseSelf(bool pause);
    void OnClearGameCaches();
    virtual ~BattleManager() = default;

    static bool IsTowerBattle();
    void CancelPreparationSkill(bool isSend);
    void ResetTarget(bool isSend);
    void OnInitializeAreaImmediatelyFollowing();

    // The way into a battle.
    Row<BattleTableData> BattleData;
    void OnInitializeBattle();
    Routine CreateBattleBlockCharacter(std::vector<battle_characterinformation_struct> characters);
    Routine CreateBattleBlockYondel(std::vector<battle_yondel_struct> yondels);
    Routine CreateBattleBlockMob(std::vector<battle_monster_struct> monsters);
    Routine PreloadActionData(bool defaultSkill, bool activeSkill);
    /// Hands its characters to the interface.
    void AttachBattleCharacters();
    void OnFinishInitializeBattle();
    void OnBattleStartEffectFinished();
    void SetSelfPlayerInfo(const battle_playerinformation_struct& info);
    static bool IsShowingResult();
    BattleObjectData* SelfYondel() const;
    void RequestDestoryCharacter(std::uint32_t objectId);
    void UnfocusCharacter();
    Event<std::uint32_t> OnDontEscapeAction;

    // How hits are shown.
    static WeakType GetWeakType(float resistCoe, float elementCoe, float flyingCoe);
    static int GetHitEffectID(std::uint32_t hitType, std::uint32_t damageType, ATTRIBUTE attribute);
    static int GetMissHitEffectID();
    static int GetHitWeakEffectID();
    static int GetElementWeakEffectID(ATTRIBUTE attribute);
    void CreateHitEffect(int effectId, Vec3 position, std::optional<Vec3> lookAt);
    void CreateConditionDamageEffect(int effectId, BattleObjectData& objectData);
    void MakeDamage(int damage, int damage_attribute, WeakType weak_type, std::optional<ATTRIBUTE> attribute,
        Vec3 point, BattleObjectData& btl_data, BattleObjectData* atk_data);
    void MakeRecovery(int recovery, Vec3 point, BattleObjectData& btl_data);
};

} // namespace yondel
