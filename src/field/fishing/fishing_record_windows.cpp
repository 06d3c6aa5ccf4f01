/*
 * Setup of both record windows consists of a single NOT_BUILT_YET call.
 */
#include "field/fishing/fishing_record_windows.h"

#include "engine/log.h"

namespace yondel {

void UIFishingAreaRecordWindow::Setup() { NOT_BUILT_YET(); }
void UIFishingRankingWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel
