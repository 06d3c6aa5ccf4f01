/*
 * Defines the dismantling setup of the conversion result as NOT_BUILT_YET alone.
 */
#include "items/anima_accessories/ui_anima_converter_complete_window.h"

#include "engine/log.h"

namespace yondel {

void UIAnimaConverterCompleteWindow::SetUpDismantle(std::uint64_t, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
