/*
 * Shows what an upgrade changes in a skill's parameters and which materials it takes. A changed
 * parameter appears as an ordinary line for the old state, with the new text and the newly gained
 * icons beside it.
 */
#include "items/skills/upgrade/skill_upgrade_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/requirement_cells.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

std::vector<DetailIconData> Without(std::vector<DetailIconData> icons, const std::vector<DetailIconData>& others)
{
    std::erase_if(icons, [&](const DetailIconData& icon) { return std::ranges::count(others, icon) != 0; });
    return icons;
}

// Gathers the values of the summons that are compared besides the text. Only the first entry
// counts, and an empty list is compared as an empty record.
auto StrengthOf(const SkillParameterBase& parameter)
{
    const SkillSummons& summons = parameter.Summons;
    const SkillActionSummonsData& first =
        OrEmpty(summons.SummonsDataList.empty() ? nullptr : summons.SummonsDataList.front());
    return std::tuple(summons.DetailCode, first.coe, first.summonsLimit);
}

} // namespace

bool UISkillChangedParameterCell::IsChanged(
    const SkillParameterBase& parameter, const SkillParameterBase& changedParameter)
{
    return parameter.Detail != changedParameter.Detail || StrengthOf(parameter) != StrengthOf(changedParameter) ||
           !Without(changedParameter.DetailIcons, parameter.DetailIcons).empty();
}

void UISkillChangedParameterCell::SetUp(
    SkillParameterBase parameter, const SkillParameterBase& changedParameter, std::function<void()> onTap)
{
    // This must come before the old icons are reduced. With old icons A, B and new icons B, C, the
    // old side keeps A and the new side gets C; in the reverse order B would be listed as new as
    // well.
    const auto added = Without(changedParameter.DetailIcons, parameter.DetailIcons);
    parameter.DetailIcons = Without(parameter.DetailIcons, changedParameter.DetailIcons);
    parameter.OnTap = std::move(onTap);
    UISkillParameterCell::SetUp(parameter);
    changedDetailLabel->SetText(changedParameter.Detail);
    changedIcons.Fill(changedIconTable, changedIconCell, added, &UISkillParameterIconGridCell::SetUp);
}

UISkillCostPage::UISkillCostPage() = default;

void UISkillCostPage::SetUp(const SkillCost& cost)
{
    // Without materials the page shows a separate object instead of an empty table.
    UIUtility::SetActive(onlyGoldObject, cost.materials.empty());
    // Fill would scroll to the first page, because the pages are in a scroll view.
    if (cost.materials.empty()) return materials.Clear();
    materials.Refill(
        materialTable, materialCell, cost.materials, [](UIRequirementItemCell& cell, const EvolutionCostData& item) {
            // Each cell shows the number the player owns next to the number needed, read from the
            // inventory at this moment.
            cell.SetUp(ItemTableHelper::GetItemData(item.itemCode, true),
                ItemInventoryModel::Get().GetPossessionCount(item.itemCode), item.count, true);
        });
}

} // namespace yondel
