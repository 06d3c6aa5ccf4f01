/*
 * Plays the server's side of the daily, weekly and legendary bosses. The constructor registers the
 * handlers, partly through ServeRankings and ServeLegendaryBoss. A battle request is answered
 * first, and then Fight starts a battle whose callbacks add up the damage, turn it into points and
 * update the best score of that boss. Those scores feed the rankings, and a better legendary score
 * also brings presents.
 */
#include "testworld/modes/boss_world.h"

#include "masterdata/helpers/boss_table_helper.h"
#include "modes/shared/reward_row.h"
#include "protocol/items.h"
#include "testworld/battle/battle_world.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

constexpr std::uint32_t emberhorn = 42020, tidewarden = 42021, hollowKing = 42022; // the bosses' codes as monsters

const WorldPiece::Joins<BossWorld> joins;

// The option is sent back as it came. Reply is a parameter because the daily and the legendary
// ranking have message types of their own with the same layout.
template <class Reply> Reply PlayersAs(std::uint32_t option, const RankingBoard::Lines& lines)
{
    Reply reply{option};
    for (const auto& line : lines) reply.rankdata.push_back({line.rank, line.id, line.name, line.score, 1, line.guild});
    return reply;
}

template <class Reply> Reply GuildsAs(std::uint32_t option, const RankingBoard::Lines& lines)
{
    Reply reply{option};
    for (const auto& line : lines)
        reply.rankdata.push_back({.rank = line.rank, .damagepoint = line.score, .guildinfo = line.guild});
    return reply;
}

} // namespace

// The message types differ between the bosses, while the course of the battle is the same. The
// callbacks keep a reference to score and run after this method has returned, so score has to be a
// member of this object, never a local variable.
template <class TimerSet, class TimerStart, class Result>
void BossWorld::Fight(std::uint32_t mobCode, std::uint32_t hp, float pointRate, std::uint32_t& score)
{
    constexpr std::int64_t limit = 120'000;
    // The monster's code decides whether the battle counts as legendary. If so, the caller must
    // pass legendaryScore as score, because PayLegendary reads that member.
    const bool isLegendary = mobCode == hollowKing;
    BattleWorld& battles = world.Piece<BattleWorld>();
    A2C_battle_initialize start = battles.StartAgainst(mobCode);
    start.battle_base.battlecode = 4202;
    battle_baseinformation_struct& boss = start.battle_base.objects.monsters[0].baseinformation;
    boss.attribute = enum_battleobject_attribute::boss;
    boss.hp = boss.maxhp = hp;
    const auto startClock = [this] {
        world.area.Send(TimerSet{limit});
        world.area.Send(TimerStart{In(limit)});
    };
    // Damage beyond the boss's HP doesn't count: at 250 of 300 HP, a blow of 100 raises it to 300.
    // This caps the points at pointRate * hp.
    const auto count = [this, hp](std::uint32_t blow) { damage = std::min(damage + blow, hp); };
    // Makes the callback for one kind of ending, so that victory, defeat and time-up share the
    // same scoring.
    const auto end = [=, this, &score](std::uint32_t result) {
        return [=, this, &score] {
            const auto points = TruncateTo<std::uint32_t>(pointRate * static_cast<float>(damage));
            // The score never falls. After a best of 300, a battle with 150 points leaves 300 and
            // reports both numbers. The new best must be stored before PayLegendary compares it
            // with the old one.
            const std::uint32_t bestBefore = std::exchange(score, std::max(score, points));
            if (isLegendary) PayLegendary(bestBefore);
            world.area.Send(Result{result, bestBefore, points});
        };
    };
    const auto win = [=, this, tell = end(enum_dailyboss_result_type::win)] {
        const auto currency = isLegendary ? enum_pointitem_type::legendary : enum_pointitem_type::trial;
        world.Piece<Purse>().Give(Purse::guildPoints + currency, 20);
        // The next legendary battle starts from this value: 600 HP become 900.
        if (isLegendary) legendaryHp = hp + hp / 2;
        tell();
    };
    // The counter is shared by all battles of this object, so what the last one left there must go
    // before the new one begins.
    damage = 0;
    battles.Begin(start, {.onStart = startClock,
                             .onWin = win,
                             .onLose = end(enum_dailyboss_result_type::lose),
                             .onDamage = count,
                             .onTimeUp = end(enum_dailyboss_result_type::timeup),
                             .limit = limit});
}

