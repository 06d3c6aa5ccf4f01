#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"

namespace yondel {

/// Something about which the player wants to know more.
struct ItemOfInterest {
    IYondelItemData item;
    bool isAcquirable = false; // the window offers ways to get it
    std::uint32_t serial = 0;  // of a yondel part that he owns
};

/// Opens the window that belongs to its kind, if there is one. False for a character whom the library doesn't know.
bool OpenItemDetail(const ItemOfInterest& asked);

} // namespace yondel
