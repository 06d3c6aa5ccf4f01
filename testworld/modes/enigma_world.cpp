/*
 * Simulates the server's side of the enigma mode for the tests. The constructor registers handlers
 * for the client's requests, which answer from a small shared state: the bosses' health, the
 * points earned, the board, the formation and the used heroes. Scores, ranks, orders and passives
 * are worked out anew for each reply, so they follow that state by themselves. In a stage,
 * touching a boss starts a battle, and the area start that follows a victory leads to Hurt(),
 * which changes health and points and tells the client.
 */
#include "testworld/modes/enigma_world.h"

#include "protocol/quests.h"
#include "protocol/session.h"
#include "testworld/battle/battle_world.h"
#include "testworld/clock.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/social/guild_world.h"
#include "testworld/social/party_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

namespace Icon = enum_enigma_history_icon;
// mistArmour appears both in the warden's data and in Stage(). The two must agree, or the order
// would announce the removal of another passive than the one that goes.
constexpr std::uint32_t clearSight = 5701, mistArmour = 5702, stepCount = 12;
// Times are in milliseconds, as Now() gives them. The board is the exception and counts in
// seconds.
constexpr std::uint64_t minute = 60'000, day = 24 * 60 * minute;

const WorldPiece::Joins<EnigmaWorld> joins;

/// The allies take the steps in turn, and walk towards the core.
enigma_history_struct Step(std::uint32_t index, const std::vector<enigma_player_ranking_struct>& allies)
{
    // Needs at least one ally, since the remainder of a division by 0 is undefined. With two
    // allies, step 1 belongs to the first, step 2 to the second and step 3 to the first again.
    const std::uint32_t actor = allies[(index - 1) % allies.size()].account_id;
    // Steps 3, 6, 9 and 12 open a chest, the others are fights.
    const bool finds = index % 3 == 0;
    const auto at = [](std::uint32_t icon, float x, float z) {
        return enigma_history_object_struct{.pos_dir = {x, 0, z}, .icon = icon};
    };
    // Steps lie 25 minutes apart and the last one is now, so step 11 was 25 minutes ago and step 1
    // was 275. An index above stepCount would wrap around, as the numbers are unsigned.
    enigma_history_struct step{EnigmaWorld::orchard, index, Now() - (stepCount - index) * 25 * minute, actor,
        {std::uint32_t(finds ? Icon::treasure_open : Icon::boss_alive), actor,
            finds ? "Opened a bronze chest." : "Fought the Orchard Warden.", finds ? 50 : 0}};
    // The chest is closed in steps 1 and 2 and open from step 3, the first find. The player's
    // position moves with the index, up to (16, 17) in step 12.
    step.map_object = {at(Icon::start_point, -20, -25), at(Icon::core_alive, 30, 32), at(Icon::boss_alive, 30, -15),
        at(index < 3 ? Icon::treasure_close : Icon::treasure_open, -25, 20),
        at(Icon::player, -20 + 3 * float(index), -25 + 3.5f * float(index))};
    return step;
}

enigma_order_struct OrderAgainst(const enigma_boss_information_struct& boss)
{
    // The core is recognised by npc_index 1. Only its order has a time limit, which is counted
    // from the moment of the call and so moves along with the clock.
    const bool isCore = boss.npc_index == 1;
    return {.order_code = isCore ? 2u : 1u,
        .state =
            std::uint32_t(boss.now_hp == 0 ? enum_enigma_order_state::achieved : enum_enigma_order_state::accepted),
        .expired_at = isCore ? Now() + 90 * minute : 0,
        .now_count = boss.now_hp == 0,
        .required_count = 1,
        .target_npc_index = {boss.npc_index},
        .icon_npc_index = boss.npc_index,
        .remove_passive_on_achieve = boss.remove_passive_on_defeat,
        .score_on_achieve = isCore ? 1000u : 300u};
}

} // namespace

EnigmaWorld::EnigmaWorld(TestWorld& in) : WorldPiece(in)
{
    // The order matters: the rest of the code takes the warden from the front and the core from
    // the back.
    bosses = {{.boss_code = 2,
                  .npc_index = 2,
                  .now_hp = 1000,
                  .max_hp = 1000,
                  .remove_passive_on_defeat = {{}, {mistArmour}}},
        {.boss_code = 1, .npc_index = 1, .now_hp = 4000, .max_hp = 4000}};
    // Account 0 stands for the first ally, whose id is filled in by SendBoard() when the board is
    // sent.
    board = {{1, 0, "The warden first, then the core.", Now() / 1000 - 600}};
    ServeMenu();
    ServeRankings();
    ServeHistory();
    ServeStage();
}

