#include "modes/dungeon_models.h"

#include "engine/log.h"

namespace yondel {

bool EliteDungeonModel::IsNowEliteDungeon() const { NOT_BUILT_YET(false); }
Row<EliteDungeonData> EliteDungeonModel::CurrentEliteDungeonData() const { NOT_BUILT_YET(nullptr); }
void EliteDungeonModel::RequestUpdateExtraFieldConditon(std::uint32_t) { NOT_BUILT_YET(); }
bool InstanceDungeonModel::IsNowInstanceDungeon() const { NOT_BUILT_YET(false); }
void EliteDungeonModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void EliteDungeonModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void EliteDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t) { NOT_BUILT_YET(); }
void InstanceDungeonModel::OnInitializeAreaImmediatelyFollowing(std::uint32_t) { NOT_BUILT_YET(); }
void InstanceDungeonModel::OpenGetItemListIfAreaMoveAndNotEmpty() { NOT_BUILT_YET(); }
bool InstanceDungeonModel::IsSpectateMode() const { NOT_BUILT_YET(false); }
void InstanceDungeonModel::RequestInstanceDungeonExit() { NOT_BUILT_YET(); }
Shared<CharacterInventoryInfo> InstanceDungeonModel::GetInstanceDungeonLeaderInfo() const { NOT_BUILT_YET(nullptr); }

} // namespace yondel
