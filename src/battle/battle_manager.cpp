#include "battle/battle_manager.h"

#include "protocol/structs.h"

#include "engine/log.h"

namespace yondel {

masterdata::BattleType BattleManager::NowBattleType() { NOT_BUILT_YET({}); }
BattleObjectData* BattleManager::GetBattleData(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
battle_playerinformation_struct BattleManager::SelfPlayerInfo() const { NOT_BUILT_YET({}); }
void BattleManager::InitializeManager() { NOT_BUILT_YET(); }
void BattleManager::OnUpdate() { NOT_BUILT_YET(); }
void BattleManager::FinalizeManager() { NOT_BUILT_YET(); }
void BattleManager::PauseSelf(bool) { NOT_BUILT_YET(); }
void BattleManager::OnClearGameCaches() { NOT_BUILT_YET(); }

} // namespace yondel
