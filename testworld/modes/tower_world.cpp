/*
 * Plays the server's part for the towers. The map `towers`, keyed by event type, is the state that
 * the request handlers share: skips and victories change it, while status replies and the player's
 * line in the ranking are read from it. A start request ends in Fight, which answers, sets up the
 * battle and hands BattleWorld the callbacks that send the timer and the result. While `refusal`
 * isn't 0, a skip leaves the tower's floor as it was and a start makes no battle.
 */
#include "testworld/modes/tower_world.h"

#include "masterdata/helpers/boss_table_helper.h"
#include "protocol/quests.h"
#include "testworld/battle/battle_world.h"
#include "testworld/clock.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<TowerWorld> joins;

} // namespace

TowerWorld::TowerWorld(TestWorld& in) : WorldPiece(in)
{
    for (const std::uint32_t type : {0, 1, 2})
        towers[type] = {.towercode = type + 1, .event_type = type, .highest_floor = 1, .floor = 1};

    world.On<C2A_request_tower_open_in_session>([this](const auto&) {
        A2C_response_tower_open_in_session reply;
        for (const auto& [type, tower] : towers) reply.schedules.push_back({type, 1, tower.towercode, tower.floor - 1});
        world.area.Send(reply);
    });
    world.On<C2A_request_tower_playerdata>([this](const auto& request) {
        const auto tower = towers.find(request.event_type);
        world.area.Send(tower == towers.end() ? A2C_response_tower_playerdata{enum_result_state::error_tower_schedule}
                                              : A2C_response_tower_playerdata{0, tower->second});
    });
    world.On<C2A_request_tower_skip_floor>([this](const auto& request) {
        tower_playerdata_struct& tower = towers.at(request.event_type);
        if (refusal == 0) {
            tower.floor += request.skipcount;
            tower.enemyhprate.clear();
        }
        world.area.Send(A2C_response_tower_skip_floor{refusal, request.event_type, request.skipcount, tower});
    });
    world.On<C2A_request_tower_battlestart_customteam>([this](const auto& request) {
        world.Piece<BattleWorld>().Send(request.customteam);
        auto& fought = towers.at(request.event_type).characters;
        // Empty slots have the serial 0. A character is listed once, however often it fights.
        for (const battleformation_slot_struct& slot : request.customteam.slots)
            if (slot.serial != 0 && std::ranges::count(fought, slot.serial, &tower_character_struct::serial) == 0)
                fought.push_back({slot.serial, 100});
        Fight(request.event_type, towers.at(request.event_type).floor);
    });
    // The floor comes from the request and not from the tower's progress, so an earlier floor can
    // be played again.
    world.On<C2A_request_tower_select_floor_start>(
        [this](const auto& request) { Fight(request.event_type, request.floor); });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        constexpr std::uint32_t question = 4201;
        if (touch.toobjectid == gatekeeper) world.area.Send(A2C_play_drama{{.code = question}});
    });
    ServeRankings();
}

void TowerWorld::Describe(A2C_area_initialize& start)
{
    if (!hasGatekeeper) return;
    blockobject_struct npc = world.Piece<ObjectsWorld>().Npc(gatekeeper, {16, 0, 10, 235});
    npc.baseinformatin.code = 42003;
    start.areas.blocks.front().blockobjects.push_back(npc);
}

void TowerWorld::Keep(Memory& memory) { memory.Keep("towers", towers); }

void TowerWorld::HavePast()
{
    // Floor 4 is next, and its first enemy is down to 40 per cent. The 125,000 points equal the
    // board's own line, 160,000 - 7 * 5,000, which puts the player seventh.
    towers[0] = {.towercode = 1,
        .highest_floor = 8,
        .floor = 4,
        .total_cleartime = 185'000,
        .total_score = 125'000,
        .enemyhprate = {40, 100}};
    towers[1].highest_floor = towers[1].floor = 3;
}

/// The ranking of the permanent tower. It doesn't contain the player until they have cleared a floor.
RankingBoard::Lines TowerWorld::Players() const
{
    const auto& board = world.Piece<RankingBoard>();
    // Passing the board's own score as `usual` makes the divisor 1, so the others keep their
    // scores. With 133,000 points the player passes the line of 130,000 and is sixth.
    auto lines = board.Standings(static_cast<std::uint32_t>(towers.at(0).total_score), board.Own().score);
    std::erase_if(lines, [](const RankingBoard::Line& line) { return line.score == 0; });
    return lines;
}

