/*
 * Plays the server's part behind the colosseum's menus: the constructor registers a handler for
 * each request, and those handlers answer through world.area from the state held here. Scores,
 * bests, earned points and stamina are vectors indexed by season minus one, so battle types pass
 * through SeasonOf before they touch them. A battle's result comes in through Score, and later
 * requests for seasons and rankings show it, since standings are computed anew from RankingBoard
 * with the player's current score. Stamina isn't counted by a timer; RestoreStamina catches up on
 * the time gone by when the client asks for it.
 */
#include "testworld/colosseum/menus_world.h"

#include "masterdata/helpers/character_table_helper.h"
#include "protocol/battle.h"
#include "protocol/colosseum.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<ColosseumMenusWorld> joins;

// One type for each season, in the order of SeasonOf's results 1 to 4. A room's ordermatch is left
// out because it shares season 2 with duels, and a second entry would restore and report that
// season twice.
constexpr enum_colosseum_type::type seasonTypes[] = {enum_colosseum_type::colosseum, enum_colosseum_type::duel,
    enum_colosseum_type::colosseum_event, enum_colosseum_type::duel_event};
constexpr std::uint64_t staminaInterval = 1800; // COLOSSEUM_STAMINA_RECOVERY_TIME

/// When all stamina for battles of this type last returned: for duels whenever they open, for others at midnight.
std::uint64_t LastRest(std::uint32_t type)
{
    // Duels follow Japan's clock wherever the device is; the other types follow the device's own
    // zone.
    const Zone zone = type == enum_colosseum_type::duel ? Zone::Japan : Zone::Local;
    const Calendar now(DeviceNow(), zone);
    Calendar rest(now.year, now.month, now.day);
    // Duels have two rests a day: at 15:20 the last one was 13:00, while at 09:00 it was that
    // day's midnight.
    if (type == enum_colosseum_type::duel) // DuelOpenHourDefaultTable
        rest.hour = now.hour >= 13 ? 13 : 0;
    // In seconds, because RestoreStamina compares it with restoredAt.
    return static_cast<std::uint64_t>(rest.Instant(zone).milliseconds / 1000);
}

// Makes a deck of exactly ten slots numbered from 1. Slots beyond the given serials hold serial 0,
// so three serials fill slots 1 to 3 and leave 4 to 10 empty; serials after the tenth are dropped.
colosseum_team_struct Deck(std::uint32_t id, std::string name, const std::vector<std::uint32_t>& serials)
{
    colosseum_team_struct team{.team_id = id, .team_name = std::move(name)};
    for (std::uint32_t i = 0; i < 10; ++i) team.slots.push_back({id, i + 1, i < serials.size() ? serials[i] : 0});
    return team;
}

std::vector<new_colosseum_ranking_user_data_struct> PlayersOf(const RankingBoard::Lines& lines)
{
    std::vector<new_colosseum_ranking_user_data_struct> players;
    for (const auto& line : lines)
        players.push_back({line.id, line.rank, line.rank, line.name, line.score, line.guild.guild_name});
    return players;
}

// Callers dereference the result without a check, so the lines must contain the player's own. It
// points into the given lines and is valid only as long as they are.
auto OwnPlace(const RankingBoard::Lines& lines)
{
    return std::ranges::find(lines, RankingBoard::ownId, &RankingBoard::Line::id);
}

} // namespace

