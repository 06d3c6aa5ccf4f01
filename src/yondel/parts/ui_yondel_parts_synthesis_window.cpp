/*
 * Holds the bodies of Clear and Setup, each a single NOT_BUILT_YET() call.
 */
#include "yondel/parts/ui_yondel_parts_synthesis_window.h"

#include "engine/log.h"

namespace yondel {

void UIYondelPartsSynthesisWindow::Clear() { NOT_BUILT_YET(); }
void UIYondelPartsSynthesisWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel
