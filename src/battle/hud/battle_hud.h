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

/// All that the battle asks of its screen (UIBattleMain) and of the window of its end (UIBattleFinish). What is asked
/// of a window that doesn't exist is not done.
namespace BattleHud {

bool Exists();
/// Without opening it.
void Create();
/// Ends when it is open and has its players, or can't be made.
Routine Open(std::vector<battle_playerinformation_struct> players, bool isVisitor);
void Close();
void DisableActionPallet(std::uint32_t uiDisableType, std::uint32_t battleCode);
/// With none the bar is hidden.
void SetBossHpBar(BattleObjectData* boss);
/// As the opening begins: CheckButtonEffect of the pallet, and both panels of passive skills.
void CheckButtonEffect();
void SetupPassiveSkillEffects();

void SetupInformation(const std::string& clearMissionText);
void SetupWave(std::uint32_t currentWave, std::uint32_t maxWave);
void OnUpdateBoostItem(std::uint32_t result, std::uint64_t itemCode, std::uint32_t effectType, std::uint32_t value);
void ReceiveAnotherPlayerJoin(const battle_playerinformation_struct& player, std::uint64_t characterCode);
void ReceiveAnotherPlayerVisit(const battle_playerinformation_struct& player);
/// A fighter or a visitor.
void ReceiveAnotherPlayerLeave(const battle_playerinformation_struct& player);
void DontEscapeReceiveAnotherPlayerJoin();
void OnEnigmaCharacterNotAvailable();

/// What the window of the end says when its presentation is over.
struct FinishAnswer {
    bool IsWin = true;
    bool recovers = false; // its Response
};
/// Opens the window of the end, sets it up for this result and waits while it moves. Afterwards it is closed after a
/// win or a raid, and its effects are deleted after a win or a loss.
RoutineOf<FinishAnswer> ShowFinish(BattleResult result);

} // namespace BattleHud

/// The gauges, indicators and numbers that follow the fighters, with their caches. The battle's manager has one.
class BattleHeadUps {
public:
    BattleHeadUps();
    ~BattleHeadUps();

    void MakeCharacterHP(BattleObjectData& target);
    void MakeBossCharacterHP(BattleObjectData& target);
    void MakeRaidCoreHP(BattleObjectData& target);
    void MakeRaidPartsHP(BattleObjectData& target);
    void MakeCharacterIndicator(BattleObjectData& target);
    /// Its indicator, and the gauge that goes with that.
    void MakeYondelCharacterIndicator(BattleObjectData& target);
    /// At most 32 numbers exist; with all of them showing the last one is taken again.
    void MakeDamage(int damage, int damage_attribute, WeakType weak_type, std::optional<ATTRIBUTE> attribute,
        Vec3 point, BattleObjectData& btl_data, BattleObjectData* atk_data);
    void MakeRecovery(int recovery, Vec3 point, BattleObjectData& btl_data);
    /// The gauges of bosses and raids stay, and so do the numbers.
    void DeleteUIBeforeBattleResult();

private:
    struct Caches;
    std::unique_ptr<Caches> caches;
};

} // namespace yondel
