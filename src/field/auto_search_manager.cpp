/*
 * Gives the auto search manager's FinalizeManager a body made of NOT_BUILT_YET alone.
 */
#include "field/auto_search_manager.h"

#include "engine/log.h"

namespace yondel {

void AutoSearchManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
