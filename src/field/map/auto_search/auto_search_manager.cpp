#include "field/map/auto_search/auto_search_manager.h"

#include "engine/log.h"

namespace yondel {

void AutoSearchManager::FinalizeManager() { NOT_BUILT_YET(); }
void AutoSearchManager::RequestSearchResult() { NOT_BUILT_YET(); }

} // namespace yondel
