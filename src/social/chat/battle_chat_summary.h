#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/date_time.h"

#include <map>

namespace yondel {

class ChatLogModel;

/// Sums up what a battle's messages say, and writes it to the chat's battle log at the end.
class BattleChatSummary {
public:
    /// From the entry into an area on; each battle begins anew, and its end is the end of counting.
    void StartCounting() { isCounting = true; }
    void Begin();
    void End(ChatLogModel& log);
    void Add(const battle_damage_struct& hit);
    void Add(const battle_condition_damage_struct& hit);

private:
    bool isCounting = false;
    DateTime startBattleTime;
    std::int64_t totalConditionDamage = 0;              // to enemies, whoever caused it
    std::map<std::uint32_t, std::int64_t> damageTotals; // by the objects of the player's characters
};

} // namespace yondel
