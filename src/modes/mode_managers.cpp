/*
 * Each method body here is just NOT_BUILT_YET(), so the codes, counts and times that callers pass
 * in are neither read nor stored by these definitions, and the calls need no particular order.
 */
#include "modes/mode_managers.h"

#include "engine/log.h"

namespace yondel {

void DungeonResultManager::OnUpdate() { NOT_BUILT_YET(); }
void EnigmaManager::InitializeManager() { NOT_BUILT_YET(); }
void EnigmaManager::FinalizeManager() { NOT_BUILT_YET(); }
void DungeonResultManager::SetAreaCode(std::uint32_t) { NOT_BUILT_YET(); }
void DungeonResultManager::SetLastTime(std::uint64_t, std::uint64_t) { NOT_BUILT_YET(); }
void EnigmaManager::RequestEnigmaExit() { NOT_BUILT_YET(); }
void DungeonResultManager::SetItem(const StackItem&, std::uint32_t) { NOT_BUILT_YET(); }
void DungeonResultManager::SetItem(std::uint64_t, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
