#pragma once
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include <map>

namespace yondel {

/// A dungeon of two difficulties, with three rooms that tests use and many others, a light dungeon, which needs no
/// team, and an elite one. Each battle with the boss takes half of its health.
class DungeonWorld : public WorldPiece {
public:
    static constexpr std::uint32_t vault = 1001, grotto = 1002, hardVault = 1003, elite = 5711, boss = 571,
                                   mediumBoss = 572;
    static constexpr std::uint32_t openRoom = 21, lockedRoom = 22, fullRoom = 23;
    static constexpr std::uint64_t ticket = 8000570001, blessing = 8000570002;
    explicit DungeonWorld(TestWorld& world);
    void Update() override { script.Run(); }

    struct Room {
        std::uint32_t code = vault;
        std::string name, password;
        std::uint64_t minutes = 30; // for which the room is open, from the moment when it is first shown or entered
        std::vector<instancedungeon_account_data_struct> members{};
        std::uint64_t end = 0;
        /// When the room closes. A few minutes before that, its members open it anew.
        std::uint64_t End();
    };
    std::map<std::uint32_t, Room> rooms;
    /// Another player joins the player's room.
    void Join(std::uint32_t accountId, const std::string& name);

private:
    void ServeRooms();
    void ServeRun();
    void ServeElite();
    std::vector<instancedungeon_list_struct> List(std::uint32_t code, const std::string& keyword);
    /// Create and Enter return the result, and on success move the player into the room.
    std::uint32_t Create(const instancedungeon_create_struct& wish, const battleformation_struct& team);
    std::uint32_t Enter(
        std::uint32_t code, std::uint32_t roomId, const std::string& password, const battleformation_struct& team);
    void OnArrived();
    bool IsInside() const; // the dungeon of ownRoom
    void PlanEnd();
    /// Leads the player out when the time is up; after their battle, if they are in one.
    void EndRun();
    instancedungeon_information_struct Information() const;

    Script script;
    std::uint32_t ownRoom = 0;
    battleformation_struct ownTeam;
    std::uint64_t runEnd = 0, blessingEnd = 0;
    float bossHp = 1;
    std::uint64_t rival = 0; // the code of the monster that the player fights or fought last
    bool isNew = false, hasFought = false, isHoundBeaten = false;
};

} // namespace yondel
