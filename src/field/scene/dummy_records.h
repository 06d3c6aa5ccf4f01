#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// Records as a server would send them, for characters that are only shown and for play without a server.
struct DummyRecords {
    /// With the weapons that it comes with.
    static characterinformation_struct MakeDummyCharacter(std::uint64_t code, std::uint32_t gender);
    static field_self_playerinformation_struct MakeDummyPlayer(
        std::uint32_t objectid, std::uint64_t characterCode, std::uint32_t gender, std::string name);
    /// A block with one monster near its origin.
    static block_data_struct MakeDummyNpc(
        std::uint32_t area, std::uint32_t block, std::uint64_t mobCode, std::uint32_t objectId);

    static battle_characterinformation_struct MakeDummyBattlePlayer(
        std::uint32_t objectId, std::uint64_t characterCode, std::uint32_t level, const vector3_direction_struct& pos);
    static battle_monster_struct MakeDummyBattleMonster(
        std::uint32_t objectId, std::uint32_t mobCode, const vector3_direction_struct& pos, std::uint32_t parent = 0);
    static battle_yondel_struct MakeDummyBattleYondel(std::uint32_t objectId, const vector3_direction_struct& pos);
    /// Its characters, monsters and yondels, from a text that comes with the application. Broken lines are left out.
    static void ReadOfflineBattleSettings(battle_initialize_object_struct& st);

    static constexpr std::uint64_t dummyYondelBodyCode = 20000000001;
};

} // namespace yondel
