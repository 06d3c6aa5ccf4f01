/*
 * Works out what a sale brings in gold and how much of that would be lost at the gold limit, and
 * asks the player before such a loss.
 */
#include "items/spending/item_sale.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/sale_dialogs.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {

bool ItemSale::IsGoldItem(std::uint64_t itemCode)
{
    // Compares the code without its last digit, so ten codes share a base: 8000000770 to
    // 8000000779 all give 800000077.
    return itemCode / 10 == GameSettingsHelper::ItemInventoryGoldItemBaseCode;
}

std::uint64_t ItemSale::PriceOf(const IYondelItemData& item, std::uint32_t count)
{
    // A negative price counts as 0. The cast comes before the product, so 3 pieces at 2000000000
    // give 6000000000 instead of wrapping at 32 bits.
    return static_cast<std::uint64_t>(std::max(item.SalePrice, 0)) * count;
}

std::uint64_t ItemSale::Overflow(std::uint64_t price)
{
    const std::uint32_t limit = ItemInventoryModel::GoldLimit();
    // The min keeps the subtraction from wrapping if the player has more than the limit. With a
    // limit of 999 and 900 owned, the room is 99, and a price of 100 loses 1.
    const std::uint64_t room = limit - std::min(limit, ItemInventoryModel::Get().GetGoldAmount());
    return price - std::min(price, room);
}

void ItemSale::ConfirmOverflow(std::uint64_t price, std::function<void()> sell)
{
    if (Overflow(price) == 0) return sell();
    WindowManager::CreateAndOpen<&UIConfirmSellGoldOverflowDialog::Setup>(
        std::move(sell), nullptr, ItemInventoryModel::GoldLimit(), Overflow(price));
}

} // namespace yondel
