#pragma once
#include "protocol/enums.h"
#include "ui/window/window_base.h"

namespace yondel {

/// How much of a currency the player has, and where it comes from.
class UIStoneDetailWindow : public WindowBase {
public:
    void Setup(enum_item_code_token::type token, bool requestUpdatePurchase);
};

} // namespace yondel
