/*
 * Subtracts the table's entries from one random draw until the rest fits; with 0.2 and 0.3, a draw
 * of 0.4 leaves 0.2 and picks index 1.
 */
#include "characters/models/actions/skill_selector.h"

#include "core/ui_utility.h"

namespace yondel {

Row<SkillData> ProbabilityTableSkillSelector::SelectSkill(float)
{
    if (skills.empty()) return nullptr;
    float drawn = UIUtility::Random(0.0f, 1.0f);
    std::size_t index = 0;
    for (; index < probabilities.size() && drawn > probabilities[index]; ++index) drawn -= probabilities[index];
    return skills[index < skills.size() ? index : 0];
}

} // namespace yondel
