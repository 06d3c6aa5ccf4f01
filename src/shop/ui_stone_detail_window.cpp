/*
 * Defines the window's Setup, which uses neither the token nor the flag.
 */
#include "shop/ui_stone_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIStoneDetailWindow::Setup(enum_item_code_token::type, bool) { NOT_BUILT_YET(); }

} // namespace yondel
