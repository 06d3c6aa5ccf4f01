#pragma once
#include "items/skills/any_skill.h"

namespace yondel {

/// One way to pay for the next level of a skill.
struct SkillCost {
    std::uint32_t code = 0;
    std::vector<EvolutionCostData> materials;
    std::uint32_t gold = 0;         // at the rate of the running campaign, less the guild's discount
    std::uint32_t campaignCode = 0; // the campaign that has reduced the gold, or 0

    /// `baseCharacterCode` decides which campaigns apply.
    static std::vector<SkillCost> Of(const AnySkill& skill, std::uint64_t baseCharacterCode);
};

/// What prevents an upgrade. If there are several obstacles, the first of these counts.
enum class UpgradeObstacle { None, MaxLevel, Facility, Materials, Gold };

/// `cost` is none if there is no way to pay for the next level.
UpgradeObstacle ObstacleToUpgrade(const AnySkill& skill, const SkillCost* cost);

} // namespace yondel
