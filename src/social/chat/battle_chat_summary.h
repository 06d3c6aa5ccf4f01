#pragma once
#include "core/common.h"
#include "protocol/structs_forward.h"

#include "engine/date_time.h"

#include <map>

namespace yondel {

class ChatLogModel;

/// Adds up the damage of a battle, and writes a summary to the chat's battle log at the end.
class BattleChatSummary {
public:
    /// Call when the player enters an area. The sums start at 0 in each battle, and counting stops at the battle's end.
    void StartCounting() { isCounting = true; }
    void Begin();
    void End(ChatLogModel& log);
    void Add(const battle_damage_struct& hit);
    void Add(const battle_condition_damage_struct& hit);

private:
    bool isCounting = false;
    DateTime startBattleTime;
    std::int64_t totalConditionDamage = 0;              // the damage of conditions to enemies, whoever caused them
    std::map<std::uint32_t, std::int64_t> damageTotals; // the damage by each of the player's characters, by object id
};

} // namespace yondel
