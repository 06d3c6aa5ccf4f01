#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"

namespace yondel {

/// Shared by all windows in which the player sells items.
namespace ItemSale {

/// Gold items have no other use than to be sold.
bool IsGoldItem(std::uint64_t itemCode);
std::uint64_t PriceOf(const IYondelItemData& item, std::uint32_t count);
/// How much of this price the player would lose because of the limit for gold.
std::uint64_t Overflow(std::uint64_t price);
/// Calls `sell`. If gold would be lost, asks the player first.
void ConfirmOverflow(std::uint64_t price, std::function<void()> sell);

} // namespace ItemSale

} // namespace yondel
