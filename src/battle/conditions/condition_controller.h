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
};

} // namespace yondel
