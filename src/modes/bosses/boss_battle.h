#pragma once
#include "modes/bosses/boss_info.h"
#include "net/hearing.h"
#include "protocol/battle_forward.h"
#include "protocol/structs_forward.h"

#include <map>

namespace yondel {

class BattleObjectData;

/// The timer of a battle against a boss, and the score as the client counts it until the server sends the result.
class BossBattle : public Listening {
public:
    explicit BossBattle(BossSelection& selection) : selection(selection) {}

    std::uint64_t LimitTime = 0;     // milliseconds; 0 once the timer has been started
    std::uint64_t BattleEndTime = 0; // in the server's time
    bool IsTimerEnabled = false;
    std::uint32_t BattleTotalScore = 0;

private:
    void Listen() override;
    void TimerSet(BossType kind, std::uint64_t lastTime);
    void TimerStart(std::uint64_t endTime);
    void TimerPause(std::uint64_t pauseTime, std::uint64_t endTime);
    void RcvBattlePlayerReturn(const A2C_battle_player_return& message);
    void ActivateScoreCounter(BossType kind, std::uint32_t damagePoint);

    void OnRecvDamageNotify(const battle_damage_struct& damage);
    void OnRecvConditionDamageNotify(const battle_condition_damage_struct& damage);
    void ReflectUnknownTargetDamages();
    bool IsScoreTarget(const BattleObjectData& target) const;
    void AddBossDamage(const BattleObjectData& target, std::int32_t damage);

    BossSelection& selection;
    bool isLegendary = false;
    float pointRate = 1;
    std::uint64_t bossCharacterCode = 0;
    // Damage to targets that the battle hasn't created yet, by their object ids.
    std::map<std::uint32_t, std::vector<std::int32_t>> unknownTargetDamages;
};

} // namespace yondel
