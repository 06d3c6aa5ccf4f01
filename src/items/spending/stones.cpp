/*
 * Compares the stone count held by the inventory model with a price, and opens the charge dialog
 * only when the count falls short.
 */
#include "items/spending/stones.h"

#include "items/inventory/item_inventory_model.h"
#include "ui/dialog/notices.h"

namespace yondel {

bool EnsureStones(std::uint64_t price, std::function<void()> onCharge)
{
    const std::uint32_t stones = ItemInventoryModel::Get().GetStoneCount();
    if (stones >= price) return true;
    CommonDialogManager::Open_StoneCharge(
        TextOf("DIC_CMN_STONE_NOT_ENOUGH_FORMAT", stones, price), std::move(onCharge));
    return false;
}

} // namespace yondel
