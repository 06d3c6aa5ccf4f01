#include "yondel/battle/sights/yondel_battle_sights.h"

#include "engine/log.h"

namespace yondel {

std::optional<Vec3> YondelBattleSights::ReversParabolaLine(Vec3, Vec3, float, float) { NOT_BUILT_YET(std::nullopt); }
void YondelBattleSights::InitializeEffect() { NOT_BUILT_YET(); }
void YondelBattleSights::FinalizeEffect() { NOT_BUILT_YET(); }
void YondelBattleSights::InitializeUI() { NOT_BUILT_YET(); }
void YondelBattleSights::FinalizeUI() { NOT_BUILT_YET(); }
void YondelBattleSights::CreateStartEffect() { NOT_BUILT_YET(); }
void YondelBattleSights::OnYondelPartBroken(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void YondelBattleSights::RemovePartsBreakEffect(std::uint32_t) { NOT_BUILT_YET(); }
void YondelBattleSights::CreatePopEnemyEffect(BattleObjectData&) { NOT_BUILT_YET(); }
void YondelBattleSights::CreateGroundHitEffect(int, float, Vec3, Vec3) { NOT_BUILT_YET(); }
void YondelBattleSights::CreateBulletHitEffect(int, float, Vec3) { NOT_BUILT_YET(); }
void YondelBattleSights::SetupSelfYondelHUD(YondelBattleFieldCharacterYondel&) { NOT_BUILT_YET(); }
void YondelBattleSights::SetupBossCharacterHUD(YondelBattleFieldCharacterBase&) { NOT_BUILT_YET(); }
void YondelBattleSights::CreateYhondelUI(YondelBattleFieldCharacterYondel&) { NOT_BUILT_YET(); }
void YondelBattleSights::CreateMobUI(YondelBattleFieldCharacterAIMob&) { NOT_BUILT_YET(); }
UIYondelBattleConquestAreaInfo* YondelBattleSights::CreateConquestUI(YondelBattleConquestArea&)
{
    NOT_BUILT_YET(nullptr);
}
bool YondelBattleSights::CreateSituationBar() const { NOT_BUILT_YET(false); }
void YondelBattleSights::MakeDamage(
    const yondelbattle_damage_notifiy_struct&, YondelBattleBattleData*, YondelBattleBattleData*)
{
    NOT_BUILT_YET();
}
void YondelBattleSights::MakeConditionDamage(
    const yondelbattle_conditiondamage_notifiy_struct&, YondelBattleBattleData*)
{
    NOT_BUILT_YET();
}
void YondelBattleSights::MakeRecovery(int, YondelBattleBattleData*) { NOT_BUILT_YET(); }
void YondelBattleSights::UpdateYondelVisable() { NOT_BUILT_YET(); }

} // namespace yondel