ColosseumMenusWorld::ColosseumMenusWorld(TestWorld& in) : WorldPiece(in)
{
    ServeTeams();
    ServeSeasons();
    // The last argument is the percentage of other players' board points that counts as their
    // power. A total is worth far more than a single character, hence 8 against 130.
    ServeBattlePowers<C2A_request_battle_power_user_ranking_range, C2A_request_battle_power_user_ranking_select,
        A2C_response_battle_power_user_ranking>(&battlepower_struct::character, 8);
    ServeBattlePowers<C2A_request_battle_power_team_ranking_range, C2A_request_battle_power_team_ranking_select,
        A2C_response_battle_power_team_ranking>(&battlepower_struct::player, 15);
    ServeBattlePowers<C2A_request_battle_power_total_ranking_range, C2A_request_battle_power_total_ranking_select,
        A2C_response_battle_power_total_ranking>(&battlepower_struct::total, 130);
    world.On<C2A_request_update_battlepower>([this](const auto& told) { power = told.battlepower; });
    world.On<C2A_request_colosseum_stamina>([this](const auto&) {
        // Must come before the reply is built, which reads both the stamina and the restoredAt
        // that this call updates.
        RestoreStamina();
        A2C_response_colosseum_stamina reply;
        // recovery_at is the start of the current half hour, not the time of the request: with
        // restoredAt at 5000, 5000 / 1800 is 2, which gives 3600.
        for (const std::uint32_t type : seasonTypes)
            reply.staminainfo.push_back({.stamina = stamina.at(SeasonOf(type) - 1),
                .type = type,
                .recovery_at = restoredAt / staminaInterval * staminaInterval});
        world.area.Send(reply);
    });
    world.On<C2A_request_colosseum_recovery_stamina>([this](const auto& request) {
        // Fills up the season of this type only. restoredAt stays as it was, which does no harm
        // because RestoreStamina caps what it adds later.
        stamina.at(SeasonOf(request.type) - 1) = fullStamina;
        world.area.Send(A2C_response_colosseum_recovery_stamina{});
    });
    // The player can join nobody's room, but outside of tests an opponent comes to the room that the player makes.
    world.On<C2A_request_join_duelroom>([this](const auto&) {
        world.area.Send(A2C_response_join_duelroom{enum_result_state::error_duelroom_password_nomatch});
    });
    world.On<C2A_request_create_duelroom>([this](const auto&) {
        if (hasDuels) return world.area.Send(B2C_colosseum_initialize_prepare{});
        world.area.Send(A2C_response_create_duelroom{enum_result_state::error_duelroom_password_already});
    });
}

void ColosseumMenusWorld::SendTeams() { world.area.Send(A2C_update_colosseum_team{10, activeTeam, teams}); }

void ColosseumMenusWorld::Keep(Memory& memory)
{
    // The active deck is kept beside the decks, since its number means something only together
    // with them.
    memory.Keep("decks", activeTeam, teams);
    memory.Keep("colosseum", scores, bests, earned);
    // Both belong together: RestoreStamina works out what is due from the time since restoredAt,
    // so stamina with a different time would gain too much or too little.
    memory.Keep("colosseum_stamina", stamina, restoredAt);
}

// Gives the player a history in place of the zeros of a new one. The bests are copied from the
// scores so that no best is lower than its score, and stamina of 3 leaves room below the full 5
// for recovery to show.
void ColosseumMenusWorld::HavePast()
{
    scores.assign(scores.size(), firstScore);
    bests = scores;
    earned.assign(earned.size(), 150);
    stamina.assign(stamina.size(), 3);
}

void ColosseumMenusWorld::OnEnter()
{
    // Players who enter while they may duel are invited at once. That would interrupt a new player's first lesson.
    constexpr std::int64_t lesson = 20'000;
    // Drops what an earlier entry has scheduled, so that entering again doesn't leave two
    // invitations waiting.
    script.Clear();
    if (hasDuels) script.Later(world.Visitor().isNew ? lesson : 0, [this] { AllowDuels(); });
}

// The invitation scheduled in OnEnter gets its turn here, so it waits for as long as updates don't
// come.
void ColosseumMenusWorld::Update() { script.Run(); }

void ColosseumMenusWorld::AllowDuels()
{
    constexpr std::uint64_t story = 1, duelTutorial = 45;
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = duelTutorial, .value = 1 << 3}}});
}

void ColosseumMenusWorld::ServeTeams()
{
    // The decks cover different fillings: three characters, all ten slots, four, and two decks
    // with a single one.
    teams = {Deck(1, "Vanguard", {brenna, corin, ilse}),
        Deck(2, "Full house", {brenna, corin, ilse, maro, petra, sayid, tove, wren, imp, ember}),
        Deck(3, "Imps", {imp, secondImp, ember, puddle}), Deck(4, "Deck 4", {brenna}), Deck(5, "Deck 5", {brenna})};
    world.On<C2A_request_colosseum_team_information>([this](const auto&) { SendTeams(); });
    world.On<C2A_request_change_colosseum_team>([this](const auto& request) {
        // The client sends its whole list of decks, which replaces the one here rather than being
        // merged into it.
        teams = request.update_team;
        activeTeam = request.team_id;
        // The confirmation goes first and the full list of decks follows, as it also does after a
        // change of name.
        world.area.Send(A2C_response_change_colosseum_team{});
        SendTeams();
    });
    world.On<C2A_request_colosseum_change_team_name>([this](const auto& request) {
        // An unknown id renames nothing, yet the request is still confirmed.
        for (auto& team : teams)
            if (team.team_id == request.teamid) team.team_name = request.teamname;
        world.area.Send(A2C_response_colosseum_change_team_name{});
        SendTeams();
    });
}

