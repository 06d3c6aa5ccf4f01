#pragma once
#include "battle/battle_result.h"
#include "battle/weak_type.h"
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"
#include "engine/routine.h"

#include <memory>
#include <optional>

namespace yondel {

class BattleObjectData;

/// What the battle uses of its screen (UIBattleMain) and of the result window (UIBattleFinish). Calls for a window that
/// doesn't exist do nothing.
namespace BattleHud {

bool Exists();
/// Creates the battle's screen without opening it.
void Create();
/// Ends when the screen is open and shows its players, or when it can't be created.
Routine Open(std::vector<battle_playerinformation_struct> players, bool isVisitor);
void Close();
void DisableActionPallet(std::uint32_t uiDisableType, std::uint32_t battleCode);
/// Without a boss the bar is hidden.
void SetBossHpBar(BattleObjectData* boss);
/// These functions are called as the opening begins.
void CheckButtonEffect();
void SetupPassiveSkillEffects();

void SetupInformation(const std::string& clearMissionText);
void SetupWave(std::uint32_t currentWave, std::uint32_t maxWave);
void OnUpdateBoostItem(std::uint32_t result, std::uint64_t itemCode, std::uint32_t effectType, std::uint32_t value);
void ReceiveAnotherPlayerJoin(const battle_playerinformation_struct& player, std::uint64_t characterCode);
void ReceiveAnotherPlayerVisit(const battle_playerinformation_struct& player);
/// `player` has fought or watched.
void ReceiveAnotherPlayerLeave(const battle_playerinformation_struct& player);
void DontEscapeReceiveAnotherPlayerJoin();
void OnEnigmaCharacterNotAvailable();

/// What the result window reports when its presentation is over.
struct FinishAnswer {
    bool IsWin = true;
    bool recovers = false; // the window's Response: the player pays to go on
};
/// Opens the result window for this result and waits until it is done. Then deletes its effects, and closes it after a
/// victory, a defeat or a raid.
RoutineOf<FinishAnswer> ShowFinish(BattleResult result);

} // namespace BattleHud

/// The gauges, indicators and numbers that follow the fighters, with their caches. Owned by the battle's manager.
class BattleHeadUps {
public:
    BattleHeadUps();
    ~BattleHeadUps();

    void MakeCharacterHP(BattleObjectData& target);
    void MakeBossCharacterHP(BattleObjectData& target);
    void MakeRaidCoreHP(BattleObjectData& target);
    void MakeRaidPartsHP(BattleObjectData& target);
    void MakeCharacterIndicator(BattleObjectData& target);
    /// Creates the yondel's indicator, and the HP gauge that it carries.
    void MakeYondelCharacterIndicator(BattleObjectData& target);
    /// At most 32 numbers exist; when all are in use, the last one is reused.
    void MakeDamage(int damage, int damage_attribute, WeakType weak_type, std::optional<ATTRIBUTE> attribute,
        Vec3 point, BattleObjectData& btl_data, BattleObjectData* atk_data);
    void MakeRecovery(int recovery, Vec3 point, BattleObjectData& btl_data);
    /// Keeps the gauges of bosses and raids, and the damage numbers.
    void DeleteUIBeforeBattleResult();

private:
    struct Caches;
    std::unique_ptr<Caches> caches;
};

} // namespace yondel
