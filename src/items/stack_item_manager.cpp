/*
 * Defines the manager's two lifecycle methods, each a lone NOT_BUILT_YET call.
 */
#include "items/stack_item_manager.h"

#include "engine/log.h"

namespace yondel {

void StackItemManager::InitializeManager() { NOT_BUILT_YET(); }
void StackItemManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
