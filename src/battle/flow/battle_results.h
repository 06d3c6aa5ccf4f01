#pragma once
#include "battle/battle_result.h"
#include "net/hearing.h"

#include "engine/routine.h"

namespace yondel {

class BattleManager;

/// Receives the results of a battle and the timers of its mode. The last result of a frame is presented in the battle's
/// update; when the player has closed it, the battle is left, or goes on after a revival.
class BattleResults final : public Listening {
public:
    explicit BattleResults(BattleManager& battle) : battle(battle) {}
    ~BattleResults() override { BattleResultCoroutine.Stop(); }

    void UpdateResult();
    /// Drops the result that is reserved or being presented.
    void Discard();

private:
    void Listen() override;
    void ListenToTimers();
    void Reserve(std::optional<BattleResult> result);
    void AddBossBattleResult(
        std::uint32_t resultType, std::uint32_t highestdamagePoint, std::uint32_t damagePoint, bool isLegendary);
    void StopBattleResultProcess();
    void TellTheMode(const BattleResult& result);
    Routine Present(BattleResult result);

    BattleManager& battle;
    bool isReserved = false;
    std::optional<BattleResult> reserved; // holds no result when the server has ended the battle without one
    Running BattleResultCoroutine;
    bool hasPresented = false;
};

} // namespace yondel
