#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel::ConditionActionEffectExtend {

/// Whether a condition leaves speeds, movement, skills and state as they are.
inline bool IsEmpty(Row<ConditionEffectData::ActionEffectDetail> data)
{
    return !data || (!data->changeAttackSpeed && !data->changeMoveSpeed && !data->immobilized &&
                        data->skillDisableFlag == 0 && data->switchingObjectState == 0);
}

} // namespace yondel::ConditionActionEffectExtend
