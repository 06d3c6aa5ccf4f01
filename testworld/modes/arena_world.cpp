/*
 * Plays the server's side of the arena: it answers requests for the season, the rankings, the
 * opponents, the history and battles. The constructor registers the handlers, which read and
 * change the members when a request arrives. Standings is their common source: Standing picks one
 * line from it, and Deck builds an opponent around such a line. Fight turns a deck into a battle
 * for BattleWorld, whose callbacks later change the score and add to the history.
 */
#include "testworld/modes/arena_world.h"

#include "protocol/field.h"
#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<ArenaWorld> joins;

// A day in milliseconds: 24 * 60 * 60 * 1000. History counts in seconds instead, so the two units
// mustn't be mixed.
constexpr std::uint64_t day = 86'400'000, brennasCode = 60134000103;

} // namespace

ArenaWorld::ArenaWorld(TestWorld& in) : WorldPiece(in)
{
    defense = {FormationsWorld::Team(1, FormationsWorld::wedge, {brenna, corin, ilse}),
        FormationsWorld::Team(2, FormationsWorld::shieldWall, {maro, petra})};
    world.On<C2A_request_arena_top_information>([this](const auto&) {
        // The second time lies seven days before EndOfSeason even when endTime is set, so a test
        // that sets endTime moves just the last one.
        const arena_time_information_struct times{Now(), EndOfSeason() - 7 * day, endTime.value_or(EndOfSeason())};
        world.area.Send(A2C_response_arena_top_information{
            {1, times, enum_arena_entry_status::entry, phase, score, defended, Standing(RankingBoard::ownId).rank},
            used, defense, std::exchange(lastSeason, {})});
    });
    world.On<C2A_request_arena_previous_season_information>([this](const auto&) {
        // A rank of 0 stands for a season without the player. HavePast makes it 12, which turns
        // this into an entry.
        const std::uint32_t entry = lastRank == 0 ? enum_arena_entry_status::no_entry : enum_arena_entry_status::entry;
        world.area.Send(A2C_response_arena_previous_season_information{
            0, {2, {Now() - 40 * day, Now() - 33 * day, Now() - 19 * day}, entry, enum_arena_season_phase::after_battle,
                   lastAttacks, lastDefended, lastRank}});
    });
    world.On<C2A_request_arena_update_self_defense_deck>([this](const auto& request) {
        // A refused change leaves the old teams in place, yet it is answered too, with the refusal
        // as its result.
        if (refusal == 0) defense = request.formation;
        world.area.Send(A2C_response_arena_update_self_defense_deck{refusal});
    });
    world.On<C2A_request_arena_ranking>([this](const auto& ask) {
        A2C_response_arena_ranking reply{ask.arena_code, ask.request_ranking_type};
        for (const auto& line : Ranking(ask.request_ranking_type))
            reply.ranking_data.push_back({line.rank, line.score, line.id, line.name, line.guild.guild_id,
                line.guild.guild_name, line.guild.flag_id});
        world.area.Send(reply);
    });
    world.On<C2A_request_arena_enemy_decks>([this](const auto& ask) {
        const std::uint32_t power = ask.self_battle_power;
        // The opponents stand at places 2, 5 and 9 of the board. If the player's power is 900,
        // they get 1800, 900 and 450.
        world.area.Send(A2C_response_arena_enemy_decks{0, {Deck(2, power * 2), Deck(5, power), Deck(9, power / 2)}});
    });
    world.On<C2A_request_arena_battle_history>([this](const auto& ask) {
        world.area.Send(A2C_response_arena_battle_history{ask.history_type, History(ask.history_type)});
    });
    world.On<C2A_request_arena_battle_start>([this](const auto& request) {
        if (refusal == 0) return Fight(request);
        world.area.Send(A2C_response_arena_battle_start{refusal});
    });
}

void ArenaWorld::OnEnter()
{
    constexpr std::uint64_t story = 1, arena = 71;
    if (isOpen) world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = arena, .value = 2}}});
}

void ArenaWorld::Keep(Memory& memory) { memory.Keep("arena", score, defense, attacks); }

void ArenaWorld::HavePast()
{
    score = firstScore;
    defended = 60;
    lastAttacks = 900;
    lastDefended = 120;
    lastRank = 12;
}

RankingBoard::Lines ArenaWorld::Standings() const
{
    RankingBoard::Lines lines = world.Piece<RankingBoard>().Standings(score, firstScore);
    // Friends get a score from 60 to 420 that depends on the account alone, so it stays the same
    // between calls: 1001 % 7 is 0, which gives 60. They are added before Ranked, because each new
    // line can shift the ranks of the others.
    for (const friend_player_information_struct& one : world.lastArea.self.friendinfo.friends)
        if (one.status == enum_friend_status::done)
            lines.push_back({.id = one.account_id, .name = one.account_name, .score = 60 * (one.account_id % 7 + 1)});
    return RankingBoard::Ranked(std::move(lines));
}

RankingBoard::Lines ArenaWorld::Ranking(std::uint32_t type) const
{
    if (type == enum_arena_ranking_type::guild) return world.Piece<RankingBoard>().guilds;
    if (type != enum_arena_ranking_type::friends) return Standings();
    // These ids include friends whose status isn't done, although Standings adds no line for them.
    std::vector<std::uint32_t> ids{RankingBoard::ownId};
    for (const auto& one : world.lastArea.self.friendinfo.friends) ids.push_back(one.account_id);
    return RankingBoard::With(Standings(), ids);
}

