#pragma once
#include "field/effects/effect_handle.h"
#include "protocol/enums.h"
#include "yondel/battle/fighters/yondel_battle_condition_info.h"

#include "engine/routine.h"

#include <map>

namespace yondel {

class BossApparition;
class YondelBattleAIBase;
class YondelBattleBattleData;
class YondelBattleFieldCharacterController;
struct YondelBattleFieldAIOrderInfo;

/// A fighter of a yondel battle: a player's yondel, an AI's yondel or a monster. Owned by the battle manager; its scene
/// object is owned by the scene.
class YondelBattleFieldCharacterBase : public Tracked {
public:
    using Status = enum_yondelbattle_object_status_type::type;
    enum class AICombatState { Normal, Awakening, Frenzy };

    YondelBattleFieldCharacterBase();
    YondelBattleFieldCharacterBase(const YondelBattleFieldCharacterBase&) = delete;
    virtual ~YondelBattleFieldCharacterBase();

    /// Loads the models and motions in advance.
    virtual Routine PreloadAsync() = 0;
    /// Creates the scene object with its data and controllers; none when the model is missing.
    virtual SceneObject* MakeCharacter() = 0;

    std::uint32_t ObjectId = 0;
    std::uint32_t ParentId = 0; // the monster that this fighter is a part of
    bool IsSelfYondel = false;
    bool IsLocalCharacter = false; // whether this client drives the fighter
    Vec3 DefaultPos{0};
    Ref<YondelBattleBattleData> BattleData;
    Ref<YondelBattleFieldCharacterController> BattleCharacterController;
    virtual std::string CharacterName() const { return "unknown name"; }
    bool IsBoss() const;
    bool IsDead() const; // also works without a controller

    // What the player sees of the fighter; updated by the battle.
    bool IsVisable = false, IsBehindTheCover = false;

    // State and messages from the server.
    Status CurrentStatus{};
    virtual void SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo);
    void OnRecvRemotePositionUpdate(const yondelbattle_object_position_sturct& position);
    void OnRecvDamage(const yondelbattle_damage_notifiy_struct& damage, const YondelBattleSkillData& skill);
    void OnRecvConditionDamage(const yondelbattle_conditiondamage_notifiy_struct& damage);
    /// `respawnTime` is the number of seconds until the fighter comes back.
    void OnRecvDestoried(std::uint64_t respawnTime);
    void UpdateConditions(const yondelbattle_object_condition_struct& conditions);
    void UpdateFlags(const std::vector<std::uint32_t>& privateflags);

    Event<bool> onInvincibleModeOnOff;
    /// Passes where the damage comes from, which damage by a condition doesn't have, and its amount.
    Event<std::optional<Vec3>, std::uint32_t> onSelfYondelDamaged;
    YondelBattleConditionInfo ConditionInfo;
    Event<const YondelBattleConditionInfo&> OnConditionRateUpdated, OnRequestUpdateUI;

    bool OnRequestJump(bool force);
    bool OnCheckCanRush(bool force);

    // The AI that controls the fighter, if any.
    Row<YondelBattleAICharacterData> AICharacterData; // none for a player's yondel
    Ref<YondelBattleAIBase> AIBase;
    std::uint32_t AIControllerAccountId = 0; // the account whose client runs the AI
    std::uint32_t AIAggression = 50, AIAgility = 50, AIAccuracy = 50;
    std::uint32_t AITargetSearchRangeSqr = 2500;
    // the hate above which the AI marks and chases a target
    std::uint32_t AITargetMarkableHate = 0, AITargetChasableHate = 0;
    AICombatState CombatState{};
    void UpdateAIControllerId(std::uint32_t accountId);
    std::shared_ptr<YondelBattleFieldAIOrderInfo> RequestOrderInfo; // none once the AI has begun to carry out the order
    void OnRecvOrder(const yondelbattle_ai_information_struct& info);
    void ClearOrder() { RequestOrderInfo = nullptr; }
    void MakeAgent(Vec3 position);
    void Warp(Vec3 position);
    void OnCharacterMovedToPool();
    virtual void OnCharacterPickedOutFromPool(const yondelbattle_baseinformation_struct&) {}

    /// Plays each id only once until it is stopped.
    void PlayEffect(int effectId, bool isLoop, float killSec, float delaySec, float scale, bool attachToTransform);
    void StopEffect(int effectId);
    void SetSkillEffect(const YondelBattleSkillData& skill, bool add);
    void DeleteEffectAll();

    /// An explosion damages a player's yondel only if it reaches at least one of these points, the bones for weapons.
    std::vector<Ref<Transform>> HitCheckTran;

protected:
    void DeployParameter(const yondelbattle_baseinformation_struct& info);
    void FindHitCheckTran();
    void SetupAIPersonality();
    /// Gives the AI the order in the record or, if there is none, the order to act freely.
    void TakeInitialOrder(const yondelbattle_ai_information_struct& info);
    void TakeOutOfPool(const yondelbattle_baseinformation_struct& baseInfo);

private:
    bool OnRecvUpdateStatus(Status newStatus);
    void TakeHp(std::uint32_t hp, bool flashes);

    std::map<int, EffectHandle> effectControllers;
    std::unique_ptr<BossApparition> apparition;
};

} // namespace yondel
