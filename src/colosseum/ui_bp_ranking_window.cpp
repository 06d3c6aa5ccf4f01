/*
 * SetUp consists of the NOT_BUILT_YET macro alone.
 */
#include "colosseum/ui_bp_ranking_window.h"

#include "engine/log.h"

namespace yondel {

void UIBPRankingWindow::SetUp() { NOT_BUILT_YET(); }

} // namespace yondel