/// Stamina returns when the menu's countdown says so.
void ColosseumMenusWorld::RestoreStamina()
{
    // Takes the old time and stores the new one in a single step. The loop needs both, and the
    // next call then starts from here, so no interval is counted twice.
    const std::uint64_t before = std::exchange(restoredAt, NowInSeconds());
    for (const std::uint32_t type : seasonTypes) {
        std::uint32_t& own = stamina.at(SeasonOf(type) - 1);
        // An event's stamina grows by one for each half-hour mark passed, not for each 1800
        // seconds waited. From 1700 to 3700 the quotients go from 0 to 2, which gives 2 points
        // after only 2000 seconds.
        if (type == enum_colosseum_type::colosseum_event)
            own += static_cast<std::uint32_t>(restoredAt / staminaInterval - before / staminaInterval);
        else if (LastRest(type) > before)
            own = fullStamina;
        // A long absence can add many points to an event's stamina, so the cap is applied after
        // either branch.
        own = std::min(own, fullStamina);
    }
}

// Seasons count from 1, as the protocol's ids do, so callers subtract 1 for an index. Types
// without a case of their own fall to season 1, which keeps the index within the four entries.
std::uint32_t ColosseumMenusWorld::SeasonOf(std::uint32_t type)
{
    switch (type) {
    case enum_colosseum_type::duel:
    case enum_colosseum_type::ordermatch: // in a room
        return 2;
    case enum_colosseum_type::colosseum_event:
        return 3;
    case enum_colosseum_type::duel_event:
        return 4;
    default:
        return 1;
    }
}

void ColosseumMenusWorld::Score(std::uint32_t type, std::int32_t points)
{
    const std::size_t season = SeasonOf(type) - 1;
    // The sum is signed so that a loss can stop at zero: a score of 10 with -25 points gives -15
    // and then 0, where unsigned arithmetic would wrap to a huge score.
    scores.at(season) = static_cast<std::uint32_t>(std::max(static_cast<std::int32_t>(scores.at(season)) + points, 0));
    // Has to follow the change of the score, or a new best would be recorded one battle late.
    bests[season] = std::max(bests[season], scores[season]);
    // Losses count as 0 here, so this sum doesn't fall when the score does.
    earned[season] += static_cast<std::uint32_t>(std::max(points, 0));
    // Subtracts 1 or, when none is left, 0, so the unsigned value can't wrap.
    stamina[season] -= stamina[season] > 0;
}

RankingBoard::Lines ColosseumMenusWorld::Standings(std::uint32_t season) const
{
    // The season counts from 1. For 0 the subtraction wraps and at() throws, as it does for
    // seasons above 4.
    return world.Piece<RankingBoard>().Standings(scores.at(season - 1), firstScore);
}

std::uint32_t ColosseumMenusWorld::ScoreOf(std::uint32_t type, std::uint32_t account) const
{
    const RankingBoard::Lines lines = Standings(SeasonOf(type));
    const auto line = std::ranges::find(lines, account, &RankingBoard::Line::id);
    return line == lines.end() ? 0 : line->score;
}

