#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "protocol/structs.h"

#include <array>

namespace yondel {

/// The buffs and debuffs of a fighter, and their combined effect.
class YondelBattleConditionInfo {
public:
    using EffectType = enum_yondelbattle_condition_effect_type::type;

    YondelBattleConditionInfo() { currentConditionRate.fill(1); }
    /// 1 without any effect.
    float CurrentConditionRate(EffectType type) const { return currentConditionRate.at(type); }
    // the server's normal conditions, then its extra ones
    std::vector<Row<YondelBattleConditionData>> actingConditionList;

    /// Returns whether anything has changed.
    bool RequestUpdate(yondelbattle_object_condition_struct info);

private:
    std::array<float, enum_yondelbattle_condition_effect_type::end> currentConditionRate;
    yondelbattle_object_condition_struct conditions; // sorted by code
};

} // namespace yondel
