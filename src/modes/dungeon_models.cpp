/*
 * Defines methods of the elite and instance dungeon models whose bodies consist of NOT_BUILT_YET
 * alone, so they name no member and leave their parameters unused. Methods with a return type hand
 * the macro a constant: false, 0, nullptr or empty braces. The void ones hand it nothing.
 */
#include "modes/dungeon_models.h"

#include "engine/log.h"

namespace yondel {

bool EliteDungeonModel::IsNowEliteDungeon() const { NOT_BUILT_YET(false); }
// The header also uses none for a player outside of an elite dungeon, so callers have to handle a
// null row in any case.
Row<EliteDungeonData> EliteDungeonModel::CurrentEliteDungeonData() const { NOT_BUILT_YET(nullptr); }
void EliteDungeonModel::RequestJoinEliteDungeon(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void EliteDungeonModel::RequestUpdateExtraFieldConditon(std::uint32_t) { NOT_BUILT_YET(); }
bool InstanceDungeonModel::IsNowInstanceDungeon() const { NOT_BUILT_YET(false); }
void EliteDungeonModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EliteDungeonModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void EliteDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t) { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t) { NOT_BUILT_YET(); }
void InstanceDungeonModel::OpenGetItemListIfAreaMoveAndNotEmpty() { NOT_BUILT_YET(); }
BattleFormation InstanceDungeonModel::CurrentBattleFormation() const { NOT_BUILT_YET({}); }
std::vector<FormationCharacterHpData> InstanceDungeonModel::CharacterHpList() const { NOT_BUILT_YET({}); }
bool InstanceDungeonModel::IsSpectateMode() const { NOT_BUILT_YET(false); }
void InstanceDungeonModel::RequestInstanceDungeonGetItemHistory() { NOT_BUILT_YET(); }
bool InstanceDungeonModel::IsNowInstanceLightDungeon() const { NOT_BUILT_YET(false); }
void InstanceDungeonModel::RequestInstanceDungeonExit() { NOT_BUILT_YET(); }
Shared<CharacterInventoryInfo> InstanceDungeonModel::GetInstanceDungeonLeaderInfo() const { NOT_BUILT_YET(nullptr); }
// In this model's times 0 means none, so a caller must not take it for a moment in the past.
std::uint64_t InstanceDungeonModel::CurrentLimitTime() const { NOT_BUILT_YET(0); }
std::uint64_t InstanceDungeonModel::CurrentRespawnTime() const { NOT_BUILT_YET(0); }
void InstanceDungeonModel::RequestCreateInstanceLightDungeon(std::uint32_t, const std::string&, const std::string&)
{
    NOT_BUILT_YET();
}
bool EliteDungeonModel::IsInnerEliteLostMana() const { NOT_BUILT_YET(false); }
bool InstanceDungeonModel::IsNowInstanceDungeonMonster() const { NOT_BUILT_YET(false); }
float InstanceDungeonModel::CurrentBossHpRate() const { NOT_BUILT_YET(0); }
Row<InstanceDungeonData> InstanceDungeonModel::CurrentInstanceDungeonData() const { NOT_BUILT_YET(nullptr); }
void InstanceDungeonModel::InvokeSaveBattleFormation(const BattleFormation&) { NOT_BUILT_YET(); }
void InstanceDungeonModel::SaveFormationData(const PlayerPrefsFormationData&) { NOT_BUILT_YET(); }
void InstanceDungeonModel::RequestInstanceDungeonFormationChange(const BattleFormation&) { NOT_BUILT_YET(); }
void InstanceDungeonModel::SetCurrentLeaderInfo(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
