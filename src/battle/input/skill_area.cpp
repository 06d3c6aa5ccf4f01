/*
 * Turns a skill's master data into the flat shape that is drawn on the ground. Of picks the
 * numbers from the skill or from one of its actions, and Show scales them for the owner, colours
 * them by target type and enables the sector's renderer.
 */
#include "battle/input/skill_area.h"

#include "battle/battle_object_data.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "masterdata/lookup.h"

#include "engine/world/renderer.h"

namespace yondel {

namespace {

Color ColorOf(std::uint32_t selectType)
{
    namespace Select = enum_select_target_type;
    // Skills aimed at a place are violet, those for the own side green and the rest orange, each
    // half transparent.
    if (selectType == Select::position || selectType == Select::summons) return {0.5f, 0, 1, 0.5f};
    const bool helps =
        selectType == Select::self || selectType == Select::ally || selectType == Select::ally_without_self;
    return helps ? Color{0, 1, 0.5f, 0.5f} : Color{1, 0.5f, 0, 0.5f};
}

} // namespace

SkillArea SkillArea::Of(const SkillData& skill)
{
    // Zero selects the skill's own display fields. Another value counts its actions from one, so 3
    // reads skillActions[2], and a value past the end gives an area of zeros.
    if (skill.displayTargetArcType == 0)
        return {{skill.displayArcPointOffsetX, skill.displayArcPointOffsetZ}, skill.displayArc, skill.displayArcOffset,
            skill.displayArcRangeNear, skill.displayArcRange, skill.boxWidth, skill.collisionType};
    if (skill.displayTargetArcType > skill.skillActions.size()) return {};
    const SkillActionData& step =
        OrEmpty<SkillActionData>(skill.skillActions[skill.displayTargetArcType - 1].skillActionData);
    return {{step.arcPointOffsetX, step.arcPointOffsetZ}, step.arc, step.arcOffset, step.arcRangeNear, step.arcRange,
        step.boxWidth, step.collisionType};
}

void SkillArea::Show(CircularSectorMeshRenderer& sector, const SkillData& skill, const BattleObjectData& owner)
{
    constexpr float aboveGround = 0.05f;
    const SkillArea area = Of(skill);
    const float scale = skill.modelScaleOn ? owner.SvModelScale : 1;
    sector.m_Degree = area.arc;
    // The body radius is added before scaling: range 4, radius 0.5 and scale 2 give 9.
    sector.m_Radius = scale * (area.range + owner.BaseBodyRadius);
    sector.m_NearRadius = scale * area.nearRange;
    sector.m_BoxWidth = scale * area.boxWidth;
    sector.m_CollisionType = static_cast<CircularSectorMeshRenderer::CollisionType>(area.collisionType);
    sector.m_Color = ColorOf(skill.selectTargetType);
    sector.transform.SetLocalPosition({area.pointOffset.x, aboveGround, area.pointOffset.y});
    sector.transform.SetLocalRotation(TurnAbout(upAxis, area.arcOffset));
    sector.GetMeshRenderer().SetEnabled(true);
}

} // namespace yondel
