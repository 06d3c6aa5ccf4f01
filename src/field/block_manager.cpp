/*
 * Defines the block manager's methods through NOT_BUILT_YET. Those with a result pass it a value
 * of their return type, such as the area 0, which means that no area is loaded.
 */
#include "field/block_manager.h"

#include "core/object_helpers.h"
#include "engine/log.h"

namespace yondel {

void BlockManager::ShowMessageBalloon(std::uint32_t, const std::string&, bool, float) { NOT_BUILT_YET(); }
std::uint32_t BlockManager::NowAreaID() const { NOT_BUILT_YET(0); }
Routine BlockManager::ReloadBlockData(std::uint32_t, std::uint32_t, int) { NOT_BUILT_YET(ConcatSerial({})); }
void BlockManager::InitializeManager() { NOT_BUILT_YET(); }
void BlockManager::OnUpdate() { NOT_BUILT_YET(); }
void BlockManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
