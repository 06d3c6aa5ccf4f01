/*
 * Works out what the next level of a skill costs and what stands in the way of it. SkillCost::Of
 * turns each cost code into one alternative, and ObstacleToUpgrade checks one such alternative
 * against the inventory.
 */
#include "items/skills/upgrade/skill_upgrade.h"

#include "items/inventory/item_inventory_model.h"
#include "items/spending/gold_cost.h"
#include "masterdata/helpers/character_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

std::vector<SkillCost> SkillCost::Of(const AnySkill& skill, std::uint64_t baseCharacterCode)
{
    std::vector<SkillCost> costs;
    for (const std::uint32_t code :
        skill.active ? skill.active->evolutionCostCodes : OrEmpty(skill.passive).evolutionCostCodes) {
        const auto items = EvolutionCostTableHelper::GetEvolutionCostItems(code);
        // A code without items would otherwise look like a free upgrade.
        if (code == 0 || items.empty()) continue;
        SkillCost& cost = costs.emplace_back(SkillCost{.code = code});
        for (const EvolutionCostData& item : items) {
            // Gold is kept apart from the materials, because campaigns and the guild's privilege
            // can reduce it.
            if (!DataUtility::IsGold(item.itemCode)) {
                cost.materials.push_back(item);
                continue;
            }
            cost.gold = GoldCost::Reduced(
                item.count, CampaignType::Skill, baseCharacterCode, &GuildPrivilegeData::skillLevelUp);
            cost.campaignCode = OrEmpty(CampaignModel::Get().GetNowData(CampaignType::Skill, baseCharacterCode)).Code;
        }
    }
    return costs;
}

UpgradeObstacle ObstacleToUpgrade(const AnySkill& skill, const SkillCost* cost)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto lacks = [&](const EvolutionCostData& item) {
        return inventory.GetPossessionCount(item.itemCode) < item.count;
    };
    const auto unlocked = YondelFacilityInstallModel::Get().UnlockSkillLevel();
    // A passive skill without a following skill counts as finished, even below its limit.
    if (skill.Level() >= skill.UpgradeLimit() || (skill.passive && skill.passive->evolutionCode == 0))
        return UpgradeObstacle::MaxLevel;
    // If level 5 is unlocked, a skill at level 4 can still rise, but one at level 5 can't. No
    // value means no limit from the facility.
    if (unlocked && skill.Level() >= *unlocked) return UpgradeObstacle::Facility;
    // A missing cost ends here, so the gold check below can rely on `cost`.
    if (!cost || std::ranges::any_of(cost->materials, lacks)) return UpgradeObstacle::Materials;
    return inventory.HasEnoughGold(cost->gold) ? UpgradeObstacle::None : UpgradeObstacle::Gold;
}

} // namespace yondel
