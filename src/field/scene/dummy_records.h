#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// Makes records like those that servers send, for characters that are only displayed and for play without a server.
struct DummyRecords {
    /// Makes a character with its default weapons.
    static characterinformation_struct MakeDummyCharacter(std::uint64_t code, std::uint32_t gender);
    static field_self_playerinformation_struct MakeDummyPlayer(
        std::uint32_t objectid, std::uint64_t characterCode, std::uint32_t gender, std::string name);
    /// Makes a block with one monster near its origin.
    static block_data_struct MakeDummyNpc(
        std::uint32_t area, std::uint32_t block, std::uint64_t mobCode, std::uint32_t objectId);

    static battle_characterinformation_struct MakeDummyBattlePlayer(
        std::uint32_t objectId, std::uint64_t characterCode, std::uint32_t level, const vector3_direction_struct& pos);
    static battle_monster_struct MakeDummyBattleMonster(
        std::uint32_t objectId, std::uint32_t mobCode, const vector3_direction_struct& pos, std::uint32_t parent = 0);
    static battle_yondel_struct MakeDummyBattleYondel(std::uint32_t objectId, const vector3_direction_struct& pos);
    /// Reads characters, monsters and yondels from a text file of the application. Skips lines that it can't read.
    static void ReadOfflineBattleSettings(battle_initialize_object_struct& st);

    static constexpr std::uint64_t dummyYondelBodyCode = 20000000001;
};

} // namespace yondel
