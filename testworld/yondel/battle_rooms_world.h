#pragma once
#include "protocol/structs.h"
#include "testworld/clock.h"
#include "testworld/script.h"
#include "testworld/test_world.h"

namespace yondel {

/// The rooms for battles of yondels. Runa joins the player's own room, greets them and gets ready. A start leads into
/// the one battle that the small world has.
class BattleRoomsWorld : public WorldPiece {
public:
    static constexpr std::uint32_t self = 1, runa = 271, corin = 200;
    static constexpr std::uint32_t duel = 5010001, freeForAll = 5010004, teamMatch = 5010006, hunt = 5020001,
                                   greatHunt = 5020002, closedHunt = 5020003, shootingRange = 5020007,
                                   tutorial = 5030000;
    static constexpr std::uint64_t mediumRole = 3'002'000'101;
    explicit BattleRoomsWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override { script.Run(); }
    void Keep(Memory& memory) override;
    void HavePast() override;

    /// Whether the story has unlocked these battles.
    bool isOpen = true;
    yondelbattle_userdata_struct player{
        .use_presetno = 0, .battleenergy = 15, .equipment_badgecode = 5801, .have_badgecode = {5801}};
    std::vector<std::uint32_t> openGames{
        duel, freeForAll, teamMatch, hunt, greatHunt, closedHunt, shootingRange, tutorial};
    /// The loadouts that the player has saved, by slot.
    std::vector<yondelbattle_equipment_preset_struct> presets;
    /// Adds the player's current loadout to a fighter.
    yondelbattle_yondel_struct Yondel(yondelbattle_baseinformation_struct fighter);
    /// The result for the next request for a room, a change or a start; 0 allows it.
    std::uint32_t refusal = 0;

    yondelbattle_room_struct room; // the player's room; without members if the player is in none
    bool IsInRoom() const { return !room.members.empty(); }
    void Join(std::uint32_t account);
    void Leave(std::uint32_t account);
    void TellRoom();
    yondelbattle_room_member_struct& Self();

private:
    using Member = yondelbattle_room_member_struct;
    void ServeMenu();
    void ServeLoadouts();
    void ServeSearch();
    void ServeRoom();
    Member MemberOf(std::uint32_t account) const;
    void Enter(yondelbattle_room_struct next);
    void Say(std::uint32_t account, const std::string& text);
    void StartAsOwner();
    /// Gives back the energy that has returned since the last call.
    void Rest();
    void Match();
    std::uint32_t Refusal() { return std::exchange(refusal, 0); }

    yondelbattle_room_struct corinsRoom;
    std::vector<yondelbattle_player_struct> matched; // the players of the next battle
    Script script;
    std::uint64_t restedAt = NowInSeconds();
};

} // namespace yondel