void TowerWorld::ServeRankings()
{
    const auto tell = [this](std::uint32_t option, const RankingBoard::Lines& lines) {
        A2C_response_tower_user_ranking reply{option};
        for (const auto& line : lines) {
            // The player's number is that of the floors below their next one. The others' is made
            // up from the rank: rank 1 gives 10, and rank 30 gives 10 - 7 = 3.
            const std::uint32_t floors = line.id == RankingBoard::ownId ? towers.at(0).floor - 1 : 10 - line.rank / 4;
            reply.rankdata.push_back({line.rank, line.id, line.name, line.score, floors, line.guild});
        }
        world.area.Send(reply);
    };
    // `tell` is copied into the handlers, since they outlive this function.
    world.On<C2A_request_tower_user_ranking_range>([this, tell](const auto& ask) {
        tell(ask.optiondata, RankingBoard::Between(Players(), ask.begin_pos, ask.end_pos));
    });
    world.On<C2A_request_tower_user_ranking_select>([this, tell](const auto& ask) {
        const bool hasRanking = ask.towercode == towers.at(0).towercode;
        tell(ask.optiondata, hasRanking ? RankingBoard::With(Players(), ask.accountid) : RankingBoard::Lines());
    });
    world.On<C2A_request_tower_guild_ranking_range>([this](const auto& ask) {
        A2C_response_tower_guild_ranking reply{ask.optiondata};
        for (const auto& line : world.Piece<RankingBoard>().Guilds(ask.begin_pos, ask.end_pos))
            reply.rankdata.push_back({line.rank, line.score, line.guild});
        world.area.Send(reply);
    });
}

void TowerWorld::Fight(std::uint32_t eventType, std::uint32_t floor)
{
    world.area.Send(A2C_response_tower_battlestart{refusal, eventType});
    if (refusal != 0) return;
    BattleWorld& battles = world.Piece<BattleWorld>();
    A2C_battle_initialize start = battles.Start();
    start.battle_base.battlecode = 4203 + eventType;
    // The win callback keeps this reference until the battle ends, so the entry must not be erased
    // meanwhile; adding others to a std::map does it no harm.
    tower_playerdata_struct& tower = towers.at(eventType);
    auto& monsters = start.battle_base.objects.monsters;
    monsters.clear();
    for (const std::uint64_t code : OrEmpty(TowerTableHelper::GetFloorData(tower.towercode, floor)).enemyCodes) {
        // The index gives each enemy its own id and spreads them out: 0 stands at x = 0, 1 at 3
        // and 2 at -3.
        const auto index = static_cast<std::uint32_t>(monsters.size());
        monsters.push_back(
            BattleWorld::Imp(BattleWorld::imp + index, {index % 2 ? 3.0f : -1.5f * float(index), 0, 2.5f, 180}));
        monsters.back().code = code;
    }
    const auto win = [this, &tower, floor] {
        constexpr std::uint64_t score = 8'000, points = Purse::guildPoints + enum_pointitem_type::tower;
        Purse& purse = world.Piece<Purse>();
        purse.Give(points, 20);
        for (const ItemCountData& item :
            OrEmpty(TowerTableHelper::GetFloorRewardData(tower.towercode, floor)).rewardItems) {
            purse.Give(item.code, item.count);
            world.Piece<RewardsWorld>().OnGather(item.code, item.count);
        }
        const std::uint64_t time = Now() - began;
        const auto top = static_cast<std::uint32_t>(TowerTableHelper::GetAllFloorData(tower.towercode).size());
        tower.clear_top_floor |= floor == top;
        // Progress never goes back here: after floor 6 of 10 the next is 7, after floor 10 it
        // stays 10, and floor 1 won again with 3 as the next leaves 3.
        tower.floor = std::max(tower.floor, std::min(floor + 1, top));
        tower.highest_floor = std::max(tower.highest_floor, tower.floor);
        tower.enemyhprate.clear();
        // Braced values are evaluated from left to right, and each += both stores the new total
        // and puts it in the message, so nothing else may add the time or score again.
        world.area.Send(A2C_towerbattle_result_win{tower.towercode, floor,
            {time, tower.total_cleartime += time, score, tower.total_score += score, {}, {}, true}});
    };
    // `began` is set when the battle starts, so the time measured in `win` leaves out what comes
    // between the request and that moment. Defeat changes no record, and the floor can be tried
    // again.
    battles.Begin(start, {.onStart = [this] { world.area.Send(A2C_tower_timer_start{began = Now()}); },
                             .onWin = win,
                             .onLose = [this, code = tower.towercode,
                                           floor] { world.area.Send(A2C_towerbattle_result_lose{code, floor}); },
                             .endsWithLast = true});
}

} // namespace yondel
