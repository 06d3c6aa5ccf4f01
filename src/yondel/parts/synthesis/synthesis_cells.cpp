/*
 * Fills the cells used to show synthesis materials and to choose results. The material cell only
 * shows what it is given and passes clicks on. The result cell keeps an outcome set by its owner
 * and the part chosen for it. A choice goes through OnSelectItem, which redraws the cell and then
 * tells the listeners.
 */
#include "yondel/parts/synthesis/synthesis_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/ui_common_synthesis_select_result_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using MaterialCell = UIYondelPartsSynthesisMaterialCell;
using ResultCell = UIYondelPartsSynthesisSelectResultCell;
using ItemCell = UIYondelPartsSynthesisSelectResultItemCell;

MaterialCell::UIYondelPartsSynthesisMaterialCell() = default;

void MaterialCell::Show(Row<YondelPartsData> part, bool isInUse, bool isEditable, std::function<void()> onClick)
{
    // A cell that can't be edited keeps no callback, so a click on it has nothing to call.
    clicked = isEditable ? std::move(onClick) : nullptr;
    ShowSynthesisItem(*icon, part);
    UIUtility::SetActive(addMark, !part);
    UIUtility::SetActive(counts, bool(part));
    UIUtility::SetActive(disableFilter, !isEditable);
    UIUtility::SetLabelText(useCountLabel, isInUse ? "1" : "0");
    SetTextKey(possessionCountLabel, "DIC_CMN_MAX_FORMAT",
        part ? ItemInventoryModel::Get().GetPossessionCount(part->code) : 0);
}

ResultCell::UIYondelPartsSynthesisSelectResultCell() = default;

void ResultCell::SetOutcome(const Outcome& newOutcome)
{
    outcome = newOutcome;
    const YondelPartsData& chosen = OrEmpty(itemData.As<YondelPartsData>());
    // A chosen part of rarity 4 is dropped when the target rarity becomes 5, when the category
    // differs or when the outcome can't occur.
    if (IsDisabled() || itemData.Rarity != outcome.TargetRarity || chosen.partsCategory() != outcome.PartsCategory)
        itemData = {};
    // OnUpdateResultCellNotify isn't raised here: the synthesis window answers it by calling
    // SetOutcome again, which would never end.
    UpdateUI();
}

void ResultCell::OnSelectItem(const IYondelItemData& item)
{
    itemData = item;
    UpdateUI();
    OnUpdateResultCellNotify();
}

void ResultCell::UpdateUI()
{
    UIUtility::SetActive(itemInfoRoot, IsKnown());
    UIUtility::SetActive(disableFilter, IsDisabled());
    UIUtility::SetActive(chooseMark, !itemData && !IsDisabled());
    ShowSynthesisItem(*icon, itemData);
    UIUtility::SetLabelText(stateLabel, std::string(itemData.Name));
    SetTextKey(typeDescriptionLabel, "DIC_PARTS_SYNTHESIS_WINDOW_SELECT_RESULT_FORMAT", outcome.TargetRarity);
    SetTextKey(probabilityLabel, "DIC_CMN_PERCENT_FORMAT1", outcome.Probability);
}

void ResultCell::OnClickIcon()
{
    if (IsDisabled()) return;
    // A click on a filled cell only removes the choice. The selection window opens on the next
    // click.
    if (itemData) return OnSelectItem({});
    SynthesisModel::Get().CurrentItemSynthesisWindow = WindowIndex::YondelPartsSynthesisWindow;
    // The callback uses this cell, so it is tied to the cell's lifetime.
    WindowManager::CreateAndOpen<UICommonSynthesisSelectResultWindow>(
        WhileAlive(*this, [this](UICommonSynthesisSelectResultWindow& window) {
            window.Setup(outcome.TargetRarity, outcome.GroupId, outcome.PartsCategory);
            window.OnSelectItemNotify.Add<&ResultCell::OnSelectItem>(*this);
        }));
}

ItemCell::UIYondelPartsSynthesisSelectResultItemCell() = default;

void ItemCell::Setup(const IYondelItemData& item)
{
    itemData = item;
    ShowSynthesisItem(*icon, item);
}

void ItemCell::MarkIfItShows(const IYondelItemData& chosen)
{
    UIUtility::SetActive(chosenMark, chosen.Code == itemData.Code);
}

} // namespace yondel
