/*
 * Answers the client's requests about a war between two groups and keeps the war's state in
 * memory. ServeMenu handles the menus and ServeField the meadow, where a touch on a defender leads
 * to a request for a team, then to Fight and its outcome. Group, Ranking and Members work out
 * their figures from score and fallen at each call, so a win shows in the next reply without any
 * further update. A win only sets hasNews: the report, and with it the end of a round, waits until
 * the client has finished loading an area.
 */
#include "testworld/modes/war_world.h"

#include "protocol/field.h"
#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/clock.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<WarWorld> joins;

constexpr std::uint64_t hour = 3'600'000, brennasCode = 60134000103;
constexpr std::uint32_t hardy = 3401, front = 1, lastRound = 3, defenders = 5;

// The serial also chooses the code, in steps of 100: serial 1 gives brennasCode itself, serial 3
// gives 60134000303.
war_character_struct Fighter(std::uint32_t serial, float hp)
{
    return {serial, hp, 0, 20, brennasCode + 100 * (serial - 1), 0};
}

// OnWin picks characters from this list by position, so the order matters: the one without health
// must stay at index 1.
war_deck_detail_struct Deck()
{
    return {{4200}, {FormationsWorld::Team(1, FormationsWorld::wedge, {1, 2, 3})},
        {Fighter(1, 100), Fighter(2, 0), Fighter(3, 60), Fighter(1, 100)}};
}

std::vector<war_species_information_struct> Species()
{
    return {{2, 91'000, 1}, {1, 84'000, 2}, {4, 31'500, 3}, {3, 28'000, 4}};
}

// Sets the defenders in a row, 9 apart: index 0 stands at x = -16, index 4 at x = 20. The mini map
// and the meadow both use this, so a figure stands where the map shows it.
vector3_direction_struct PlaceOf(std::uint32_t index) { return {-16 + 9.f * float(index), 0, 12, 180}; }

} // namespace

WarWorld::WarWorld(TestWorld& in) : WorldPiece(in)
{
    ServeMenu();
    ServeField();
}

void WarWorld::OnEnter()
{
    constexpr std::uint64_t story = 1, war = 70;
    // The value has bit 40 set, so the 1 must be 64 bits wide before it is shifted.
    if (isOpen)
        world.area.Send(
            A2C_request_flag{.flagcategory = story, .flags = {{.index = war, .value = std::int64_t{1} << 40}}});
}

// Any id but hillFolk gives the Wood Folk. With only defender 0 beaten, four stand and the last
// two figures are 8 and 15. The subtraction is unsigned, so fallen must not hold more than five
// entries.
war_group_information_struct WarWorld::Group(std::uint32_t id) const
{
    if (id == hillFolk) return {id, 1, "The Hill Folk", 1, 4360 + score, 12, 15};
    const auto standing = defenders - static_cast<std::uint32_t>(fallen.size());
    return {id, 2, "The Wood Folk", 2, 6100, 2 * standing, 3 * defenders};
}

RankingBoard::Lines WarWorld::Ranking() const
{
    return world.Piece<RankingBoard>().Standings(static_cast<std::uint32_t>(score), firstScore);
}

// Four battles are on record but battles.count is 1, because it counts the current round alone and
// EndRound clears it.
void WarWorld::HavePast()
{
    wins = 3;
    losses = battles.count = 1;
    score = firstScore;
}

// The rank is looked up anew in the whole ranking, so it moves with the score. The call of front()
// needs the player's own line to be found there.
war_player_record_struct WarWorld::Record() const
{
    return {wins, losses, RankingBoard::With(Ranking(), {RankingBoard::ownId}).front().rank};
}