void BossWorld::PayLegendary(std::uint32_t bestBefore)
{
    const auto now = static_cast<std::uint32_t>(NowInSeconds());
    for (const auto reward : LegendaryBossTableHelper::GetAchievedRewardDatas(now, legendaryBoss)) {
        // Pays for scores above the old best and up to the new one. From 800 to 1200 this includes
        // 900 and 1000 but not 800. If the best didn't change, nothing fits and no reward is paid
        // twice.
        if (reward->score <= bestBefore || reward->score > legendaryScore) continue;
        for (const ItemCountData& item : Rewards::Of(reward->itemCodes, reward->itemCounts))
            if (item.code != 0)
                world.Piece<RewardsWorld>().PutPresent(
                    "For your score against the Hollow King.", item.code, item.count);
    }
}

// The daily and weekly results aren't handed to the memory.
void BossWorld::Keep(Memory& memory)
{
    memory.Keep("legendary_boss", legendaryScore);
    memory.Keep("legendary_boss_hp", legendaryHp);
}

// The player is the first member from the start, and the handlers rely on it when they use
// party.front(). Whoever changes the party has to leave that member in place.
BossWorld::BossWorld(TestWorld& in) : WorldPiece(in), party{{.accountid = RankingBoard::ownId}}
{
    world.On<C2A_request_dailyboss_playerdata>([this](const auto& request) {
        world.area.Send(A2C_response_dailyboss_playerdata{
            0, request.dailybosstype == 0
                   ? daily
                   : dailyboss_playerdata_struct{.dailybosscode = weeklyBoss, .damagepoint = weeklyScore}});
    });
    world.On<C2A_request_dailyboss_battlestart_customteam>([this](const auto& request) {
        world.area.Send(A2C_response_dailyboss_battlestart{refusal});
        // A refused battle ends here, before a try is counted or a team is sent.
        if (refusal != 0) return;
        const bool isDaily = request.dailybosstype == 0;
        // Adds 1 for the daily boss and 0 for the weekly one, whose tries aren't counted.
        daily.trycount += isDaily;
        world.Piece<BattleWorld>().Send(request.customteam);
        const auto level = DailyBossTableHelper::GetDailyBossDifficultyData(
            isDaily ? dailyBoss : weeklyBoss, BossDifficulty(request.difficulty));
        // The HP grow with the difficulty, and 0 counts as 1: if BossHp is 300, difficulties 0 and
        // 1 give 300 and difficulty 2 gives 600. The last argument selects the member that
        // receives the best score.
        Fight<A2C_dailyboss_timer_set, A2C_dailyboss_timer_start, A2C_dailybossbattle_result>(
            isDaily ? emberhorn : tidewarden, BossHp() * std::max(request.difficulty, 1u), OrEmpty(level).pointRate,
            isDaily ? daily.damagepoint : weeklyScore);
    });
    world.On<C2A_request_dailyboss_add_trylimit>([this](const auto&) {
        // A refusal returns before the purse is touched, so it costs no stones and adds no try.
        if (refusal != 0) return world.area.Send(A2C_response_dailyboss_add_trylimit{refusal});
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_dailyboss_add_trylimit{0, ++daily.extra_trylimit},
            [&](auto&) { return purse.Take({{Purse::stone, retryPrice}}); });
    });
    ServeRankings();
    ServeLegendaryBoss();
}

