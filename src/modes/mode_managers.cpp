#include "modes/mode_managers.h"

#include "engine/log.h"

namespace yondel {

void TowerManager::OpenTowerMenu(std::uint32_t) { NOT_BUILT_YET(); }
void TowerManager::RequestOpenTowerSelectWindow() { NOT_BUILT_YET(); }

void RaidManager::InitializeManager() { NOT_BUILT_YET(); }
void RaidManager::OnUpdate() { NOT_BUILT_YET(); }
void RaidManager::FinalizeManager() { NOT_BUILT_YET(); }
void DailyBossManager::InitializeManager() { NOT_BUILT_YET(); }
void DailyBossManager::FinalizeManager() { NOT_BUILT_YET(); }
void TowerManager::InitializeManager() { NOT_BUILT_YET(); }
void TowerManager::FinalizeManager() { NOT_BUILT_YET(); }
void DungeonResultManager::OnUpdate() { NOT_BUILT_YET(); }
void EnigmaManager::InitializeManager() { NOT_BUILT_YET(); }
void EnigmaManager::FinalizeManager() { NOT_BUILT_YET(); }
std::uint32_t RaidManager::CurrentPhase() { NOT_BUILT_YET(0); }
Row<RaidData> RaidManager::RaidTableData() const { NOT_BUILT_YET(nullptr); }
void RaidManager::ResetNowBlockRaidData() { NOT_BUILT_YET(); }
void RaidManager::DeleteEffectAll() { NOT_BUILT_YET(); }
void DungeonResultManager::SetAreaCode(std::uint32_t) { NOT_BUILT_YET(); }
void DungeonResultManager::SetLastTime(std::uint64_t, std::uint64_t) { NOT_BUILT_YET(); }
void TowerManager::OpenMenuOfCurrentTower() { NOT_BUILT_YET(); }
void RaidManager::SendRequestRaidInformation(std::uint32_t) { NOT_BUILT_YET(); }
void EnigmaManager::RequestEnigmaExit() { NOT_BUILT_YET(); }
void DungeonResultManager::SetItem(const StackItem&, std::uint32_t) { NOT_BUILT_YET(); }
void RaidManager::ResetBattle() { NOT_BUILT_YET(); }
DateTime RaidManager::LimitNextPhaseTime() const { NOT_BUILT_YET({}); }
void DungeonResultManager::SetItem(std::uint64_t, std::uint32_t) { NOT_BUILT_YET(); }
void RaidManager::SaveFormationData(Row<RaidData>, const BattleFormationTeam&) const { NOT_BUILT_YET(); }
void RaidManager::SendRequestJoinRaidBattle(std::uint32_t, Row<RaidData>, const BattleFormationTeam&)
{
    NOT_BUILT_YET();
}
void DailyBossManager::InvokeSaveBattleFormation(const BattleFormation&) const { NOT_BUILT_YET(); }
void DailyBossManager::RequestLegendaryBossUseFormation(const battleformation_struct&) { NOT_BUILT_YET(); }
Row<TowerData> TowerManager::CurrentTowerData() const { NOT_BUILT_YET(nullptr); }
Row<TowerFloorData> TowerManager::GetCurrentFloorData() const { NOT_BUILT_YET(nullptr); }
std::size_t TowerManager::GetTowerCharacterCount() const { NOT_BUILT_YET(0); }
void TowerManager::InvokeSaveBattleFormation(const BattleFormation&) const { NOT_BUILT_YET(); }

} // namespace yondel