// Players 6 to 10 of the board are the Hill Folk, 1 to 5 the Wood Folk. The order of the result
// matters: a Wood Folk member's index is the key in fallen, the value of attacked and the offset
// from firstDefender.
std::vector<war_group_member_struct> WarWorld::Members(std::uint32_t group) const
{
    std::vector<war_group_member_struct> members;
    const RankingBoard::Lines ranking = Ranking();
    const std::uint32_t alive = group == hillFolk ? 3 : 2;
    for (const auto& line :
        world.Piece<RankingBoard>().Players(group == hillFolk ? 6 : 1, group == hillFolk ? 10 : 5)) {
        // The size before push_back is the new member's index, so the ids run from 10 for the Hill
        // Folk and from 20 for the Wood Folk.
        const auto index = std::uint32_t(members.size()), id = group * 10 + index;
        const bool isDown = group == hillFolk ? index == 0 : fallen.contains(index);
        // Score and rank come from the ranking. The result is dereferenced without a test, so the
        // ranking must contain each player whom Players returns.
        const auto place = std::ranges::find(ranking, line.id, &RankingBoard::Line::id);
        members.push_back({id, group, {line.id, 30, line.name}, {20, 141 + index},
            {line.guild.guild_id, line.guild.guild_name, 0, std::uint32_t(line.guild.flag_id)}, place->score,
            {4 - index, index, place->rank}, {id, 0, index < 2 ? hardy : 0, 0, isDown}, {isDown ? 0 : alive, 3},
            4000 + 100 * index});
    }
    return members;
}

war_mini_map_information_struct WarWorld::MapOf(std::uint32_t group) const
{
    war_mini_map_information_struct map{1, Group(group)};
    for (std::uint32_t i = 0; const auto& member : Members(group)) {
        const auto [live, total] = member.chara_count_info;
        map.objects.push_back({PlaceOf(i), {1, 1, 1}, member.defense_player_id, i + 1, live == 0,
            member.effect.passive_code, live, total, member.account_info.account_name});
        ++i;
    }
    // One more object that belongs to no player: it has only a place, a scale and an effect.
    map.objects.push_back({.pos_dir = {0, 0, 30, 20}, .scale = {30, 1, 1}, .effect_id = 1});
    return map;
}

void WarWorld::ServeMenu()
{
    world.On<C2A_request_war_top_information>([this](const auto&) {
        // The phase changes before the reply is built, so the same answer already carries the
        // round and the groups.
        if (movesOn && !defense.empty()) phase = enum_war_phase::battle;
        constexpr std::uint64_t halfMinute = 30'000;
        const bool beginsSoon = movesOn && phase == enum_war_phase::entry;
        // A fixed endTime wins. Otherwise, while entry is open and movesOn is set, the end is the
        // next full half minute: at 95,000 it is 120,000, and at exactly 90,000 also 120,000, so
        // it always lies ahead.
        const std::uint64_t end = endTime.value_or(beginsSoon ? (Now() / halfMinute + 1) * halfMinute : Now() + hour);
        A2C_response_war_top_information top{.war_code = 1,
            .is_entry = !defense.empty(),
            .time_information = {end, end, end, EndOfSeason() - 7 * 24 * hour, EndOfSeason()},
            .phase = phase,
            .deck_data = defense,
            .self_score = score,
            .self_record = Record()};
        // During entry these fields keep their defaults.
        if (phase == enum_war_phase::battle) {
            top.round = round;
            top.species_info = Species();
            top.self_group_info = {Group(hillFolk)};
            top.enemy_group_info = {Group(woodFolk)};
        }
        world.area.Send(top);
    });
    world.On<C2A_request_war_update_defense_deck>([this](const auto& request) {
        // When refused, the old teams stay, and the reply returns them along with the error code.
        if (refusal == 0) defense = request.deck_data;
        world.area.Send(A2C_response_war_update_defense_deck{refusal, defense});
    });
    world.On<C2A_request_war_ranking>([this](const auto& ask) {
        A2C_response_war_ranking reply;
        const bool ofGuilds = ask.request_ranking_type == enum_war_ranking_type::guild;
        const RankingBoard::Lines ranking = ofGuilds ? world.Piece<RankingBoard>().guilds : Ranking();
        // The list of players 1 to 5 is captured by value, so it is fetched once and not for each
        // line. They are the same five whom Members gives to the Wood Folk, and 2 equals woodFolk.
        // Lines of guilds get 2 as well.
        const auto isElf = [&, first = world.Piece<RankingBoard>().Players(1, 5)](std::uint32_t id) {
            return ofGuilds || std::ranges::count(first, id, &RankingBoard::Line::id) != 0;
        };
        for (const auto& line : RankingBoard::Between(ranking, 1, ask.ranking_max_count))
            reply.ranking_data.push_back({isElf(line.id) ? 2u : 1u, line.rank, line.score, ofGuilds ? 0 : line.id,
                line.name, line.guild.guild_id, line.guild.guild_name, line.guild.flag_id});
        world.area.Send(reply);
    });
    world.On<C2A_request_war_group_member>(
        [this](const auto& ask) { world.area.Send(A2C_response_war_group_member{Members(ask.group_id)}); });
    world.On<C2A_request_war_defense_deck_information>(
        [this](const auto&) { world.area.Send(A2C_response_war_defense_deck_information{Deck()}); });
    world.On<C2A_request_war_mini_map>(
        [this](const auto&) { world.area.Send(A2C_response_war_mini_map{MapOf(woodFolk), MapOf(hillFolk)}); });
    world.On<C2A_request_war_battle_log>([this](const auto& ask) {
        const bool attacks = ask.filter == enum_war_battle_log_filter::attackers;
        // The filter only swaps the sides: with attackers, the Hill Folk attack the Wood Folk.
        const std::uint32_t from = attacks ? hillFolk : woodFolk, to = attacks ? woodFolk : hillFolk;
        A2C_response_war_battle_log reply{ask.filter, 1, ask.round, attacks ? 1u : 2u, Group(from), Group(to)};
        const auto side = [](const war_group_member_struct& member) -> war_battle_log_player_information_struct {
            return {member.account_info.account_id, member.account_info.account_name, 120, member.guild_info,
                {Fighter(1, 0)}, {Fighter(2, 0)}, {Fighter(3, 0.6f)}};
        };
        // Only round 1 has entries; other rounds get an empty log. The three battles lie an hour
        // apart, newest first: attackers 0, 0 and 1 meet defenders 0, 1 and 2.
        for (std::uint32_t i = 0; i < 3 && ask.round == 1; ++i)
            reply.logs.push_back({Now() - i * hour, i % 2, side(Members(from)[i / 2]), side(Members(to)[i]), 1});
        world.area.Send(reply);
    });
}

