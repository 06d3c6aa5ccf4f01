#include "field/map/auto_search/auto_search_manager.h"

#include "engine/log.h"

namespace yondel {

void AutoSearchManager::FinalizeManager() { NOT_BUILT_YET(); }
void AutoSearchManager::RequestSearchResult() { NOT_BUILT_YET(); }
bool AutoSearchManager::CanUseAutoSearch() const { NOT_BUILT_YET(false); }
bool AutoSearchManager::HasResult() const { NOT_BUILT_YET(false); }
void AutoSearchManager::RequestOpenDetailUI() { NOT_BUILT_YET(); }
void AutoSearchManager::RequestOpenResultUI() { NOT_BUILT_YET(); }
Row<AutoSearchAreaData> AutoSearchManager::GetSearchAreaData() const { NOT_BUILT_YET({}); }
void AutoSearchManager::RequestStartAutoResearch() { NOT_BUILT_YET(); }

} // namespace yondel
