#pragma once
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

#include "engine/event.h"

#include <list>
#include <set>

namespace yondel {

class YondelObjectData;

/// The conditions of a fighter: it keeps those that the server sent, shows their effects, applies them to the fighter
/// and removes them when they expire. Types are values of enum_battle_condition_type.
class ConditionController : public YondelBehaviour {
public:
    static constexpr float DisplayUpdateTime = 0.5f; // seconds between two checks for expired conditions

    struct ConditionActions {
        std::uint32_t startActionID = 0, loopActionID = 0, endActionID = 0;
    };

    struct ConditionInfo {
        std::uint32_t ConditionType = 0, FromBattleObjectId = 0, StackNumber = 0;
        GameTime BeginTime;
        std::optional<GameTime> EndTime;
        std::vector<float> ServerParams;
        Row<ConditionData> MasterCondition;
        Row<ConditionEffectData> MasterConditionEffect;
        int ActionPriority = 0; // 0: the condition doesn't control the fighter's state
        ConditionActions actions;
        EffectHandle effect;

        /// Important conditions are shown whatever the player's options say.
        bool IsImportantCondition() const;
        bool IsOffVoice() const { return OrEmpty(MasterConditionEffect).offVoice == 1; }
    };

    /// All conditions of one type, as shown by one icon.
    struct StackedCondition {
        std::uint32_t ConditionType = 0, StackNumber = 0;
        GameTime BeginTime;
        std::optional<GameTime> EndTime;
        Row<ConditionEffectData> ConditionEffect;
    };

    void OnRecvUpdateCondition(const battle_condition_notify_struct& conditions);
    /// Adds the conditions that the fighter enters the battle with.
    void InvokeCondition(const std::vector<battle_baseinformation_condition_struct>& baseConditions);
    void StackFluctuation(std::uint32_t type, std::int32_t value);
    /// Removes all conditions without raising an event.
    void ClearCondition();
    void OnRecycleState() { ClearCondition(); }
    void Restart() {}

    const std::list<ConditionInfo>& RecievedConditionList() const { return received; }
    /// One entry for each type, in the order of arrival.
    const std::vector<StackedCondition>& StackedConditionDictionary() const { return stacked; }
    const ConditionInfo* GetCondition(std::uint32_t conditionType) const;
    bool IsCondition(std::uint32_t conditionType) const { return GetCondition(conditionType) != nullptr; }
    bool HasCondition(std::uint32_t conditionType) const { return IsCondition(conditionType); }
    int GetBadStatusPoints() const;
    Event<ConditionController&> OnUpdateActiveCondition, OnStackFluctuation;

    // Factors for the speed of the fighter's movement and attacks.
    float MoveSpeed = 1, AttackSpeed = 1;
    /// The actions of the condition that controls the fighter's state; none without such a condition.
    std::optional<ConditionActions> Actions() const { return actions; }
    /// The type of the condition that controls the fighter's state.
    std::optional<std::uint32_t> ActiveObjectStateEffectType;

private:
    void OnCreate() override;
    void OnUpdate() override;

    void InvokeCondition(const std::vector<battle_condition_struct>& conditions);
    void Announce(const ConditionInfo& info, bool mayPlayStartEffect);
    void AddRecievedConditionList(ConditionInfo info);
    void RevokeCondition(std::uint32_t type);
    /// Returns whether any condition was removed.
    bool RemoveConditions(const std::function<bool(const ConditionInfo&)>& isMeant);
    void ActiveConditionUpdate();
    void UpdateStackedConditionDictionary();
    void CheckExpiredConditions();

    void UpdateEffectAndObjectState();
    void ActivateConditionAction(const ConditionInfo& info);
    void DeactivateConditionAction(std::uint32_t type);
    void ShowTopEffect();
    void SwitchObjectState();
    /// Requests the state of the condition that controls the fighter.
    void EnterObjectState();
    void SetRestraints(bool isImmobilized, int skillDisableFlag);
    bool AreEffectsWanted() const;

    Ref<YondelObjectData> objectData;
    std::list<ConditionInfo> received;
    std::vector<StackedCondition> stacked;
    std::set<std::uint32_t> activeActions; // types whose changes to the fighter's look and actions are in effect
    std::optional<ConditionActions> actions;
    int currentSkillDisableFlag = 0;
    float sinceCheck = 0;
};

} // namespace yondel
