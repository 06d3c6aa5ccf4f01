/*
 * Gives each outcome of a battle its own plain struct and joins them in one variant, so whoever
 * receives a BattleResult has to ask which alternative it holds before reading the data. A
 * default-made BattleResult is a DataResultWin with empty lists, because that type stands first in
 * the variant; reordering the alternatives changes this and their indices.
 */
#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include <variant>

// The ways in which a battle can end, with their data.

namespace yondel {

struct DataResultWin {
    std::uint32_t effectid = 0;
    std::vector<bonus_value_struct> gotExps, gotGolds;
    std::vector<result_item_struct> gotItems, gotPartyBonusItems, overItems;
    std::vector<result_character_param_struct> resultCharacters;
    drama_struct drama;
    characterinformation_struct dropmonster; // the monster that offers to join
    std::uint64_t formation = 0;
};

struct DataResultLose {
    std::uint32_t type = 0; // enum_battle_losetype
    std::uint32_t recover_expense = 0, timeout = 0;
};

struct DataRaidBattleResult {
    // Kept as a plain number, like the type in DataResultLose, so a result nobody filled in reads
    // as 0.
    std::uint32_t result = 0; // enum_raid_battle_result_type
};

struct DataDailyBossBattleResult {
    std::uint32_t damagePoint = 0, highestdamagePoint = 0;
    bool isWin = false, isTimeUp = false, isLegendary = false;
};

struct DataTowerBattleResult {
    std::uint32_t towerCode = 0, floor = 0;
    towerbattle_result_struct resultStruct;
    bool isWin = false;
};

struct DataWarBattleResult {
    std::vector<war_character_struct> alreadyDead, dead, live;
    std::uint32_t hpDecrease = 0, score = 0;
    bool isWin = false;
};

struct DataArenaBattleResult {
    std::uint32_t CurrentScore = 0, EarnedScore = 0;
    bool isWin = false;
};

using BattleResult = std::variant<DataResultWin, DataResultLose, DataRaidBattleResult, DataDailyBossBattleResult,
    DataTowerBattleResult, DataWarBattleResult, DataArenaBattleResult>;

} // namespace yondel
