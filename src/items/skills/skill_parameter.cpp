#include "items/skills/skill_parameter.h"

#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"

namespace yondel {

SkillParameterCoolTime::SkillParameterCoolTime()
    : SkillParameterBase{
          TextOf("DIC_SKILL_PARAM_COOLTIME_TITLE"), TextOf("DIC_SKILL_PARAM_EMPTY"), 6, "skillicon_chargetime"}
{
}
SkillParameterCoolTime::SkillParameterCoolTime(const SkillData& skillData) : SkillParameterCoolTime()
{
    Detail = TextOf("DIC_SKILL_PARAM_COOLTIME_FORMAT", skillData.coolTime);
}

SkillParameterConditionTime::SkillParameterConditionTime()
    : SkillParameterBase{
          TextOf("DIC_SKILL_PARAM_CONDITIONTIME_TITLE"), TextOf("DIC_SKILL_PARAM_EMPTY"), 8, "skillicon_effecttime"}
{
}
SkillParameterConditionTime::SkillParameterConditionTime(const std::vector<Row<ConditionData>>& conditionList)
    : SkillParameterConditionTime()
{
    std::int64_t longest = 0;
    for (const auto& condition : conditionList)
        longest = std::max<std::int64_t>(longest, OrEmpty(condition).effectTime);
    Detail = TextOf("DIC_SKILL_PARAM_CONDITIONTIME_FORMAT", longest / 1000);
}

} // namespace yondel