RankingBoard::Line ArenaWorld::Standing(std::uint32_t account) const
{
    const auto lines = Standings();
    // The account must have a line in Standings, as the search result is dereferenced at once.
    // Callers pass ownId or the id of one of the board's players.
    return *std::ranges::find(lines, account, &RankingBoard::Line::id);
}

// Places count from 1, and at() throws for a place beyond the board. Score and rank come from
// Standing rather than from the board's own line, so they agree with the ranking that the client
// sees. A nearer place is worth more: place 2 gives 80 points for a victory, place 9 gives 10.
arena_enemy_deck_information ArenaWorld::Deck(std::uint32_t place, std::uint32_t power) const
{
    const auto line = Standing(world.Piece<RankingBoard>().players.at(place - 1).id);
    arena_enemy_deck_information deck{.deck_id = place,
        .player_info = {line.id, line.name, line.score, line.rank},
        .guild_info = {line.guild.guild_id, line.guild.guild_name, std::uint32_t(line.guild.flag_id)},
        .defeat_score = 100 - place * 10,
        .formation = FormationsWorld::Team(1, FormationsWorld::wedge, {2, 1, 3}),
        .updated_at = 1000 + place};
    // The characters are numbered 1 to 3, the numbers passed to Team above. Each gets a third of
    // the power, rounded down: 450 gives 150.
    for (std::uint32_t i = 0; i < 3; ++i) deck.characters.push_back({i + 1, 20, brennasCode + 100 * i, 0, power / 3});
    return deck;
}

std::vector<arena_battle_history_struct> ArenaWorld::History(std::uint32_t type) const
{
    constexpr std::uint64_t hour = 3600;
    if (type == enum_arena_battle_history_type::attack) return attacks;
    if (type == enum_arena_battle_history_type::defense) return {};
    const auto one = Deck(2, 900), other = Deck(5, 900);
    // Other types get one invented battle between two opponents. Its time is rounded down to the
    // full hour, for example from 7300 to 7200 seconds, so it stays equal for requests within the
    // same hour.
    return {
        {NowInSeconds() / hour * hour, true, {one.player_info, one.characters}, {other.player_info, other.characters}}};
}

void ArenaWorld::Remember(const battleformation_struct& team, const arena_enemy_deck_information& rival, bool hasWon)
{
    const RankingBoard::Line own = Standing(RankingBoard::ownId);
    arena_battle_player_information_struct attacker{{own.id, own.name, own.score, own.rank}};
    // Slots whose serial the purse doesn't know add no character to the record.
    for (const auto& slot : team.slots)
        if (const auto hero = world.Piece<Purse>().Character(slot.serial))
            attacker.deck.push_back({slot.serial, hero->level.level, hero->code});
    attacks.insert(attacks.begin(), {NowInSeconds(), hasWon, attacker, {rival.player_info, rival.characters}});
}

void ArenaWorld::Fight(const C2A_request_arena_battle_start& request)
{
    // The power can be 0 here, since just the codes, the name and the points of this deck are
    // used.
    const arena_enemy_deck_information rival = Deck(request.target_deck_id, 0);
    BattleWorld& battles = world.Piece<BattleWorld>();
    battles.Send(request.formation);
    A2C_battle_initialize start = battles.Against(rival.characters.front().character_code, rival.player_info.name);
    start.battle_base.battlecode = 5802;
    auto& fighters = start.battle_base.objects.characters;
    // The first character is already in the battle through Against, so the loop starts at 1. Each
    // companion is a copy of the last fighter and differs from it in code, look, object id and x:
    // 3 for the first, -3 for the second.
    for (std::uint32_t place = 1; place < rival.characters.size(); ++place) {
        battle_characterinformation_struct companion = fighters.back();
        companion.characterinfo.code = rival.characters[place].character_code;
        companion.characterinfo.avatar = LookOf(companion.characterinfo.code);
        companion.baseinformation.battleobjectid = companion.player_order.battleobjectid = BattleWorld::imp + place;
        companion.baseinformation.position.x = place % 2 == 0 ? -3 : 3;
        fighters.push_back(companion);
    }
    // The serials are noted when the battle starts, so a lost battle uses up the characters as
    // well. Serial 0 is an empty slot.
    for (const auto& slot : request.formation.slots)
        if (slot.serial != 0) used.push_back(slot.serial);
    // The callbacks run after Fight has returned, so they hold copies of the team and the rival.
    // Remember comes before the score is raised: with 340 points and a rival worth 80, the history
    // shows 340 and the client is told 420.
    const auto win = [this, team = request.formation, rival] {
        Remember(team, rival, true);
        world.area.Send(A2C_arena_battle_result_win{score += rival.defeat_score, rival.defeat_score});
    };
    const auto lose = [this, team = request.formation, rival] {
        Remember(team, rival, false);
        world.area.Send(A2C_arena_battle_result_lose{score});
    };
    battles.Begin(start, {.onWin = win, .onLose = lose, .endsWithLast = true});
}

} // namespace yondel