std::uint32_t BossWorld::BossHp() const { return world.Piece<BattleWorld>().bossHp; }

/// The ranking. It doesn't contain the player until they have fought. Nobody has more points than a victory over the
/// easy boss gives.
RankingBoard::Lines BossWorld::Players(std::uint32_t schedule) const
{
    constexpr std::uint32_t firstOfWeeklyBosses = 1'000'000;
    const bool isDaily = schedule < firstOfWeeklyBosses;
    // If BossHp is 300, the most is 450 for a daily boss and 300 for a weekly one, and the usual
    // scores are 360 and 240. Multiplying before dividing keeps the rounding small.
    const std::uint32_t most = isDaily ? BossHp() * 3 / 2 : BossHp(), usual = most * 4 / 5;
    RankingBoard::Lines lines = world.Piece<RankingBoard>().Standings(isDaily ? daily.damagepoint : weeklyScore, usual);
    std::erase_if(lines, [](const RankingBoard::Line& line) { return line.score == 0; });
    return lines;
}

void BossWorld::ServeRankings()
{
    // Looks the board up when a request arrives, so the constructor doesn't need it yet. The
    // handlers that use it copy this small function.
    const auto board = [this]() -> const RankingBoard& { return world.Piece<RankingBoard>(); };
    world.On<C2A_request_dailyboss_user_ranking_range>([this](const auto& ask) {
        world.area.Send(PlayersAs<A2C_response_dailyboss_user_ranking>(
            ask.optiondata, RankingBoard::Between(Players(ask.dailybosstype), ask.begin_pos, ask.end_pos)));
    });
    world.On<C2A_request_dailyboss_user_ranking_select>([this](const auto& ask) {
        world.area.Send(PlayersAs<A2C_response_dailyboss_user_ranking>(
            ask.optiondata, RankingBoard::With(Players(ask.dailybosstype), ask.accountid)));
    });
    world.On<C2A_request_dailyboss_guild_ranking_range>([=, this](const auto& ask) {
        RankingBoard::Lines guilds = board().Guilds(ask.begin_pos, ask.end_pos);
        // Scales the guilds' scores down to the size of daily scores. If the board's own score is
        // 4500 and BossHp is 300, the divisor is 4500 / 450 = 10.
        for (RankingBoard::Line& guild : guilds) guild.score /= board().Own().score / (BossHp() * 3 / 2);
        world.area.Send(GuildsAs<A2C_response_dailyboss_guild_ranking>(ask.optiondata, guilds));
    });
    world.On<C2A_request_legendaryboss_user_ranking_select>([=, this](const auto& ask) {
        world.area.Send(
            PlayersAs<A2C_response_legendaryboss_user_ranking>(ask.optiondata, board().Players(ask.accountid)));
    });
    world.On<C2A_request_legendaryboss_guild_ranking_range>([=, this](const auto& ask) {
        world.area.Send(GuildsAs<A2C_response_legendaryboss_guild_ranking>(
            ask.optiondata, board().Guilds(ask.begin_pos, ask.end_pos)));
    });
    world.On<C2A_request_legendaryboss_team_ranking_range>([this](const auto& ask) {
        A2C_response_legendaryboss_team_ranking_range reply{ask.optiondata};
        for (const auto& team : Parties()) {
            // The player's party is found by its first member and is reported even when its rank
            // lies outside the requested range. Before their first points there is no such party,
            // and selfrank keeps its default.
            if (team.members.front().name == world.Visitor().name) reply.selfrank = team;
            if (ask.begin_pos <= team.rank && team.rank <= ask.end_pos) reply.rankdata.push_back(team);
        }
        world.area.Send(reply);
    });
}

