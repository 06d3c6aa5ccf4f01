#include "testworld/yondel/battle_rooms_world.h"

#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "protocol/enums.h"
#include "protocol/quests.h"
#include "protocol/yondel_battle.h"
#include "testworld/clock.h"
#include "testworld/memory.h"
#include "testworld/yondel/battle_world.h"

namespace yondel {

namespace {

using World = BattleRoomsWorld;
namespace Status = enum_yondelbattle_room_status;
namespace MemberStatus = enum_yondelbattle_room_member_status;

const WorldPiece::Joins<World> joins;

constexpr std::uint64_t minute = 60'000;
const std::string corinsKey = "M0SS42", ownKey = "K7QX2M", battleKey = "WATCH042";

} // namespace

World::BattleRoomsWorld(TestWorld& in) : WorldPiece(in)
{
    corinsRoom = {.roomid = 7,
        .roomkey = corinsKey,
        .roomname = "All are welcome",
        .status = Status::active,
        .ownerid = corin,
        .maxmember = 4,
        .gamecode = teamMatch,
        .optionvalue = {1, 0, 1},
        .members = {MemberOf(corin)}};
    corinsRoom.members[0].selectteam = 2;
    ServeMenu();
    ServeLoadouts();
    ServeSearch();
    ServeRoom();
}

void World::OnEnter()
{
    constexpr std::uint64_t story = 1, yondelBattle = 72;
    room = {};
    script.Clear();
    if (isOpen)
        world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = yondelBattle, .value = 2}}});
}

void World::Keep(Memory& memory)
{
    memory.Keep("yondel_battles", player, presets);
    memory.Keep("yondel_rest", restedAt);
}

void World::Rest()
{
    constexpr std::uint64_t secondsPerEnergy = 180;
    const std::uint64_t before = std::exchange(restedAt, NowInSeconds()) / secondsPerEnergy;
    const std::uint64_t rested = player.battleenergy + restedAt / secondsPerEnergy - before;
    const std::uint32_t most = OrEmpty(YondelBattleTableHelper::GetLevelData(player.experience)).maxStamina;
    player.battleenergy = static_cast<std::uint32_t>(std::min<std::uint64_t>(rested, most));
}

void World::HavePast()
{
    player.experience = 340;
    player.have_badgecode.push_back(5802);
}

void World::ServeMenu()
{
    world.On<C2A_request_yondelbattle_userdata>([this](const auto&) {
        Rest();
        world.area.Send(A2C_response_yondelbattle_userdata{0, player, presets, openGames});
    });
    world.On<request_yondelbattle_change_equipment_badge>([this](const auto& request) {
        const std::uint32_t result = std::ranges::count(player.have_badgecode, request.badgecode) != 0 ? 0 : 1;
        if (result == 0) player.equipment_badgecode = request.badgecode;
        world.area.Send(response_yondelbattle_change_equipment_badge{result, player.equipment_badgecode});
    });
}

void World::ServeSearch()
{
    constexpr std::uint32_t pvp = 1, conquestInRooms = 6, teams = 1;
    world.On<C2A_request_yondelbattle_room_search>([this](const auto& request) {
        A2C_response_yondelbattle_room_search reply;
        if (request.createparam.gametype == pvp && request.createparam.gamemode == conquestInRooms)
            reply.createparam.push_back({.gamecode = corinsRoom.gamecode,
                .roomid = corinsRoom.roomid,
                .roomkey = corinsKey,
                .roomname = corinsRoom.roomname,
                .name = "Corin",
                .rolecode = mediumRole,
                .member = std::uint32_t(corinsRoom.members.size()),
                .maxmember = corinsRoom.maxmember});
        world.area.Send(reply);
    });
    world.On<C2A_request_yondelbattle_battle_search>([this](const auto& request) {
        A2C_response_yondelbattle_battle_search reply;
        if (request.searchparam.gametype == pvp && request.searchparam.gamemode == teams)
            reply.battles.push_back({.battlekey = battleKey,
                .gamecode = duel,
                .begintime = Now() - minute,
                .teamnames = {"Wren's crew", "The Moss Guard"},
                .players = 4});
        world.area.Send(reply);
    });
    world.On<C2A_request_yondelbattle_battle_visit>([this](const auto& request) {
        if (request.battlekey == battleKey) return world.Piece<YondelBattleWorld>().Show(duel);
        world.area.Send(A2C_response_yondelbattle_battle_visit{
            std::uint32_t(enum_result_state::error_yondelbattle_nonbattle), request.battlekey});
    });
}

yondelbattle_room_member_struct World::MemberOf(std::uint32_t account) const
{
    Member member{.worldid = 1,
        .accountid = account,
        .name = account == corin ? "Corin" : "Runa",
        .rolecode = mediumRole,
        .experience = 900,
        .battleenergy = 20,
        .equipment_badgecode = 5803,
        .status = MemberStatus::active};
    if (account != self) return member;
    member.name = world.Visitor().name;
    member.rolecode = presets.at(player.use_presetno).rolecode;
    member.experience = player.experience;
    member.battleenergy = player.battleenergy;
    member.use_presetno = player.use_presetno;
    member.equipment_badgecode = player.equipment_badgecode;
    return member;
}

void World::Enter(yondelbattle_room_struct next)
{
    room = std::move(next);
    room.limittime = Now() + 10 * minute;
    world.area.Send(T2C_yondelbattle_room_join{room});
}

void World::TellRoom()
{
    if (IsInRoom()) world.area.Send(T2C_yondelbattle_room_update{room});
}

void World::Join(std::uint32_t account)
{
    room.members.push_back(MemberOf(account));
    TellRoom();
}

