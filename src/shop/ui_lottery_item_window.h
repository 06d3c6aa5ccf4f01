/*
 * Declares a window that is handed the ticket, the items it brought and the number of uses
 * together.
 */
#pragma once
#include "masterdata/item_data.h"
#include "protocol/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// What tickets have brought.
class UILotteryItemWindow : public WindowBase {
public:
    void Setup(
        const IYondelItemData& ticket, const std::vector<bought_lottery_pack_item>& items, std::uint32_t useCount);
};

} // namespace yondel
