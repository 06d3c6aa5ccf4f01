#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <vector>

namespace yondel {

/// Chooses the skill that a fighter uses next.
class SkillSelectorBase {
public:
    virtual ~SkillSelectorBase() = default;
    virtual Row<SkillData> SelectSkill(float enemySqrDist) = 0;
};

/// Chooses at random. The remaining probability goes to the first skill without a probability of its own, or else to
/// the first skill.
class ProbabilityTableSkillSelector final : public SkillSelectorBase {
public:
    ProbabilityTableSkillSelector(std::vector<Row<SkillData>> skills, std::vector<float> probabilities)
        : skills(std::move(skills)), probabilities(std::move(probabilities))
    {
    }
    Row<SkillData> SelectSkill(float enemySqrDist) override;

private:
    std::vector<Row<SkillData>> skills;
    std::vector<float> probabilities;
};

} // namespace yondel