void World::Leave(std::uint32_t account)
{
    std::erase_if(room.members, [account](const Member& member) { return member.accountid == account; });
    TellRoom();
}

yondelbattle_room_member_struct& World::Self() { return *std::ranges::find(room.members, self, &Member::accountid); }

void World::Say(std::uint32_t account, const std::string& text)
{
    if (IsInRoom()) world.area.Send(T2C_yondelbattle_chat_notify{0, account, text});
}

void World::ServeRoom()
{
    world.On<C2A_request_yondelbattle_create_roomkey>([this](const auto& request) {
        world.area.Send(A2C_response_yondelbattle_create_roomkey{request.gamecode, ownKey});
    });
    world.On<C2A_request_yondelbattle_room_create>([this](const auto& request) {
        const auto& wish = request.createparam;
        if (const std::uint32_t result = Refusal(); result != 0)
            return world.area.Send(A2C_response_yondelbattle_room_create{result, wish});
        if (wish.gamecode == tutorial) return world.Piece<YondelBattleWorld>().Begin(tutorial);
        Enter({.roomid = 8,
            .roomkey = ownKey,
            .roomname = wish.roomname,
            .status = Status::active,
            .ownerid = self,
            .maxmember = std::max(wish.maxmember, 1u),
            .gamecode = wish.gamecode,
            .optionvalue = wish.optionvalue,
            .members = {MemberOf(self)}});
        if (wish.maxmember > 1)
            script.Later(2000, [this] {
                if (!IsInRoom()) return;
                Join(runa);
                Say(runa, "Hello! May I join you?");
                script.Later(1500, [this] {
                    const auto member = std::ranges::find(room.members, runa, &Member::accountid);
                    if (member == room.members.end()) return;
                    member->status = MemberStatus::readyok;
                    TellRoom();
                });
            });
    });
    world.On<C2A_request_yondelbattle_room_join>([this](const auto& request) {
        if (request.roomkey != corinsKey)
            return world.area.Send(A2C_response_yondelbattle_room_join{
                std::uint32_t(enum_result_state::error_yondelbattle_nonroomid), request.roomkey});
        yondelbattle_room_struct joined = corinsRoom;
        joined.members.push_back(MemberOf(self));
        Enter(joined);
    });
    world.On<C2A_request_yondelbattle_quickjoin>([this](const auto& request) {
        Enter({.roomid = 9,
            .roomkey = ownKey,
            .status = Status::active,
            .ownerid = corin,
            .maxmember = 2,
            .gamecode = request.gamecode,
            .optionvalue = {0, 0, 0},
            .members = {MemberOf(corin), MemberOf(self)}});
    });
    world.On<C2T_request_yondelbattle_room_ready>([this](const auto& request) {
        if (!IsInRoom()) return;
        Self().status = request.readystatus;
        TellRoom();
        if (room.ownerid != self) script.Later(3000, [this] { StartAsOwner(); });
    });
    world.On<C2T_request_yondelbattle_room_selectteam>([this](const auto& request) {
        if (!IsInRoom()) return;
        Self().selectteam = request.team;
        world.area.Send(T2C_response_yondelbattle_room_selectteam{0, room.gamecode});
        TellRoom();
    });
    world.On<C2T_yondelbattle_request_set_option>([this](const auto& request) {
        const std::uint32_t result = Refusal();
        if (result == 0) room.optionvalue = request.optionvalue;
        world.area.Send(T2C_yondelbattle_response_set_option{result, room.optionvalue});
    });
    world.On<C2T_request_yondelbattle_room_kick_member>([this](const auto& request) { Leave(request.accountid); });
    world.On<C2T_yondelbattle_room_leave>([this](const auto&) { room = {}; });
    world.On<C2T_request_yondelbattle_room_start>([this](const auto&) {
        if (const std::uint32_t result = Refusal(); result != 0)
            return world.area.Send(T2C_response_yondelbattle_room_start{result});
        Match();
    });
}

/// Starts the battle of a room whose owner is played by the world, as soon as the player is ready.
void World::StartAsOwner()
{
    if (!IsInRoom() || room.status != Status::active || Self().status != MemberStatus::readyok) return;
    for (Member& member : room.members) member.status = MemberStatus::readyok;
    Match();
}

void World::Match()
{
    if (!IsInRoom()) return;
    constexpr std::uint64_t untilBattle = 6000;
    room.status = Status::matching;
    TellRoom();
    matched.clear();
    script.Later(1500, [this] {
        T2C_yondelbattle_pre_matching notice{.starttime = Now() + untilBattle};
        for (const Member& member : room.members)
            notice.players.push_back({.worldid = member.worldid,
                .accountid = member.accountid,
                .name = member.name,
                .teamid = std::max(member.selectteam, 1u),
                .equipment_badgecode = member.equipment_badgecode,
                .connected = 1});
        if (room.gamecode == duel || room.gamecode == freeForAll)
            for (std::uint32_t i = 0; i < room.members.size(); ++i)
                notice.players.push_back({.worldid = 1,
                    .accountid = 301 + i,
                    .name = i == 0 ? "Wren" : "Osk",
                    .teamid = 2,
                    .equipment_badgecode = 5802,
                    .connected = 1});
        if (room.gamecode == freeForAll)
            for (std::uint32_t team = 1; yondelbattle_player_struct & one : notice.players)
                one.teamid = one.accountid == self ? 1 : ++team;
        matched = notice.players;
        world.area.Send(notice);
    });
    script.Later(1500 + untilBattle, [this] {
        if (!IsInRoom()) return;
        world.Piece<YondelBattleWorld>().Begin(room.gamecode, matched);
    });
}

} // namespace yondel
