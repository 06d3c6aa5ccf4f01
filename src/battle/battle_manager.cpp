#include "battle/battle_manager.h"
#include "core/object_helpers.h"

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
bool BattleManager::IsTowerBattle() { NOT_BUILT_YET(false); }
void BattleManager::CancelPreparationSkill(bool) { NOT_BUILT_YET(); }
void BattleManager::ResetTarget(bool) { NOT_BUILT_YET(); }
void BattleManager::OnInitializeAreaImmediatelyFollowing() { NOT_BUILT_YET(); }
void BattleManager::OnInitializeBattle() { NOT_BUILT_YET(); }
Routine BattleManager::CreateBattleBlockCharacter(std::vector<battle_characterinformation_struct>)
{
    NOT_BUILT_YET(ConcatSerial({}));
}
Routine BattleManager::CreateBattleBlockYondel(std::vector<battle_yondel_struct>) { NOT_BUILT_YET(ConcatSerial({})); }
Routine BattleManager::CreateBattleBlockMob(std::vector<battle_monster_struct>) { NOT_BUILT_YET(ConcatSerial({})); }
Routine BattleManager::PreloadActionData(bool, bool) { NOT_BUILT_YET(ConcatSerial({})); }
void BattleManager::AttachBattleCharacters() { NOT_BUILT_YET(); }
void BattleManager::OnFinishInitializeBattle() { NOT_BUILT_YET(); }
void BattleManager::OnBattleStartEffectFinished() { NOT_BUILT_YET(); }
void BattleManager::SetSelfPlayerInfo(const battle_playerinformation_struct&) { NOT_BUILT_YET(); }
float BattleManager::TimeScale() { NOT_BUILT_YET(1); }
bool BattleManager::IsShowingResult() { NOT_BUILT_YET(false); }
BattleObjectData* BattleManager::SelfYondel() const { NOT_BUILT_YET(nullptr); }
void BattleManager::RequestDestoryCharacter(std::uint32_t) { NOT_BUILT_YET(); }
void BattleManager::UnfocusCharacter() { NOT_BUILT_YET(); }
WeakType BattleManager::GetWeakType(float, float, float) { NOT_BUILT_YET(WeakType::Normal); }
int BattleManager::GetHitEffectID(std::uint32_t, std::uint32_t, ATTRIBUTE) { NOT_BUILT_YET(0); }
int BattleManager::GetMissHitEffectID() { NOT_BUILT_YET(0); }
int BattleManager::GetHitWeakEffectID() { NOT_BUILT_YET(0); }
int BattleManager::GetElementWeakEffectID(ATTRIBUTE) { NOT_BUILT_YET(0); }
void BattleManager::CreateHitEffect(int, Vec3, std::optional<Vec3>) { NOT_BUILT_YET(); }
void BattleManager::CreateConditionDamageEffect(int, BattleObjectData&) { NOT_BUILT_YET(); }
void BattleManager::MakeDamage(int, int, WeakType, std::optional<ATTRIBUTE>, Vec3, BattleObjectData&, BattleObjectData*)
{
    NOT_BUILT_YET();
}
void BattleManager::MakeRecovery(int, Vec3, BattleObjectData&) { NOT_BUILT_YET(); }

} // namespace yondel
