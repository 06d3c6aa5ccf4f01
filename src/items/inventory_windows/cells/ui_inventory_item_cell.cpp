/*
 * Draws a row of the standard inventory window and answers the taps on its buttons. `Initialize`
 * stores the entry through the base class first, because the number and button steps read it back
 * with `Item()`; the `CellParameter` then decides most of what is shown. Clicks go to callbacks
 * set by the window, or open the detail or synthesis window directly. The guild mode is laid over
 * a finished row and is undone by the next `Initialize`.
 */
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"

#include "core/ui_utility.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "items/anima_accessories/anima_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/stack_item_actions.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/item_data.h"
#include "protocol/enums.h"
#include "resources/window_index.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

// A hidden button keeps its old enabled state, since that is set only for a button that is shown.
void ShowButton(const Ref<UIButton>& button, bool isShown, bool isEnabled)
{
    UIUtility::SetActive(button, isShown);
    if (isShown) UIUtility::EnableButton(button, isEnabled);
}

/// Whether the yondel has the facility for a synthesis with this item.
bool HasFacilityFor(const IYondelItemData& data)
{
    const SynthesisModel& synthesis = SynthesisModel::Get();
    // Stack items that merge into equipment skip this branch and are checked like equipment in the
    // next one.
    if (const auto item = data.As<StackItem>(); item && !StackItemActions::MergesIntoEquipment(*item))
        return synthesis.ValidateItemSynthesisFacilityFunction(*item, false, false);
    if (data.As<StackItem>() || data.As<ItemData>())
        return synthesis.ValidateEuipmentSynthesisFacilityFunction(data, false);
    if (data.AsAnima()) return synthesis.ValidateAnimaSynthesisFacilityFunction(false);
    // The level may be missing, which counts as no facility. It has to reach the item's rarity:
    // level 3 is enough for rarity 3 but not for 4. `std::cmp_greater_equal` compares correctly
    // even if the two types differ in sign.
    const auto level = YondelFacilityInstallModel::Get().AccessoryFactoryLevel();
    return data.As<AccessoryEquipmentData>() && level && std::cmp_greater_equal(*level, data.Rarity);
}

} // namespace

void UIInventoryItemCell::Initialize(const InventoryEntry& entry, const CellParameter& parameter)
{
    const IYondelItemData data = ShowIconOf(entry);
    const bool isPart = entry->Kind() == enum_item_code_token::yondel_parts;
    // Parts always get the icon's collider, even when disabled, while stack items lose it when
    // disabled. The button over the whole cell works for parts alone, matching the check in
    // `OnClickCell`.
    itemIcon->ShowCollider(isPart || (data.As<StackItem>() && !parameter.Disabled));
    cellButton->SetEnabled(isPart);
    itemNameLabel->SetText(std::string(data.Name));
    itemDescriptionLabel->SetText(std::string(data.Description));
    UIUtility::SetActive(notSynthesizableObj, itemIcon->Flags().showEquipmentNotSynthesizableIcon);
    // Equipped items stay without the filter although they may be disabled; their buttons still
    // follow `Disabled`.
    UIUtility::SetActive(disabledFilter, parameter.Disabled && !entry.IsEquip());
    ShowNumbers(parameter);
    ShowButtons(data, parameter);
}

void UIInventoryItemCell::ShowNumbers(const CellParameter& parameter)
{
    const auto show = [](const Ref<UILabel>& title, const Ref<UILabel>& label, std::optional<std::uint32_t> number) {
        UIUtility::SetActive(title, number.has_value());
        UIUtility::SetActive(label, number.has_value());
        if (number) label->SetText(std::to_string(*number));
    };
    // Kept for `OnClickSellItem`, which hands it to the detail window. A row without a count
    // stores 0.
    itemCount = parameter.Count.value_or(0);
    show(itemCountTitleLabel, itemCountLabel, parameter.Count);

    // For anima the level label shows how many are needed for their character.
    const auto anima = Item().As<AnimaInventoryInfo>();
    // For anima that can't be converted the label falls back to the level, which
    // `CellParameter::Of` leaves empty for them, so title and label are hidden.
    const bool showsNeed = anima && ItemInventoryModel::Get().CanConvertingAnima(*anima);
    show(itemLevelTitleLabel, itemLevelLabel,
        showsNeed ? ItemInventoryModel::NeedConvertAnimaToCharacter(*anima) : parameter.Level);
    SetTextKey(itemLevelTitleLabel, anima ? "DIC_ANIMA_RELEASE_NEED_COUNT" : "DIC_INVENTORY_CELL_LEVEL");
}

