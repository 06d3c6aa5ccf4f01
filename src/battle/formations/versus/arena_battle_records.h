#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/structs_forward.h"

namespace yondel {

/// A member of an arena team; with the code 0 the place is empty.
struct ArenaBattleCharacterInfo {
    explicit ArenaBattleCharacterInfo(const arena_character_struct& character);

    std::uint32_t SerialId = 0, Level = 0;
    std::uint64_t CharacterCode = 0;
    std::uint32_t Gender = 0, Bp = 0;
    Row<masterdata::CharacterData> CharacterData;
};

/// A past battle of the arena.
struct ArenaBattleHistoryInfo {
    explicit ArenaBattleHistoryInfo(const arena_battle_history_struct& battle);

    std::string BattleTimeString;
    bool IsAttackWon = false;
    std::string AttackerName;
    std::uint32_t AttackerRank = 0;
    std::vector<ArenaBattleCharacterInfo> AttackerCharacterList;
    std::string DefenderName;
    std::uint32_t DefenderRank = 0;
    std::vector<ArenaBattleCharacterInfo> DefenderCharacterList;
};

} // namespace yondel
