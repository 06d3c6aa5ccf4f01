#include "modes/war_models.h"

#include "player/user_flag_model.h"

#include "engine/log.h"

namespace yondel {

void WarModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarHistoryModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void WarRankingModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
BattleFormation WarModel::AttackFormation() const { NOT_BUILT_YET({}); }
bool WarModel::IsNowWarMode() const { NOT_BUILT_YET(false); }
bool WarModel::UpdateChatEnable()
{
    return UserFlagModel::GetCategory(UserFlagKey::CategorySnario)
        .GetFlag(UserFlagKey::IndexSinarioContentsOpenWarChat);
}
void WarModel::RequestWarData(bool) { NOT_BUILT_YET(); }
void WarModel::OnAreaInitialize() { NOT_BUILT_YET(); }
void WarModel::OnInitializeWarArea(const war_area_initialize_struct&, area_data_struct&) { NOT_BUILT_YET(); }
void WarModel::RequestWarMenuOpen() { NOT_BUILT_YET(); }
void WarModel::RequestExitWarArea() { NOT_BUILT_YET(); }
void WarModel::OnFinishInitializeArea() { NOT_BUILT_YET(); }
void WarModel::OnSendBlockObjectTouch(FieldObjectData&, FieldObjectData&) { NOT_BUILT_YET(); }
const WarModelPlayerInfo* WarModel::GetEnemyGroupPlayerByObjectID(std::uint32_t) const { NOT_BUILT_YET(nullptr); }
std::uint32_t WarModel::AllyGroupID() const { NOT_BUILT_YET(0); }
void WarModel::RequestGroupMemberInfo(std::uint32_t) { NOT_BUILT_YET(); }
void WarHistoryModel::Request(std::uint32_t) { NOT_BUILT_YET(); }
bool WarModel::IsBattleEnemyStrong() const { NOT_BUILT_YET(false); }
void WarModel::ReuqestBattleJoin() { NOT_BUILT_YET(); }
void WarModel::OnClickWarStartEntryFeed() { NOT_BUILT_YET(); }
void WarModel::OnClickWarEndMatching() { NOT_BUILT_YET(); }

} // namespace yondel
