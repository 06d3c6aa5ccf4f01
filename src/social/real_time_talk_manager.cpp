/*
 * Gives each member function of the manager a body that consists of NOT_BUILT_YET alone. No line
 * is chosen, queued or played by the code here, and the parameters are left unnamed because no
 * body reads them.
 */
#include "social/real_time_talk_manager.h"

#include "engine/log.h"

namespace yondel {

void RealTimeTalkManager::InitializeManager() { NOT_BUILT_YET(); }
void RealTimeTalkManager::OnUpdate() { NOT_BUILT_YET(); }
void RealTimeTalkManager::FinalizeManager() { NOT_BUILT_YET(); }
void RealTimeTalkManager::Request(std::uint32_t) { NOT_BUILT_YET(); }
void RealTimeTalkManager::Request(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void RealTimeTalkManager::Request(std::uint32_t, YondelObjectData&, bool) { NOT_BUILT_YET(); }
void RealTimeTalkManager::OnFinishInitializeArea() { NOT_BUILT_YET(); }
void RealTimeTalkManager::OnFinishInitializeBattle() { NOT_BUILT_YET(); }
void RealTimeTalkManager::OnBattleResult() { NOT_BUILT_YET(); }

void RealTimeTalkManager::RequestForced(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
