/*
 * Play takes its four arguments unnamed and does nothing but invoke NOT_BUILT_YET.
 */
#include "items/inventory_windows/ui_simple_get_item_window.h"

#include "engine/log.h"

namespace yondel {

void UISimpleGetItemWindow::Play(const std::map<std::uint64_t, std::uint32_t>&, const std::string&, std::uint32_t, bool)
{
    NOT_BUILT_YET();
}

} // namespace yondel
