#include "modes/mode_managers.h"

#include "engine/log.h"

namespace yondel {

void RaidManager::InitializeManager() { NOT_BUILT_YET(); }
void RaidManager::OnUpdate() { NOT_BUILT_YET(); }
void RaidManager::FinalizeManager() { NOT_BUILT_YET(); }
void DailyBossManager::InitializeManager() { NOT_BUILT_YET(); }
void DailyBossManager::FinalizeManager() { NOT_BUILT_YET(); }
void TowerManager::InitializeManager() { NOT_BUILT_YET(); }
void TowerManager::FinalizeManager() { NOT_BUILT_YET(); }
void BattleMemoriesManager::InitializeManager() { NOT_BUILT_YET(); }
void DungeonResultManager::OnUpdate() { NOT_BUILT_YET(); }
void EnigmaManager::InitializeManager() { NOT_BUILT_YET(); }
void EnigmaManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
