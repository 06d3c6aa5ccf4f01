#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// One line in the list of what a skill does.
struct SkillParameterBase {
    std::string Title, Detail;
    int ChangedOrder = 0; // the rank of its kind
    std::string SpriteName;
};

// Without arguments: for a slot that holds no skill.
struct SkillParameterCoolTime : SkillParameterBase {
    SkillParameterCoolTime();
    explicit SkillParameterCoolTime(const SkillData& skillData);
};
struct SkillParameterConditionTime : SkillParameterBase {
    SkillParameterConditionTime();
    explicit SkillParameterConditionTime(const std::vector<Row<ConditionData>>& conditionList);
};

} // namespace yondel
