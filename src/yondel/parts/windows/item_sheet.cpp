/*
 * Fills the widgets that several item windows share through inheritance. ItemSheet writes the
 * icon, texts and stat rows, EvolutionSheet adds the levels around an upgrade, and PartSheet adds
 * the skill, the lock and the way to the evolution window. PartSheet works on ownedPart, which the
 * deriving window has to set before the lock, favourite or evolution methods have an effect.
 */
#include "yondel/parts/windows/item_sheet.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/skills/ui_skill_parameter_cell.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/windows/ui_yondel_parts_evolution_confirmation.h"

namespace yondel {

// Defined here, where UIItemDataIcon is a complete type; the header only declares it.
ItemSheet::ItemSheet() = default;

void ItemSheet::ShowSheet(const IYondelItemData& item, const std::string& level, const YondelStats& stats, bool isEquip)
{
    // The icon is called directly, so a layout without one needs this check.
    if (icon) {
        icon->ShowEquipmentIcon(isEquip);
        icon->Show(item);
    }
    UIUtility::SetLabelText(nameLabel, std::string(item.Name));
    UIUtility::SetLabelText(levelLabel, level);
    UIUtility::SetLabelText(descriptionLabel, std::string(item.Description));
    statRows.Fill(statTable, statTemplate, stats, &UIYondelPartsInfoListItem::Set);
}

// Replaces the stat rows alone; icon, name, level and description keep what ShowSheet wrote.
void ItemSheet::ShowStats(const YondelStats& stats)
{
    statRows.Refill(statTable, statTemplate, stats, &UIYondelPartsInfoListItem::Set);
}

EvolutionSheet::EvolutionSheet() = default;

void EvolutionSheet::ShowLevels(
    std::uint32_t before, std::uint32_t beforeMax, std::uint32_t after, std::uint32_t afterMax)
{
    UIUtility::SetLabelText(beforeLevelLabel, std::to_string(before));
    SetTextKey(beforeMaxLevelLabel, "DIC_CMN_MAX_FORMAT", beforeMax);
    UIUtility::SetLabelText(afterLevelLabel, std::to_string(after));
    SetTextKey(afterMaxLevelLabel, "DIC_CMN_MAX_FORMAT", afterMax);
}

PartSheet::PartSheet() = default;

void PartSheet::ShowSkill(const YondelPartsData& part)
{
    skillCells.Fill(
        skillGrid, skillCellTemplate, SkillParametersOf(part.extensionSkill1), &UISkillParameterCell::SetUp);
}

void PartSheet::ShowLock()
{
    // Both conditions test ownedPart, so neither button shows without an owned part; with one,
    // exactly one of the two does.
    UIUtility::SetActive(lockedFavoriteButton, ownedPart && ownedPart->IsFavorite);
    UIUtility::SetActive(unlockedFavoriteButton, ownedPart && !ownedPart->IsFavorite);
}

void PartSheet::RequestFavorite(bool isFavorite) const
{
    if (ownedPart) ItemInventoryModel::RequestYondelPartsFavorite(*ownedPart, isFavorite);
}

void PartSheet::OpenEvolution(bool isEquip) const
{
    if (ownedPart)
        WindowManager::CreateAndOpen<&UIYondelPartsEvolutionConfirmation::Set>(
            ownedPart->Serial, ownedPart->ItemCode, isEquip);
}

} // namespace yondel
