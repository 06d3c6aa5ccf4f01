#include "colosseum/colosseum_manager.h"

#include "protocol/structs.h"

#include "engine/log.h"

namespace yondel {

void ColosseumManager::RefreshIDAndFlag() { NOT_BUILT_YET(); }

void ColosseumManager::InitializeManager() { NOT_BUILT_YET(); }
void ColosseumManager::OnUpdate() { NOT_BUILT_YET(); }
void ColosseumManager::FinalizeManager() { NOT_BUILT_YET(); }
bool ColosseumManager::NeedsToReturnMenu() const { NOT_BUILT_YET(false); }
void ColosseumManager::ReopenColosseumMenu() { NOT_BUILT_YET(); }
std::string ColosseumManager::GetOwnReplayFileName(std::uint64_t) { NOT_BUILT_YET({}); }
BattleObjectData* ColosseumManager::GetCreatedObjectData(std::uint32_t) { NOT_BUILT_YET(nullptr); }
colosseum_characterinformation_struct ColosseumManager::CharacterInformationOf(const BattleObjectData&)
{
    NOT_BUILT_YET({});
}
bool ColosseumManager::IsReplay() const { NOT_BUILT_YET(false); }
bool ColosseumManager::IsMyTeammate(std::uint32_t) { NOT_BUILT_YET(false); }

std::vector<Shared<CharacterInventoryInfo>> ColosseumManager::GetSelectDuelTeamInventoryList(std::uint64_t)
{
    NOT_BUILT_YET({});
}
void ColosseumManager::RequestOpenMenu(MenuType) { NOT_BUILT_YET(); }

} // namespace yondel
