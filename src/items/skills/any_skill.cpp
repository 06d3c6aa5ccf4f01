/*
 * Resolves skill codes to rows of the active or the passive skill table and walks between levels.
 * Active skills take their levels from the table helper, whereas passive ones are followed along
 * their evolution codes.
 */
#include "items/skills/any_skill.h"

#include "masterdata/helpers/skill_table_helper.h"

#include "engine/numbers.h"

namespace yondel {

AnySkill AnySkill::Of(std::uint64_t code, bool isActive)
{
    if (code == 0) return {};
    if (isActive) return SkillTableHelper::GetSkillData(code);
    return PassiveSkillTableHelper::GetPassiveSkillData(static_cast<std::uint32_t>(code));
}

std::uint32_t AnySkill::LastLevel() const
{
    if (active) return SkillTableHelper::GetSkillMaxLevel(active);
    constexpr int longestChain = 10; // ends the loop even if two rows name each other as the next level
    AnySkill last = *this;
    // Follows the chain to its end: from level 2 of 4 it takes two steps and returns 4. Without
    // any skill it takes none.
    for (int step = 0; step < longestChain && last.Evolved(); ++step) last = last.Evolved();
    return OrEmpty(last.passive).skillLevel;
}

AnySkill AnySkill::Enhanced(std::int32_t times) const
{
    if (active) return SkillTableHelper::GetEnhancedSkillData(active->code, times);
    return passive ? PassiveSkillTableHelper::GetEnhancedPassiveSkillData(passive->code, times) : nullptr;
}

bool AnySkill::IsCounterSkillType(std::uint32_t effectType)
{
    return effectType == 502 || effectType == 503 || (effectType >= 511 && effectType <= 514);
}

Row<SkillData> AnySkill::CounterSkill() const
{
    // The type must be checked first, because only for counter skills is the effect value a skill
    // code, stored as a floating-point number.
    if (!passive || !IsCounterSkillType(passive->effectType)) return nullptr;
    return SkillTableHelper::GetSkillData(TruncateTo<std::uint64_t>(passive->effectValue));
}

} // namespace yondel
