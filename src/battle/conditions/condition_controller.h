#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The conditions that a fighter is under.
class ConditionController : public YondelBehaviour {
public:
    // What they multiply the speed of his actions with.
    float MoveSpeed = 1, AttackSpeed = 1;
    /// One of enum_battle_condition_type.
    bool IsCondition(std::uint32_t conditionType) const;

    struct ConditionActions {
        std::uint32_t startActionID = 0, loopActionID = 0, endActionID = 0;
    };
    /// Of the one that is shown; none when that has no action.
    std::optional<ConditionActions> Actions() const;
    void ClearCondition();
    void OnRecycleState();
    void Restart();
};

} // namespace yondel
