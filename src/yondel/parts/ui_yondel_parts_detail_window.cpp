/*
 * Defines Initialize, which ignores the part and runs NOT_BUILT_YET.
 */
#include "yondel/parts/ui_yondel_parts_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIYondelPartsDetailWindow::Initialize(const Shared<YondelPartsInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
