/*
 * Lists items with icon and name under a title and a description, and opens a fitting detail
 * window when one is tapped. Both SetUp overloads turn their source, either the prizes of a pack
 * or the bonus items of a draw, into the same plain list of codes and counts. Show then drops
 * unknown items and fills the cells, each of which keeps its item for the tap.
 */
#include "shop/lottery/ui_pack_item_detail_window.h"

#include "items/icons/item_detail.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "shop/lottery/lottery_info.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace Token = enum_item_code_token;

void UIPackItemDetailCell::SetUp(const IYondelItemData& item, std::uint32_t count)
{
    // Kept because the tap handler, which runs later, picks the detail window by this item's code.
    itemData = item;
    if (itemIcon) itemIcon->Show(item, {.receiveCount = count});
    UIUtility::SetLabelText(nameLabel, std::string(item.Name));
}

void UIPackItemDetailCell::OpenDetailInfoWindow()
{
    // The kind of item, derived from its code, selects the window. Kinds that aren't listed here
    // have no detail window, and a tap on them does nothing.
    switch (DataUtility::ToCodeToken(itemData.Code)) {
    case Token::material:
    case Token::evolution:
    case Token::payment:
    case Token::rune:
    case Token::stack:
        return UIMaterialLibraryDetailWindow::OpenByStackItemId(itemData.Code, false, false);
    case Token::character:
        return WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
            itemData, ItemInventoryModel::Get().GetPossessionCount(itemData.Code), true);
    case Token::equipment:
    case Token::yondel_parts:
    case Token::anima:
        OpenItemDetail({itemData});
        return;
    default:
        return;
    }
}

void UIPackItemDetailWindow::SetUp(std::uint64_t itemCode)
{
    if (DataUtility::ToCodeToken(itemCode) != Token::packitem) return;
    // The contents of a pack are the prizes of the lottery with the same code.
    std::vector<stack_item_struct> items;
    // A pack without lottery data counts as empty, so the list simply has no cells.
    for (const LotteryItemInfo& prize : PrizesOf(OrEmpty(LotteryTableHelper::GetLotteryData(itemCode))))
        items.push_back({prize.Data->itemCode, prize.Data->itemCount});
    // The texts come from the shop's offer for the pack, not from the lottery; without an offer
    // they stay empty.
    const ShopTabLineUpItemData& offer = OrEmpty(ShopTabLineUpItemTableHelper::GetByItemCode(itemCode));
    Show(std::string(offer.name), std::string(offer.description), std::move(items));
}

void UIPackItemDetailWindow::SetUp(const std::vector<bought_lottery_pack_item>& bonusItems)
{
    std::vector<stack_item_struct> items;
    for (const bought_lottery_pack_item& prize : bonusItems) items.push_back({prize.item_code, prize.item_count});
    Show(TextOf("DIC_LOTTERY_BONUS_TITLE"), TextOf("DIC_LOTTERY_BONUS_DESCRIPTION"), std::move(items));
}

void UIPackItemDetailWindow::Show(
    const std::string& title, const std::string& detail, std::vector<stack_item_struct> items)
{
    UIUtility::SetLabelText(titleLabel, title);
    UIUtility::SetLabelText(detailLabel, detail);
    // Items that the master data doesn't know are removed before the cells are made, because the
    // callback below looks each one up again and needs a result. Of three items with one unknown,
    // two cells remain.
    std::erase_if(
        items, [](const stack_item_struct& item) { return !ItemTableHelper::GetItemData(item.itemcode, true); });
    cells.Fill(itemGrid, itemCell, items, [](UIPackItemDetailCell& cell, const stack_item_struct& item) {
        cell.SetUp(ItemTableHelper::GetItemData(item.itemcode, true), item.count);
    });
}

} // namespace yondel
