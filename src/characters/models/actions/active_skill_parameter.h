#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

#include <optional>

namespace yondel {

/// The skill that an object is using: which of its actions is being carried out, and where it aims.
struct ActiveSkillParameter {
    Row<SkillData> skillData;
    Row<SkillActionData> skillActionData;
    std::optional<Vec3> TargetPosition;

    void InitializeParameter(Row<SkillData> skill, Row<SkillActionData> action, std::optional<Vec3> targetPosition = {})
    {
        *this = {skill, action, targetPosition};
    }
    void SetTargetPosition(Vec3 vec) { TargetPosition = vec; }
    std::uint64_t SkillID() const { return skillData ? skillData->code : 0; }
};

} // namespace yondel