bool WarWorld::IsAtTheFront() const { return world.Piece<Away>().Area() == front; }

void WarWorld::ServeField()
{
    world.On<C2A_request_war_start>([this](const auto&) {
        // Away supplies the message of the plain meadow, and SendWarArea turns it into that of the
        // war.
        world.Piece<Away>().Go(front, [this](const A2C_area_initialize& meadow) { SendWarArea(meadow); });
    });
    world.On<C2A_request_war_exit_area>([this](const auto&) { world.Piece<Away>().Return(); });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        if (!IsAtTheFront() || touch.toobjectid - firstDefender >= defenders) return;
        // Kept for Fight, since the answer with the team doesn't say which defender was touched
        // here. Object 5803 gives index 2. A beaten defender is noted too, but brings no request
        // for a team.
        attacked = touch.toobjectid - firstDefender;
        if (!fallen.contains(attacked))
            world.area.Send(A2C_request_war_team_confirm{{touch.toobjectid, "", 4, 900, Deck(), {hardy}}});
    });
    world.On<C2A_response_war_team_confirm>([this](const auto& answer) { Fight(answer.customteam); });
    world.On<C2A_end_area_initialize>([this](const auto&) {
        // The exchange clears the flag at once, so each win is reported a single time, however
        // often areas are loaded. Update runs the script that holds the delayed call.
        if (std::exchange(hasNews, false)) script.Later(4000, [this] { Report(); });
    });
}

// The battle and its leader are counted at the start, so a defeat uses up a battle too.
void WarWorld::Fight(const battleformation_struct& team)
{
    const war_group_member_struct rival = Members(woodFolk).at(attacked);
    BattleWorld& field = world.Piece<BattleWorld>();
    field.Send(team);
    ++battles.count;
    used.push_back(team.leader_serial);
    // A defeat leaves score, fallen and hasNews as they are, so the defender still stands and no
    // report follows.
    const auto lose = [this] {
        ++losses;
        world.area.Send(A2C_war_battle_result_lose{.live = Deck().characters});
    };
    A2C_battle_initialize start = field.Against(brennasCode, rival.account_info.account_name);
    start.battle_base.battlecode = 5801;
    // The callbacks capture only this, not the locals, which are gone once Fight returns. The war
    // replaces the usual opening message with its own, built from the same base.
    field.Begin(start, {.send =
                               [this](const A2C_battle_initialize& base) {
                                   world.area.Send(A2C_war_battle_initialize{base.battle_base, base.selfplayer});
                               },
                           .onWin = [this] { OnWin(); },
                           .onLose = lose});
}

