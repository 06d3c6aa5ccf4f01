#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// How the player comes to a battle that has a regulation.
enum class EntoryStatus {
    None,
    Host,  // he has met it
    Guest, // a member of his party has
    Memories,
    Raid
};

struct RegulationBattle {
    std::uint64_t regulationId = 0;
    EntoryStatus entoryStatus = EntoryStatus::None;
    std::uint32_t accountId = 0; // of who has met it, for a guest
    std::uint32_t battleId = 0;  // its code in the master data
    std::string monsterInfoTitle;
};

struct RaidBattle {
    Row<RaidData> raidData;
    std::uint32_t objectId = 0;
    bool canBattle = false;
};

} // namespace yondel