void EnigmaWorld::Describe(A2C_area_initialize& start)
{
    start.self.enigmainfo.new_result_exists = hasNewResult;
    // The end is worked out once and then kept, so that the season doesn't shift with later area
    // starts. Times() counts back seven days from it and needs it to be set.
    if (seasonEnd == 0) seasonEnd = EndOfSeason();
}

enigma_time_information_struct EnigmaWorld::Times() const { return {Now(), seasonEnd - 7 * day, seasonEnd}; }

void EnigmaWorld::OnEnter()
{
    // mayJoin is the index of a flag. It shares its digits with mistArmour, which is a passive's
    // code, but the two are independent.
    constexpr std::uint64_t story = 1, mayJoin = 5702;
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = mayJoin, .value = 1}}});
}

// Only the points earned are handed over here, not the bosses, the board or the formation.
void EnigmaWorld::Keep(Memory& memory) { memory.Keep("enigma", earned); }

bool EnigmaWorld::HasHistory() const
{
    const auto* guild = world.Piece<GuildWorld>().GuildOf(GuildWorld::self);
    // A player without a guild counts as having a history. A guild has one only if its id is at
    // most that of the circle and it has more than one member, so Allies() isn't empty whenever
    // this is true.
    return !guild || (guild->data.guild_id <= GuildWorld::circle && guild->members.size() > 1);
}

std::uint32_t EnigmaWorld::Score() const { return earned + (HasHistory() ? 6200 : 0); }

std::vector<enigma_treasure_information_struct> EnigmaWorld::Treasures() const
{
    if (!HasHistory()) return {};
    return {{1, 7}, {3, 1}};
}

void EnigmaWorld::ServeMenu()
{
    world.On<C2A_request_enigma_top_information>([this](const auto&) {
        // The orchard counts as cleared once the core is down, whether or not the warden has
        // fallen.
        world.area.Send(
            A2C_response_enigma_top_information{1, {{orchard, true, bosses.back().now_hp == 0}, {spire, false, false}},
                Times(), {Score(), GuildRank()}, Treasures()});
    });
    world.On<C2A_request_enigma_progress>([this](const auto& ask) {
        // Progress is a fixed 2 of 3 for a guild with a history and doesn't follow the bosses'
        // health.
        const std::uint32_t fallen = HasHistory() ? 2 : 0, players = fallen;
        world.area.Send(ask.enigma_code == orchard
                            ? A2C_response_enigma_progress{{fallen, 3, players, Stage().passive_info}}
                            : A2C_response_enigma_progress{{0, 3}});
    });
    world.On<C2A_request_enigma_result_information>([this](const auto&) {
        // Asking for the result counts as having seen it, so the next area start no longer
        // announces one.
        hasNewResult = false;
        world.area.Send(A2C_response_enigma_result_information{1, {38}, {Score(), GuildRank()}, Treasures()});
    });
    world.On<C2A_request_enigma_board>([this](const auto&) { SendBoard(); });
    world.On<C2A_request_enigma_board_add>([this](const auto& ask) {
        // The new id is one above the last message's, or 1 on an empty board.
        board.push_back({board.empty() ? 1 : board.back().id + 1, 1, ask.message, Now() / 1000});
        world.area.Send(A2C_response_enigma_board_add{});
        SendBoard();
    });
    world.On<C2A_request_enigma_board_delete>([this](const auto& ask) {
        std::erase_if(board, [&](const auto& message) { return message.id == ask.id; });
        world.area.Send(A2C_response_enigma_board_delete{});
        SendBoard();
    });
}

void EnigmaWorld::SendBoard()
{
    A2C_response_enigma_board reply{board};
    // Must come before the loop below: without a history there may be no ally at all, and front()
    // needs one. The player's own messages stay.
    if (!HasHistory()) std::erase_if(reply.message, [](const auto& one) { return one.account_id == 0; });
    for (auto& message : reply.message)
        if (message.account_id == 0) message.account_id = Allies().front().account_id;
    world.area.Send(reply);
}

std::vector<enigma_player_ranking_struct> EnigmaWorld::Allies() const
{
    std::vector<enigma_player_ranking_struct> allies;
    if (const auto* guild = world.Piece<GuildWorld>().GuildOf(GuildWorld::self)) {
        // The player is left out, so the list is empty for someone who is alone in a guild.
        for (const auto& member : guild->members)
            if (member.account_id != GuildWorld::self) allies.push_back({member.account_id, member.name});
    } else {
        allies = {{GuildWorld::corin, "Corin"}, {GuildWorld::ilse, "Ilse"}};
    }
    for (std::uint32_t rank = 0; auto& ally : allies) {
        ally.rank = ++rank;
        // Scores fall with the rank: 3000, 1500, 1000 and so on, in whole numbers.
        ally.score = HasHistory() ? 3000 / rank : 0;
    }
    return allies;
}