void WarWorld::OnWin()
{
    constexpr std::uint32_t earned = 60;
    const std::vector<war_character_struct> team = Deck().characters;
    world.area.Send(A2C_war_battle_result_win{{team[1]}, {team[0], team[2]}, {}, 100, earned});
    score += earned;
    world.Piece<Purse>().Give(Purse::guildPoints + enum_pointitem_type::war, 20);
    ++wins;
    // The player's own victim goes in first, so that the friends' pick is another one. From {0}, a
    // win over 2 gives {0, 2}, and the loop adds 1; a second win then fells the last two. If
    // nobody is left, the loop ends without adding.
    fallen.insert(attacked);
    for (std::uint32_t friends = 0; friends < defenders; ++friends)
        if (fallen.insert(friends).second) break;
    hasNews = true;
    if (fallen.size() == defenders) world.Piece<Away>().ReturnLater();
}

void WarWorld::Report()
{
    // Both groups are read before EndRound resets fallen, so the report shows the round as it
    // ended.
    const auto own = Group(hillFolk), enemy = Group(woodFolk);
    std::vector<war_other_player_result_struct> others;
    for (const auto& member : Members(hillFolk))
        if (member.account_info.account_id != RankingBoard::ownId)
            others.push_back({member.account_info.account_name, member.score});
    if (fallen.size() < defenders)
        return world.area.Send(A2C_response_war_round_interval_result{own, enemy, score, others});
    world.area.Send(A2C_notify_war_round_end{});
    // The round is compared before EndRound advances it: rounds 1 and 2 give a round result, round
    // 3 that of the season.
    if (round < lastRound)
        world.area.Send(A2C_response_war_round_result{own, enemy, score, others});
    else
        world.area.Send(A2C_response_war_season_result{Species(), own, enemy, score, others});
    EndRound();
}

void WarWorld::EndRound()
{
    // A new round starts with defender 0 already beaten, just as the first one does, so two wins
    // finish it.
    fallen = {0};
    used.clear();
    battles.count = 0;
    // Round 2 becomes 3 and returns here. Round 3 fails the test and goes on to a new season, in
    // which the player has to enter teams again. Score, wins and losses are kept.
    if (round++ < lastRound) return;
    round = 1;
    phase = enum_war_phase::entry;
    defense.clear();
}

// Copies the meadow's message and adds the war's state and figures. The figures go into the first
// block, so the meadow must have at least one.
void WarWorld::SendWarArea(const A2C_area_initialize& meadow) const
{
    A2C_war_area_initialize area{meadow.menu, meadow.areas, meadow.self, {}, meadow.gamecalender,
        {1, round, Group(hillFolk), Group(woodFolk), Record(),
            {.used_chara_serial = used, .score = score, .battle_count = battles, .num_of_players_has_joined = 3}}};
    war_area_initialize_struct& war = area.war_initialize;
    // One win is enough to lead, since it raises the beaten from one to three.
    war.round_situation.situation = fallen.size() > 2 ? enum_war_situation::leading : enum_war_situation::balanced;
    auto& figures = area.areas.blocks.front().block_avatar_objects;
    // The object ids count up from firstDefender in the order of Members; the touch handler relies
    // on this to get back to the index. The same id goes into field_enemy_info, which ties the
    // figure to its player.
    for (std::uint32_t i = 0; const auto& enemy : Members(woodFolk)) {
        block_avatar_object_struct figure{world.Piece<ObjectsWorld>().Npc(firstDefender + i, PlaceOf(i)), {1 + i % 2}};
        baseinformation_struct& shown = figure.base_info.baseinformatin;
        shown.name = enemy.account_info.account_name;
        shown.code = i % 2 == 0 ? 60101000203 : 60102000203;
        figures.push_back(std::move(figure));
        war.field_enemy_info.push_back({enemy.defense_player_id, firstDefender + i, enemy.account_info.account_id,
            enemy.chara_count_info, enemy.bp, enemy.record, enemy.icon, i + 1});
        if (enemy.effect.passive_code != 0) war.field_effect.push_back(enemy.effect);
        ++i;
    }
    for (const auto& ally : Members(hillFolk))
        war.field_ally_info.push_back({ally.account_info.account_id, ally.account_info.account_id,
            ally.account_info.account_name, enum_war_ally_status::field, {ally.record.win_count * 2, 5}});
    world.area.Send(area);
}

} // namespace yondel
