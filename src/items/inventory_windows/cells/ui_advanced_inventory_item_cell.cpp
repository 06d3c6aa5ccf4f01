/*
 * Draws one icon cell of the advanced inventory window and decides whether it reacts to taps.
 * `Initialize` sets every mark back to its start, and the other setters then change single marks
 * until the next call. While a synthesis is picking materials, its rules decide whether the cell
 * is disabled; otherwise the caller does. A tap passes the shown entry to the listeners of
 * `OnClickAction`.
 */
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"

#include "core/platform/attribution_handler.h"
#include "core/ui_utility.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/item_data.h"
#include "ui/widget/label_text.h"
#include "yondel/parts/yondel_inventory_info.h"

namespace yondel {
namespace {

/// Whether a synthesis can use the item; none when no synthesis is picking this kind of item.
std::optional<bool> CanPick(const InventoryEntry& entry, const IYondelItemData& data)
{
    // Accessories have a synthesis mode of their own. Outside it they fall through to the checks
    // below, where no branch is made for them, and end with none.
    if (const auto accessory = entry.As<AccessoryInventoryInfo>();
        accessory && AccessorySynthesisModel::Get().IsSynthesisMode)
        return SynthesisMaterials::CanPick(*accessory);
    const SynthesisModel& synthesis = SynthesisModel::Get();
    const auto item = data.As<StackItem>();
    // Asked before the inventory synthesis mode, so this answer wins if both flags are set.
    if (item && synthesis.IsFirstMaterialCellSelecting) return SynthesisMaterials::CanBeFirst(*item);
    if (!synthesis.IsInventorySynthesisMode) return {};
    if (item) return SynthesisMaterials::CanPick(data.Code, item->groupId, data.Rarity);
    if (const auto equipment = data.As<ItemData>())
        return SynthesisMaterials::CanPick(data.Code, equipment->groupId, data.Rarity);
    if (const auto part = entry.As<YondelPartsInventoryInfo>()) return SynthesisMaterials::CanPick(*part);
    return {};
}

} // namespace

void UIAdvancedInventoryItemCell::Initialize(const InventoryEntry& entry, const InventoryEntry& selected, bool disabled)
{
    const IYondelItemData data = ShowIconOf(entry);
    const auto count = entry.Count();
    UIUtility::SetActive(itemCountLabel, count.has_value());
    if (count) SetTextKey(itemCountLabel, "DIC_CMN_NUMBER_FORMAT3", *count);
    UIUtility::SetActive(disableSellFrame, false);
    // A synthesis that answers false disables the cell even if `disabled` is false. With no
    // answer, `value_or` gives `!disabled`, so `disabled` = true shows the filter.
    ShowDisableFilter(!CanPick(entry, data).value_or(!disabled));
    ToggleSelect(entry.IsSame(selected));
    SetSelectNum({});
}

void UIAdvancedInventoryItemCell::InitializeForSellMany(const InventoryEntry& entry)
{
    // `Initialize` hides the sell frame and sets the filter by its own rules, so the mark for
    // selling must follow it. The sale then has the last word: a sellable item can be tapped.
    Initialize(entry);
    ShowDisableSellLabel(!entry.Data().Sellable);
}

void UIAdvancedInventoryItemCell::ShowDisableSellLabel(bool isDisableSell)
{
    UIUtility::SetActive(disableSellFrame, isDisableSell);
    ShowDisableFilter(isDisableSell);
}

void UIAdvancedInventoryItemCell::ShowDisableFilter(bool isDisable, bool isChangeCollider)
{
    // With `isChangeCollider` false only the look changes, and the cell keeps reacting to taps as
    // before.
    UIUtility::SetActive(disabledFilter, isDisable);
    if (isChangeCollider) isCanTouch = !isDisable;
}

void UIAdvancedInventoryItemCell::ToggleSelect(bool isSelected) { UIUtility::SetActive(toggleFrameObject, isSelected); }

void UIAdvancedInventoryItemCell::SetSelectNum(std::optional<int> number)
{
    itemIcon->SetSelectNumber(number);
    itemIcon->ShowManuallySelectFrame(number.has_value());
}

void UIAdvancedInventoryItemCell::OnClickButton()
{
    // A copy, because a listener may set another entry for this cell.
    if (isCanTouch) OnClickAction(InventoryEntry(Item()));
}

} // namespace yondel
