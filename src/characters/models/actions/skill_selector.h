#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <vector>

namespace yondel {

/// Chooses what a fighter uses next.
class SkillSelectorBase {
public:
    virtual ~SkillSelectorBase() = default;
    virtual Row<SkillData> SelectSkill(float enemySqrDist) = 0;
};

/// By chance. What the probabilities leave over goes to the skill after the last of them, or else to the first.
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
