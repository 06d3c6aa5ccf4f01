/*
 * Fills the cells and windows in which smithing materials are chosen, by hand or by a highest
 * rarity. In the picking window a change to a row runs UpdateMaterialCurrentCount, which recounts
 * the rows, adjusts their limits and passes the picks to the callback given to Setup. The filter
 * window starts from the rarities in EquipSmithingModel, keeps taps in its cells and writes them
 * back on OK.
 */
#include "items/smithing/forge/material_windows.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_info.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/spending/ui_level_up_material_info_cell.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

using TypeCell = UIEquipSmithingSelectMaterialTypeCell;
using FilterCell = UIEquipSmithingMaterialTypeFilterCell;
using UIUtility::SetActive;

void TypeCell::SetupBaseInfo(const EquipSmithingMaterialInfo& info, OnClick onClick)
{
    materialInfo = info;
    // Must be stored before SetupMaterial runs, which reads it to decide whether the picking area
    // and the points are shown.
    clicked = std::move(onClick);
    categoryName->SetText(info.MaterialTypeName);
    materialIcon->SetupOnlyIcon(info.MaterialTypeIcon);
    SetupMaterial({});
}

void TypeCell::SetupMaterial(std::vector<stack_item_struct> selected)
{
    picked = std::move(selected);
    SetActive(raritySelectRootObj, false);
    SetActive(selectMaterialRootObj, bool(clicked));
    SetTextKey(materialCountLabel, "DIC_CMN_FRACTION_FORMAT5", Count(), materialInfo.Amount);
    materialPointLabel->SetText(
        clicked ? std::to_string(MaterialPointOf(picked)) + TextOf("DIC_RAID_HISTORY_REWARD_SCORE_PT") : "");
}

// Leaves picked as it is, so a caller that wants no hand-picked materials clears them first, as
// SetDuplicateMode does. The rarity is read from the model now, so this has to run again after the
// filter is saved.
void TypeCell::SetupUIAsDuplicateMode()
{
    SetActive(raritySelectRootObj, true);
    SetActive(selectMaterialRootObj, false);
    SetTextKey(materialCountLabel, "DIC_CMN_FRACTION_FORMAT_EMPTY");
    materialPointLabel->SetText(TextOf("DIC_CMN_EMPTY_NUM") + TextOf("DIC_RAID_HISTORY_REWARD_SCORE_PT"));
    SetTextKey(currentRarityLabel, "DIC_COLOSSEUMBATTLE_RARITY_FORMAT",
        EquipSmithingModel::Get().GetSelectedMaterialTypeRarityInfo(materialInfo.MaterialType).CurrentRarity);
}

std::uint32_t TypeCell::Count() const
{
    std::uint32_t count = 0;
    for (const stack_item_struct& item : picked) count += item.count;
    return count;
}

void UIEquipSmithingSelectedMaterialCell::Setup(const EquipSmithingMaterialInfo& materialInfo)
{
    icon->SetupOnlyIcon(materialInfo.MaterialTypeIcon);
    materialTypeLabel->SetText(materialInfo.MaterialTypeName);
    requiredCountLabel->SetText(std::to_string(materialInfo.Amount));
}

void UIEquipSmithingSelectedMaterialCell::SetCurrentCount(std::uint32_t count)
{
    currCountLabel->SetText(std::to_string(count));
}

void UIEquipSmithingSelectMaterialWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
}

void UIEquipSmithingSelectMaterialWindow::OnDisappear()
{
    onSelectedMaterial = nullptr;
    WindowManager::Close(WindowIndex::EquipSmithingSelectPositionWindow);
}

void UIEquipSmithingSelectMaterialWindow::Setup(const EquipSmithingMaterialInfo& material, OnPicked onPicked)
{
    amount = material.Amount;
    onSelectedMaterial = std::move(onPicked);
    rows.Fill(table, cellPrefab,
        SortedBy<std::greater<>>(StackedItemTableHelper::GetStackItems(material.MaterialType), &StackItem::rarity),
        [this](UILevelUpMaterialInfoCell& row, Row<StackItem> item) {
            // A callback left on the row must not run during SetUp, while the rows are still being
            // filled and the total would be incomplete.
            row.onUpdateMaterialCount = nullptr;
            row.SetUp(std::make_shared<StackItemInventoryInfo>(
                stack_item_struct{item->id, EquipSmithingModel::Get().StockOf(*item)}));
            row.onUpdateMaterialCount = [this](const StackItem&, std::uint32_t) { UpdateMaterialCurrentCount(); };
        });
    currentMaterialTypeInfo->Setup(material);
    // Reports the starting state through the callback. As nothing is picked yet, this also clears
    // what the type cell held from an earlier visit.
    UpdateMaterialCurrentCount();
}

void UIEquipSmithingSelectMaterialWindow::UpdateMaterialCurrentCount()
{
    std::vector<stack_item_struct> picked;
    std::uint32_t total = 0;
    for (const auto& row : rows) {
        if (row->CurrCount() != 0) picked.push_back({row->Item()->ItemCode, row->CurrCount()});
        total += row->CurrCount();
    }
    // A row may grow by what is still missing: with amount 10 and rows at 4 and 3, total is 7, so
    // their limits become 7 and 6. At a total of 10, each limit equals the row's own count.
    for (const auto& row : rows) row->SetLimitCount(row->CurrCount() + amount - total);
    currentMaterialTypeInfo->SetCurrentCount(total);
    SafeInvoke(onSelectedMaterial, picked);
}

void FilterCell::Setup(const MaterialTypeRarityInfo& info)
{
    materialType = info.MaterialType;
    materialTypeIcon->SetupOnlyIcon(info.Icon);
    materialTypeNameLabel->SetText(info.TypeName);
    // The counter rises before the lookup, so the first button stands for rarity 1. Buttons of
    // rarities that aren't in RarityInfoDict are hidden.
    for (std::uint32_t rarity = 0; const Ref<UIButton>& button : rarityButtons)
        SetActive(button, info.RarityInfoDict.contains(++rarity));
    OnClickRarityButton(static_cast<int>(info.CurrentRarity));
}

void FilterCell::OnClickRarityButton(int rarity)
{
    currentRarity = static_cast<std::uint32_t>(rarity);
    // With rarity 3, buttons 1 to 3 stay normal and later ones turn grey; 0 greys them all. The
    // model isn't changed until ConfirmRarity.
    for (int its = 0; const Ref<UIButton>& button : rarityButtons) GreyButton(button, ++its > rarity);
}

void FilterCell::ConfirmRarity() const
{
    EquipSmithingModel::Get().GetSelectedMaterialTypeRarityInfo(materialType).SetupRarity(currentRarity);
}

void UIEquipSmithingMaterialFilterWindow::Setup(const EquipSmithingCharacterPositionInfo& hero)
{
    cellList.Fill(table, cellPrefab, hero.MaterialInfos, [](FilterCell& cell, const EquipSmithingMaterialInfo& need) {
        cell.Setup(EquipSmithingModel::Get().GetSelectedMaterialTypeRarityInfo(need.MaterialType));
    });
}

void UIEquipSmithingMaterialFilterWindow::OnClickOk()
{
    // The rarities must be in the model before Close, since the craft window makes a new
    // recommendation from them once this window has closed.
    for (const Ref<FilterCell>& cell : cellList) cell->ConfirmRarity();
    Close();
}

} // namespace yondel