void UIInventoryItemCell::ShowButtons(const IYondelItemData& data, const CellParameter& parameter)
{
    const bool isUseBlocked = data.As<StackItem>() && StackItemActions::IsUseBlocked(*data.As<StackItem>());
    const auto anima = Item().As<AnimaInventoryInfo>();
    const auto accessory = Item().As<AccessoryInventoryInfo>();
    ShowButton(useItemButton, parameter.isUseButton, !parameter.Disabled && !isUseBlocked);
    ShowButton(sellItemButton, parameter.isSellButton, !parameter.Disabled && parameter.isSellable);
    // Release and enhance don't depend on `Disabled`: the first is enabled whenever it is shown,
    // the second until the accessory has its highest level.
    ShowButton(releaseButton, anima && ItemInventoryModel::Get().CanConvertAnimaToCharacter(anima), true);
    ShowButton(enhanceButton, bool(accessory), accessory && !accessory->IsMaxLevel());
    ShowBuildButton(parameter);
    ShowMergeButton(data, parameter);
    // Rows are filled again for other entries, so what `SetGuildItemSupportMode` has shown must be
    // hidden here.
    UIUtility::SetActive(guildItemSupportButton, false);
    UIUtility::SetActive(guildRequestDisableMaskObj, false);
    UIUtility::SetActive(guildRequestLockedObj, false);
}

void UIInventoryItemCell::ShowBuildButton(const CellParameter& parameter)
{
    ShowButton(buildItemButton, parameter.IsYondelItem, !parameter.Disabled && !parameter.equipLimit);
    if (!parameter.IsYondelItem) return;
    // For facilities `Disabled` says that this one is already on the yondel, so it doubles as the
    // built state. Other yondel items use the equipped mark instead.
    const bool isBuilt =
        Item()->Kind() == enum_item_code_token::yondel_facilities ? parameter.Disabled : Item().IsEquip();
    SetTextKey(
        buildItemButtonLabel, isBuilt ? "DIC_INVENTORY_CELL_BUTTON_BUILD_ALREADY" : "DIC_INVENTORY_CELL_BUTTON_BUILD");
}

void UIInventoryItemCell::ShowMergeButton(const IYondelItemData& data, const CellParameter& parameter)
{
    const bool isAccessory = bool(data.As<AccessoryEquipmentData>());
    // The accessory button ignores `Disabled` and looks at the rarity: 1 turns it off, 2 and above
    // leave it on.
    ShowButton(mergeItemButton, parameter.isUseMergeItemButton, isAccessory ? data.Rarity > 1 : !parameter.Disabled);
    if (!parameter.isUseMergeItemButton) return;
    // Greying is a separate step from enabling: it reflects the facility, while the line above
    // reflects the item.
    GreyButton(mergeItemButton, !HasFacilityFor(data));
    SetTextKey(mergeItemButtonLabel,
        isAccessory ? "DIC_INVENTORY_CELL_BUTTON_MERGE_ACCESSORY" : "DIC_INVENTORY_CELL_BUTTON_MERGE");
}

void UIInventoryItemCell::SetGuildItemSupportMode(
    std::uint32_t maxRequest, bool isUnlocked, std::function<void()> onClick)
{
    // The use button is left out of this list, which is why the caller has to hide it.
    for (const auto* button : {&buildItemButton, &sellItemButton, &mergeItemButton, &releaseButton, &enhanceButton})
        UIUtility::SetActive(*button, false);
    UIUtility::SetActive(guildItemSupportButton, true);
    UIUtility::SetActive(guildRequestDisableMaskObj, maxRequest == 0);
    UIUtility::SetActive(guildRequestLockedObj, !isUnlocked);
    onGuildItemSupport = std::move(onClick);
}

void UIInventoryItemCell::UpdateCount(std::uint32_t count) { itemCountLabel->SetText(std::to_string(count)); }

void UIInventoryItemCell::OnClickUseItem()
{
    // Passes a copy, so the callback keeps a valid entry even if it fills this row with another
    // one.
    if (OnUseAction) return SafeInvoke(OnUseAction, InventoryEntry(Item()));
    WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(Item(), true, 1u);
}

void UIInventoryItemCell::OnClickSellItem()
{
    // Same window as for using an item, but with false as the second argument and the row's whole
    // count instead of 1.
    WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(Item(), false, itemCount);
}

void UIInventoryItemCell::OnClickMergeItem()
{
    // Accessories are merged by the window that owns the row; other kinds go straight to the
    // synthesis window.
    if (Item().As<AccessoryInventoryInfo>()) return SafeInvoke(OnClickdAccessoryMergeItem);
    SynthesisModel::Get().OpenSynthesisWindow(Item().Data(), WindowIndex::InventoryWindow, {});
}

void UIInventoryItemCell::OnClickReleasebutton()
{
    // Does nothing when the inventory window isn't open.
    if (auto* window = IfOpen<UIInventoryWindow>()) window->ReleaseCharacter(ItemCode());
}

void UIInventoryItemCell::OnClickCell()
{
    if (Item()->Kind() == enum_item_code_token::yondel_parts) itemIcon->OpenDetailWindow();
}

} // namespace yondel
