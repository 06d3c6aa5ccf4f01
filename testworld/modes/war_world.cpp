#include "testworld/modes/war_world.h"

#include "engine/device_clock.h"
#include "protocol/field.h"
#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<WarWorld> joins;

constexpr std::uint64_t hour = 3'600'000, brennasCode = 60134000103;
constexpr std::uint32_t hardy = 3401;
constexpr war_player_record_struct ownRecord{3, 1, RankingBoard::ownRank};

std::uint64_t Now() { return static_cast<std::uint64_t>(DeviceNow().milliseconds); }

war_character_struct Fighter(std::uint32_t serial, float hp)
{
    return {serial, hp, 0, 20, brennasCode + 100 * (serial - 1), 0};
}

war_deck_detail_struct Deck()
{
    return {{4200}, {FormationsWorld::Team(1, FormationsWorld::wedge, {1, 2, 3})},
        {Fighter(1, 100), Fighter(2, 0), Fighter(3, 60), Fighter(1, 100)}};
}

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
    isAtTheFront = false;
    if (isOpen)
        world.area.Send(
            A2C_request_flag{.flagcategory = story, .flags = {{.index = war, .value = std::int64_t{1} << 40}}});
}

war_group_information_struct WarWorld::Group(std::uint32_t id)
{
    if (id == hillFolk) return {id, 0, "The Hill Folk", 1, 5200, 12, 15};
    return {id, 0, "The Wood Folk", 2, 6100, 8, 15};
}

std::vector<war_group_member_struct> WarWorld::Members(std::uint32_t group) const
{
    std::vector<war_group_member_struct> members;
    for (const auto& line :
        world.Piece<RankingBoard>().Players(group == hillFolk ? 6 : 1, group == hillFolk ? 10 : 5)) {
        const auto index = std::uint32_t(members.size()), id = group * 10 + index;
        members.push_back({id, group, {line.id, 30, line.name}, {20, 102},
            {line.guild.guild_id, line.guild.guild_name, 0, std::uint32_t(line.guild.flag_id)}, line.score,
            {4 - index, index, line.rank}, {id, 0, index < 2 ? hardy : 0, 0, index == 0}, {index == 0 ? 0u : 2u, 3},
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
    map.objects.push_back({.pos_dir = {0, 0, 30, 20}, .scale = {30, 1, 1}, .effect_id = 1});
    return map;
}

void WarWorld::ServeMenu()
{
    world.On<C2A_request_war_top_information>([this](const auto&) {
        if (movesOn && !defense.empty()) phase = enum_war_phase::battle;
        const std::uint64_t end = endTime.value_or(Now() + hour);
        A2C_response_war_top_information top{.war_code = 1,
            .is_entry = !defense.empty(),
            .time_information = {end, end, end, Now() - 24 * hour, Now() + 72 * hour},
            .phase = phase,
            .deck_data = defense,
            .self_score = 840,
            .self_record = ownRecord};
        if (phase == enum_war_phase::battle) {
            top.round = 2;
            top.species_info = {{2, 91'000, 1}, {1, 84'000, 2}};
            top.self_group_info = {Group(hillFolk)};
            top.enemy_group_info = {Group(woodFolk)};
        }
        world.area.Send(top);
    });
    world.On<C2A_request_war_update_defense_deck>([this](const auto& request) {
        if (refusal == 0) defense = request.deck_data;
        world.area.Send(A2C_response_war_update_defense_deck{refusal, defense});
    });
    world.On<C2A_request_war_ranking>([this](const auto& ask) {
        const RankingBoard& board = world.Piece<RankingBoard>();
        A2C_response_war_ranking reply;
        const bool ofGuilds = ask.request_ranking_type == enum_war_ranking_type::guild;
        for (const auto& line :
            ofGuilds ? board.Guilds(1, ask.ranking_max_count) : board.Players(1, ask.ranking_max_count))
            reply.ranking_data.push_back({line.rank < 6 ? 2u : 1u, line.rank, line.score, ofGuilds ? 0 : line.id,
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
        const std::uint32_t from = attacks ? hillFolk : woodFolk, to = attacks ? woodFolk : hillFolk;
        A2C_response_war_battle_log reply{ask.filter, 1, ask.round, attacks ? 1u : 2u, Group(from), Group(to)};
        const auto side = [](const war_group_member_struct& member) -> war_battle_log_player_information_struct {
            return {member.account_info.account_id, member.account_info.account_name, 120, member.guild_info,
                {Fighter(1, 0)}, {Fighter(2, 0)}, {Fighter(3, 0.6f)}};
        };
        for (std::uint32_t i = 0; i < 3 && ask.round == 1; ++i)
            reply.logs.push_back({Now() - i * hour, i % 2, side(Members(from)[i / 2]), side(Members(to)[i]), 1});
        world.area.Send(reply);
    });
}

void WarWorld::ServeField()
{
    world.On<C2A_request_war_start>([this](const auto&) { SendWarArea(); });
    world.On<C2A_request_war_exit_area>([this](const auto&) { world.SendArea(); });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        if (isAtTheFront && touch.toobjectid - firstDefender < 5)
            world.area.Send(A2C_request_war_team_confirm{{touch.toobjectid, "", 4, 900, Deck(), {hardy}}});
    });
    world.On<C2A_response_war_team_confirm>([this](const auto&) { world.Piece<BattleWorld>().Begin(); });
}

void WarWorld::SendWarArea()
{
    isAtTheFront = true;
    const A2C_area_initialize& meadow = world.lastArea;
    A2C_war_area_initialize area{meadow.menu, meadow.areas, meadow.self, {}, meadow.gamecalender,
        {1, 2, Group(hillFolk), Group(woodFolk), ownRecord,
            {.score = 840, .battle_count = {1, 5}, .num_of_players_has_joined = 3}}};
    war_area_initialize_struct& war = area.war_initialize;
    war.round_situation.situation = enum_war_situation::balanced;
    auto& figures = area.areas.blocks.front().blockobjects;
    figures.clear();
    for (std::uint32_t i = 0; const auto& enemy : Members(woodFolk)) {
        figures.push_back(world.Piece<ObjectsWorld>().Npc(firstDefender + i, PlaceOf(i)));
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
