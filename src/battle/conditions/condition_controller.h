#pragma once
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "field/effects/effect_handle.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include "engine/event.h"

#include <list>
#include <set>

namespace yondel {

class YondelObjectData;

/// The conditions that a fighter is under: it keeps those that the server names, shows them, lets them take hold of
/// him, and drops them when their time is over. A type is one of enum_battle_condition_type.
class ConditionController : public YondelBehaviour {
public:
    static constexpr float DisplayUpdateTime = 0.5f; // between two looks at the clock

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
        int ActionPriority = 0; // 0: it has no actions
        ConditionActions actions;
        EffectHandle effect;

        /// It is shown whatever the player's options say.
        bool IsImportantCondition() const;
        bool IsOffVoice() const { return OrEmpty(MasterConditionEffect).offVoice == 1; }
    };

    /// All of one type, as their icon shows them.
    struct StackedCondition {
        std::uint32_t ConditionType = 0, StackNumber = 0;
        GameTime BeginTime;
        std::optional<GameTime> EndTime;
        Row<ConditionEffectData> ConditionEffect;
    };

    void OnRecvUpdateCondition(const battle_condition_notify_struct& conditions);
    /// Those that he comes with.
    void InvokeCondition(const std::vector<battle_baseinformation_condition_struct>& baseConditions);
    void StackFluctuation(std::uint32_t type, std::int32_t value);
    /// Tells nobody.
    void ClearCondition();
    void OnRecycleState() { ClearCondition(); }
    void Restart() {}

    const std::list<ConditionInfo>& RecievedConditionList() const { return received; }
    /// One for each type, in the order in which they came.
    const std::vector<StackedCondition>& StackedConditionDictionary() const { return stacked; }
    const ConditionInfo* GetCondition(std::uint32_t conditionType) const;
    bool IsCondition(std::uint32_t conditionType) const { return GetCondition(conditionType) != nullptr; }
    bool HasCondition(std::uint32_t conditionType) const { return IsCondition(conditionType); }
    int GetBadStatusPoints() const;
    Event<ConditionController&> OnUpdateActiveCondition, OnStackFluctuation;

    // What they multiply the speed of his actions with.
    float MoveSpeed = 1, AttackSpeed = 1;
    /// Of the one that holds him; none when no one does.
    std::optional<ConditionActions> Actions() const { return actions; }
    /// The type of that one.
    std::optional<std::uint32_t> ActiveObjectStateEffectType;

private:
    void OnCreate() override;
    void OnUpdate() override;

    void InvokeCondition(const std::vector<battle_condition_struct>& conditions);
    void Announce(const ConditionInfo& info, bool mayPlayStartEffect);
    void AddRecievedConditionList(ConditionInfo info);
    void RevokeCondition(std::uint32_t type);
    /// Answers whether there was any.
    bool RemoveConditions(const std::function<bool(const ConditionInfo&)>& isMeant);
    void ActiveConditionUpdate();
    void UpdateStackedConditionDictionary();
    void CheckExpiredConditions();

    void UpdateEffectAndObjectState();
    void ActivateConditionAction(const ConditionInfo& info);
    void DeactivateConditionAction(std::uint32_t type);
    void ShowTopEffect();
    void SwitchObjectState();
    void SetRestraints(bool isImmobilized, int skillDisableFlag);
    bool AreEffectsWanted() const;

    Ref<YondelObjectData> objectData;
    std::list<ConditionInfo> received;
    std::vector<StackedCondition> stacked;
    std::set<std::uint32_t> activeActions; // by type
    std::optional<ConditionActions> actions;
    int currentSkillDisableFlag = 0;
    float sinceCheck = 0;
};

} // namespace yondel
