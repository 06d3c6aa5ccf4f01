#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"

namespace yondel {

/// What all windows share in which the player sells.
namespace ItemSale {

/// Such items are there only to be sold.
bool IsGoldItem(std::uint64_t itemCode);
std::uint64_t PriceOf(const IYondelItemData& item, std::uint32_t count);
/// So much of this price he would lose for want of room.
std::uint64_t Overflow(std::uint64_t price);
/// Sells at once, or, when gold would be lost, once he has agreed to that.
void ConfirmOverflow(std::uint64_t price, std::function<void()> sell);

} // namespace ItemSale

} // namespace yondel
