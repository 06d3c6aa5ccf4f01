/*
 * Defines the anima detail setup as NOT_BUILT_YET alone.
 */
#include "items/anima_accessories/ui_anima_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIAnimaDetailWindow::Setup(const Shared<AnimaInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
