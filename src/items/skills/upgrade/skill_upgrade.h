#pragma once
#include "items/skills/any_skill.h"

namespace yondel {

/// One way to pay for a skill's next level.
struct SkillCost {
    std::uint32_t code = 0;
    std::vector<EvolutionCostData> materials;
    std::uint32_t gold = 0;         // at the rate of a campaign, and less the guild's discount
    std::uint32_t campaignCode = 0; // of that campaign

    /// `baseCharacterCode` says which campaigns count.
    static std::vector<SkillCost> Of(const AnySkill& skill, std::uint64_t baseCharacterCode);
};

/// What stands in the way of an upgrade; of several the first of these.
enum class UpgradeObstacle { None, MaxLevel, Facility, Materials, Gold };

/// `cost` is none for a skill that can't be paid for.
UpgradeObstacle ObstacleToUpgrade(const AnySkill& skill, const SkillCost* cost);

} // namespace yondel
