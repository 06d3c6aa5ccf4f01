#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"

namespace yondel {

class BattleObjectData;
class CircularSectorMeshRenderer;

/// The area that a skill reaches, as shown to the player.
struct SkillArea {
    static SkillArea Of(const SkillData& skill);
    /// Shows the sector in the skill's shape and colour, placed relative to its parent.
    static void Show(CircularSectorMeshRenderer& sector, const SkillData& skill, const BattleObjectData& owner);

    Vec2 pointOffset{0};
    float arc = 0, arcOffset = 0, nearRange = 0, range = 0, boxWidth = 0;
    std::uint32_t collisionType = 0;
};

} // namespace yondel
