#include "battle/hud/battle_hud.h"

#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {
namespace {

RoutineOf<BattleHud::FinishAnswer> NoAnswer() { co_return BattleHud::FinishAnswer{}; }

} // namespace

bool BattleHud::Exists() { NOT_BUILT_YET(false); }
void BattleHud::Create() { NOT_BUILT_YET(); }
Routine BattleHud::Open(std::vector<battle_playerinformation_struct>, bool) { NOT_BUILT_YET(ConcatSerial({})); }
void BattleHud::Close() { NOT_BUILT_YET(); }
void BattleHud::DisableActionPallet(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void BattleHud::SetBossHpBar(BattleObjectData*) { NOT_BUILT_YET(); }
void BattleHud::CheckButtonEffect() { NOT_BUILT_YET(); }
void BattleHud::SetupPassiveSkillEffects() { NOT_BUILT_YET(); }
void BattleHud::SetupInformation(const std::string&) { NOT_BUILT_YET(); }
void BattleHud::SetupWave(std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void BattleHud::OnUpdateBoostItem(std::uint32_t, std::uint64_t, std::uint32_t, std::uint32_t) { NOT_BUILT_YET(); }
void BattleHud::ReceiveAnotherPlayerJoin(const battle_playerinformation_struct&, std::uint64_t) { NOT_BUILT_YET(); }
void BattleHud::ReceiveAnotherPlayerVisit(const battle_playerinformation_struct&) { NOT_BUILT_YET(); }
void BattleHud::ReceiveAnotherPlayerLeave(const battle_playerinformation_struct&) { NOT_BUILT_YET(); }
void BattleHud::DontEscapeReceiveAnotherPlayerJoin() { NOT_BUILT_YET(); }
void BattleHud::OnEnigmaCharacterNotAvailable() { NOT_BUILT_YET(); }
RoutineOf<BattleHud::FinishAnswer> BattleHud::ShowFinish(BattleResult) { NOT_BUILT_YET(NoAnswer()); }

struct BattleHeadUps::Caches {};
BattleHeadUps::BattleHeadUps() = default;
BattleHeadUps::~BattleHeadUps() = default;
void BattleHeadUps::MakeCharacterHP(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeBossCharacterHP(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeRaidCoreHP(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeRaidPartsHP(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeCharacterIndicator(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeYondelCharacterIndicator(BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::MakeDamage(int, int, WeakType, std::optional<ATTRIBUTE>, Vec3, BattleObjectData&, BattleObjectData*)
{
    NOT_BUILT_YET();
}
void BattleHeadUps::MakeRecovery(int, Vec3, BattleObjectData&) { NOT_BUILT_YET(); }
void BattleHeadUps::DeleteUIBeforeBattleResult() { NOT_BUILT_YET(); }

} // namespace yondel
