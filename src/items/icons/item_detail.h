#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"

namespace yondel {

/// An item whose details the player wants to see.
struct ItemOfInterest {
    IYondelItemData item;
    bool isAcquirable = false; // the window offers ways to get the item
    std::uint32_t serial = 0;  // the serial of the player's own yondel part; otherwise 0
};

/// Opens the detail window for this kind of item, if there is one. False for a character that the library doesn't know.
bool OpenItemDetail(const ItemOfInterest& asked);

} // namespace yondel