RankingBoard::Lines EnigmaWorld::Guilds() const
{
    RankingBoard::Lines guilds = world.Piece<RankingBoard>().Guilds(1, 30);
    // The general ranking's scores are scaled down to a hundredth before the player's guild joins
    // the list with its enigma score.
    for (auto& line : guilds) line.score /= 100;
    if (const auto* own = world.Piece<GuildWorld>().GuildOf(GuildWorld::self))
        guilds.push_back({.score = Score(),
            .guild = {own->data.guild_id, own->data.guild_name, std::uint32_t(own->setting.flag_id)}});
    return RankingBoard::Ranked(std::move(guilds));
}

std::uint32_t EnigmaWorld::GuildRank() const
{
    // Only higher scores count, so the guild's own line never pushes it down, and guilds with
    // equal scores share a rank.
    const auto isAhead = [this](const auto& line) { return line.score > Score(); };
    return 1 + static_cast<std::uint32_t>(std::ranges::count_if(Guilds(), isAhead));
}

void EnigmaWorld::ServeRankings()
{
    world.On<C2A_request_enigma_ranking>([this](const auto&) {
        A2C_response_enigma_ranking reply{{Score(), GuildRank()}};
        for (const auto& line : Guilds()) {
            const auto& [id, name, flag] = line.guild;
            reply.top_ranking.push_back({id, name, std::uint32_t(flag), std::uint32_t(line.score), line.rank, 0, 2});
            // Picks the guild's own line and its direct neighbours: for rank 3 these are ranks 2
            // to 4, for rank 1 only 1 and 2.
            if (line.rank + 1 >= GuildRank() && line.rank <= GuildRank() + 1)
                reply.self_guild_ranking.push_back(reply.top_ranking.back());
        }
        reply.in_guild_ranking = Allies();
        world.area.Send(reply);
    });
}

void EnigmaWorld::ServeHistory()
{
    world.On<C2A_request_enigma_history_information>([this](const auto& ask) {
        A2C_response_enigma_history_information reply;
        const auto allies = Allies();
        for (const auto& ally : allies) reply.account.push_back({ally.account_id, ally.name, {20, 140 + ally.rank}});
        // A start_index of 0 asks for the newest steps, so the window is set just behind the last
        // one, at 13.
        const std::uint32_t from = ask.start_index == 0 ? stepCount + 1 : ask.start_index;
        // Another enigma or a missing history ends the loop before its first turn, which also
        // keeps Step() from being called without allies.
        for (std::uint32_t index = 1; index <= stepCount && ask.enigma_code == orchard && HasHistory(); ++index) {
            // The range is added to the index because subtracting it from a small start would wrap
            // around. With from at 13 and a range_before of 10, steps 3 to 12 are sent.
            const bool isAsked = index + ask.range_before >= from && index <= from + ask.range_after;
            const enigma_history_struct step = Step(index, allies);
            if (isAsked && (ask.account_id == 0 || step.account_id == ask.account_id)) reply.history.push_back(step);
        }
        world.area.Send(reply);
    });
}

enigma_area_initialize_struct EnigmaWorld::Stage() const
{
    enigma_area_initialize_struct stage{
        Times(), {orchard, Score()}, bosses, {{GuildWorld::self, world.Visitor().name, 0}}, {{clearSight}, {}}};
    if (const auto allies = Allies(); !allies.empty())
        stage.ally_info.push_back({allies[0].account_id, allies[0].name, allies[0].score});
    // The enemies' passive lasts exactly as long as the warden has health.
    if (bosses.front().now_hp > 0) stage.passive_info.enemy_passive_code = {mistArmour};
    if (bosses.back().now_hp == 0) stage.time_info.clear_extend_time = Now() + 10 * minute;
    for (const auto& boss : bosses) stage.order.push_back(OrderAgainst(boss));
    return stage;
}

