/*
 * Defines the window's Setup, which takes counts by item code.
 */
#include "items/equipment/ui_rune_reduction_window.h"

#include "engine/log.h"

namespace yondel {

void UIRuneReductionWindow::Setup(const std::map<std::uint64_t, std::uint32_t>&) { NOT_BUILT_YET(); }

} // namespace yondel
