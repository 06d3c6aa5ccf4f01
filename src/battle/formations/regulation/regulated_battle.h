#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// How the player got to a battle that has a regulation.
enum class EntoryStatus {
    None,
    Host,  // the player has encountered the battle
    Guest, // a member of the player's party has encountered the battle
    Memories,
    Raid
};

struct RegulationBattle {
    std::uint64_t regulationId = 0;
    EntoryStatus entoryStatus = EntoryStatus::None;
    std::uint32_t accountId = 0; // for guests: the account that has encountered the battle
    std::uint32_t battleId = 0;  // the battle's code in the master data
    std::string monsterInfoTitle;
};

struct RaidBattle {
    Row<RaidData> raidData;
    std::uint32_t objectId = 0;
    bool canBattle = false;
};

} // namespace yondel