void EnigmaWorld::SendStage(A2C_area_initialize& start)
{
    for (const auto& boss : bosses) {
        const bool isCore = boss.npc_index == 1;
        // A fallen boss gets no object, so it isn't there when the area is loaded again after a
        // battle.
        if (boss.now_hp == 0) continue;
        blockobject_struct mob =
            world.Piece<ObjectsWorld>().Monster(isCore ? core : warden, {isCore ? -5.0f : 5.0f, 0, 8, 180});
        // Gives 57011 for the core and 57012 for the warden, the same codes with which the battles
        // are started below.
        mob.baseinformatin.code = 57010 + boss.npc_index;
        mob.eventarg = {std::int32_t(5720 + boss.npc_index)};
        mob.blocknpctableindex = boss.npc_index;
        start.areas.blocks.front().blockobjects.push_back(mob);
    }
    world.area.Send(
        A2C_enigma_area_initialize{start.menu, start.areas, start.self, start.another, start.gamecalender, Stage()});
}

void EnigmaWorld::ServeStage()
{
    world.On<C2A_request_enigma_start>([this](const auto&) {
        // A refusal ends here, before the party is left or the area changes.
        if (refusal != 0) return world.area.Send(A2C_response_error_enigma_start{refusal});
        world.Piece<PartyWorld>().Leave(PartyWorld::self);
        world.Piece<Away>().Go(5721, [this](A2C_area_initialize& start) { SendStage(start); });
    });
    world.On<C2A_request_enigma_exit_area>([this](const auto&) {
        world.Piece<PartyWorld>().Leave(PartyWorld::self);
        world.Piece<Away>().Return();
    });
    world.On<C2A_request_enigma_formation>(
        [this](const auto&) { world.area.Send(A2C_response_enigma_formation{formation, used}); });
    world.On<C2A_request_update_enigma_formation>([this](const auto& ask) {
        formation = ask.formation;
        world.area.Send(A2C_response_update_enigma_formation{0, formation, used});
    });
    world.On<C2A_request_enigma_guild_member>([this](const auto&) {
        A2C_response_enigma_guild_member reply{Stage().ally_info};
        for (const auto& ally : Allies())
            if (ally.rank > 1) reply.member.push_back({ally.account_id, ally.name, ally.score});
        world.area.Send(reply);
    });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        if (touch.toobjectid != core && touch.toobjectid != warden) return;
        // Remembers the boss during the battle, until the client has loaded the area again.
        fought = touch.toobjectid;
        BattleWorld& battles = world.Piece<BattleWorld>();
        if (!formation.empty()) battles.Send(formation.front());
        A2C_battle_initialize start = battles.StartAgainst(fought == core ? 57011 : 57012);
        start.battle_base.battlecode = fought == core ? 5721 : 5722;
        battles.Begin(start);
    });
    world.On<C2A_end_area_initialize>([this](const auto&) {
        // Area starts without a battle before them find 0 here and change nothing. Resetting the
        // value at once lets each battle count only once, also when it was lost.
        const std::uint32_t boss = std::exchange(fought, 0);
        // The warden falls in one victory, the core in two: 4000, 2000, 0.
        if (boss != 0 && world.Piece<BattleWorld>().IsWon()) Hurt(boss, boss == warden ? 1 : 2);
    });
}

void EnigmaWorld::Hurt(std::uint32_t object, std::uint32_t battles)
{
    enigma_boss_information_struct& boss = object == core ? bosses.back() : bosses.front();
    // The smaller value keeps the health from dropping below 0. The division is in whole numbers,
    // so with 3 battles the core would lose 1333 each time and still have 1 left after the third.
    // battles must not be 0.
    boss.now_hp -= std::min(boss.now_hp, boss.max_hp / battles);
    earned += 100;
    world.Piece<Purse>().Give(Purse::guildPoints + enum_pointitem_type::enigma, 20);
    // Comes before the score is sent below, so that the client gets the sum at once: 100 and 300
    // for the warden, 100 and 1000 for the core's last battle.
    if (boss.now_hp == 0) earned += OrderAgainst(boss).score_on_achieve;
    world.area.Send(A2C_enigma_update_boss_information{{boss}});
    world.area.Send(A2C_enigma_update_enigma_information{{orchard, Score()}});
    // Health and score are reported after each battle, the messages below only when the boss has
    // fallen.
    if (boss.now_hp > 0) return;
    world.area.Send(A2C_block_remove_object{object});
    world.area.Send(A2C_enigma_update_order{{OrderAgainst(boss)}});
    // Worked out again after the loss of health, so the armour is missing here once the warden is
    // down, but remains if only the core has fallen.
    world.area.Send(A2C_enigma_update_passive_information{Stage().passive_info});
    if (object == core) world.area.Send(A2C_notify_enigma_clear{Stage().time_info.clear_extend_time});
}

} // namespace yondel
