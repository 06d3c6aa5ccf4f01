/*
 * Fills the detail view of one anima and passes its button clicks on to the inventory window, the
 * guild requests and the synthesis. Setup keeps only the anima's code, and the click handlers
 * start from that code again instead of holding on to the record.
 */
#include "items/anima_accessories/anima/ui_anima_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/guild_item_order.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/social.h"
#include "ui/widgets.h"

namespace yondel {

using Window = UIAnimaDetailWindow;
using UIUtility::SetActive;

Window::UIAnimaDetailWindow() = default;

void Window::OnAppear() { Hear<A2C_guild_response_item>(GuildItemOrder::OnRecvRequestItemResult); }

void Window::Setup(const Shared<AnimaInventoryInfo>& anima)
{
    const IYondelItemData row = anima ? ItemTableHelper::GetItemData(anima->AnimaCode) : IYondelItemData();
    // Without an anima, or with a code that has no item data, the view and animaCode keep what
    // they had before.
    if (!row) return;
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    animaCode = anima->AnimaCode;
    uiIcon->Show(row);
    itemNameLabel->SetText(std::string(row.Name));
    detailMessage->SetText(std::string(row.Description));
    countLabel->SetText(std::to_string(anima->Count));
    rarityStars->SetRarity(row.Rarity);
    SetTextKey(
        releaseCountLabel, "DIC_ANIMA_RELEASE_DESCRIPTION", ItemInventoryModel::NeedConvertAnimaToCharacter(*anima));
    // Each button shows only while its action is possible. This is judged once here, so a changed
    // inventory needs another Setup.
    SetActive(releaseCountLabel, inventory.CanConvertingAnima(*anima));
    SetActive(releaseButton, inventory.CanConvertAnimaToCharacter(anima));
    SetActive(requestItemButton, GuildItemOrder::ExistGuildRequestItem(row));
    SetActive(mergeButton, ItemConvertTableHelper::CanConvertedItemCode(animaCode));
}

void Window::OnClickReleaseAnim()
{
    // The release is the work of the window that holds this view; without such a window above it,
    // the click does nothing.
    if (auto* inventory = object.Above<UIInventoryWindowBase>()) inventory->ReleaseCharacter(animaCode);
}

void Window::OnClickRequestItemToGuild() { GuildItemOrder::Begin(ItemTableHelper::GetItemData(animaCode)); }

void Window::OnClickMergeItem()
{
    SynthesisModel::Get().OpenSynthesisWindow(
        ItemTableHelper::GetItemData(animaCode), WindowIndex::InventoryWindow, {});
}

} // namespace yondel