/// Every three players of the ranking are a party. The player's own is ranked once they have fought.
std::vector<legendaryboss_ranking_teamdata_struct> BossWorld::Parties() const
{
    const RankingBoard& board = world.Piece<RankingBoard>();
    std::vector<legendaryboss_ranking_teamdata_struct> parties;
    // Place 1 takes ranks 1 to 3, place 2 takes 4 to 6, and so on. Players left over at the end
    // form no party. The player's own party is recognised by its first member alone.
    for (std::uint32_t place = 1; place * 3 <= board.players.size(); ++place) {
        const auto members = board.Players(place * 3 - 2, place * 3);
        const bool isOwn = members.front().id == RankingBoard::ownId;
        if (isOwn && legendaryScore == 0) continue;
        auto& party = parties.emplace_back(legendaryboss_ranking_teamdata_struct{
            .damagepoint = isOwn ? legendaryScore : 4000 - place * 300, .cleartime = 120'000 + place * 5'999});
        for (const auto& member : members) party.members.push_back({member.name, member.guild});
    }
    // The player's score can move their party, so the ranks are given after sorting. Parties with
    // equal damage keep the order of the board.
    std::ranges::stable_sort(parties, std::greater(), &legendaryboss_ranking_teamdata_struct::damagepoint);
    for (std::uint32_t rank = 0; auto& party : parties) party.rank = ++rank;
    return parties;
}

void BossWorld::TellParty() { world.area.Send(A2C_update_legendaryboss_teamdata{partyBoss, partyDifficulty, party}); }

void BossWorld::ServeLegendaryBoss()
{
    world.On<C2A_request_legendaryboss_playerdata>([this](const auto& request) {
        world.area.Send(A2C_response_legendaryboss_playerdata{0, {request.legendarybosscode, legendaryScore}});
    });
    world.On<C2A_request_update_battlepower>(
        [this](const auto&) { world.area.Send(A2C_response_update_battlepower{}); });
    // Sends nothing itself. The client gets the stored boss and difficulty with the team data that
    // it asks for or that TellParty sends.
    world.On<C2A_request_legendaryboss_begin_ready>([this](const auto& request) {
        partyBoss = request.legendarybosscode;
        partyDifficulty = request.difficulty;
        party.front().status = enum_legendaryboss_team_member_status::ready_wait;
    });
    world.On<C2A_request_legendaryboss_teamdata>([this](const auto&) {
        world.area.Send(A2C_response_legendaryboss_teamdata{partyBoss, partyDifficulty, party});
    });
    world.On<C2A_request_legendaryboss_change_status>([this](const auto& request) {
        party.front().status = request.nextstatus;
        TellParty();
    });
    world.On<C2A_request_legendaryboss_use_formation>([this](const auto& request) {
        legendaryTeam = request.formation;
        // The assignment replaces the whole formation, so characters of an earlier team don't
        // remain when the new ones are added.
        field_party_formation_struct& team = party.front().formation = {request.formation.formation_code};
        for (const auto& slot : request.formation.slots)
            if (const auto one = world.Piece<Purse>().Character(slot.serial))
                team.characters.push_back({one->code, one->level.level});
        TellParty();
    });
    world.On<C2A_request_legendaryboss_battlestart>([this](const auto& request) {
        world.area.Send(A2C_response_legendaryboss_battlestart{refusal, request.legendarybosscode, request.difficulty});
        const auto level = LegendaryBossTableHelper::GetLegendaryBossDifficultyData(
            request.legendarybosscode, BossDifficulty(request.difficulty));
        if (refusal != 0 || !level) return;
        // The battle request names no team, so the one from the latest formation request is used,
        // if there was one.
        if (legendaryTeam) world.Piece<BattleWorld>().Send(*legendaryTeam);
        // The difficulty changes the points but not the HP. legendaryHp is 0 at first, so BossHp
        // applies; if that is 300, the battles after one and two victories have 450 and 675.
        Fight<A2C_legendaryboss_timer_set, A2C_legendaryboss_timer_start, A2C_legendarybossbattle_result>(
            hollowKing, std::max(BossHp(), legendaryHp), level->pointRate, legendaryScore);
    });
}

} // namespace yondel
