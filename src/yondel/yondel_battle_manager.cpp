/*
 * Gives the battle manager's life-cycle calls their bodies, each consisting of the NOT_BUILT_YET
 * marker alone.
 */
#include "yondel/yondel_battle_manager.h"

#include "engine/log.h"

namespace yondel {

void YondelBattleManager::InitializeManager() { NOT_BUILT_YET(); }
void YondelBattleManager::OnUpdate() { NOT_BUILT_YET(); }
void YondelBattleManager::OnAreaInitialize() { NOT_BUILT_YET(); }
void YondelBattleManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