void ColosseumMenusWorld::ServeSeasons()
{
    world.On<C2A_request_new_colosseum_reward_season_info>(
        [this](const auto&) { world.area.Send(A2C_response_new_colosseum_reward_season_info{endedSeasons}); });
    world.On<C2A_request_new_colosseum_get_reward>([this](const auto& request) {
        // Fetching one reward clears the whole list, whichever season was asked for, so the next
        // request for ended seasons gets an empty one.
        endedSeasons.clear();
        world.area.Send(A2C_response_new_colosseum_get_reward{0, request.seasonid});
    });
    world.On<C2A_request_new_colosseum_open_season_info>([this](const auto&) {
        A2C_response_new_colosseum_open_season_info reply;
        // The score also serves as the matching rate, while season_score is the sum of points won.
        // After +30 and -10 they differ: the score rises by 20, season_score by 30.
        for (std::uint32_t id = 1; id <= scores.size(); ++id)
            reply.seasons.push_back({.season_id = id,
                .score = scores[id - 1],
                .season_score = static_cast<std::int32_t>(earned[id - 1]),
                .highest_score = static_cast<std::int32_t>(bests[id - 1]),
                .matchingrate = scores[id - 1],
                .highest_matchingrate = bests[id - 1],
                .rank = OwnPlace(Standings(id))->rank});
        world.area.Send(reply);
    });
    world.On<C2A_request_new_colosseum_get_season_ranking>([this](const auto& request) {
        const RankingBoard::Lines lines = Standings(request.seasonid);
        const auto own = OwnPlace(lines);
        // The player's neighbours: one line above and one below, cut off at the ends of the
        // ranking. At index 4 the range covers 3 to 5, and at index 0 it covers 0 and 1, since the
        // end is exclusive.
        const auto from = own - std::min<std::ptrdiff_t>(1, own - lines.begin());
        const auto to = own + std::min<std::ptrdiff_t>(2, lines.end() - own);
        A2C_response_new_colosseum_get_season_ranking reply{
            request.seasonid, PlayersOf(lines), PlayersOf({*own}).front(), PlayersOf({from, to})};
        for (const auto& line : world.Piece<RankingBoard>().guilds)
            reply.guild.push_back({line.id, line.rank, line.rank, line.guild.guild_name, line.score / 100});
        world.area.Send(reply);
    });
}

/// The ranking of heroes also names each player's strongest one.
std::string ColosseumMenusWorld::StrongestOf(std::uint32_t account) const
{
    constexpr const char* heroes[] = {"Hamund", "Petra", "Ilvane", "Mogra", "Aurel"};
    // The remainder picks the hero, so an account shows the same one in every answer: account 7
    // gives 7 % 5 = 2, Ilvane.
    if (account != RankingBoard::ownId) return heroes[account % std::size(heroes)];
    // Found by the serial in the client's last report of its battle power. Without such a
    // character the name stays empty.
    const auto own = world.Piece<Purse>().Character(power.characterserial);
    return own ? std::string(OrEmpty(CharacterTableHelper::GetCharacterData(own->code)).name) : "";
}

template <class Range, class Select, class Reply>
void ColosseumMenusWorld::ServeBattlePowers(std::uint32_t battlepower_struct::* kind, std::uint32_t percent)
{
    // The lambdas copy kind and percent because the handlers run long after this function has
    // returned.
    const auto ranking = [=, this] {
        // A copy, since the next line overwrites the scores and the board itself must keep its
        // points.
        RankingBoard::Lines lines = world.Piece<RankingBoard>().players;
        // With 12000 points and 8 percent another player has 120 * 8 = 960. The player's own line
        // takes the reported power instead.
        for (auto& line : lines) line.score = line.id == RankingBoard::ownId ? power.*kind : line.score / 100 * percent;
        // The ranks on the board belong to the old scores, so they are worked out again.
        return RankingBoard::Ranked(std::move(lines));
    };
    const auto answer = [=, this](std::uint32_t option, const RankingBoard::Lines& lines) {
        Reply reply{option};
        for (const auto& line : lines)
            reply.rankdata.push_back({line.rank, line.score, line.id, line.name,
                kind == &battlepower_struct::character ? StrongestOf(line.id) : "", 0, line.guild});
        world.area.Send(reply);
    };
    world.On<Range>([=](const Range& request) {
        answer(request.optiondata, RankingBoard::Between(ranking(), request.begin_pos, request.end_pos));
    });
    world.On<Select>([=](const Select& request) {
        // This binding needs the message to have exactly two members; adding one stops it from
        // compiling.
        const auto& [option, ids] = request;
        answer(option, RankingBoard::With(ranking(), ids));
    });
}

} // namespace yondel
