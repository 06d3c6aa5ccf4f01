/*
 * Plays the server's side of raids out of a few records held in memory. Handlers registered in the
 * constructor answer the client from `info`, `history`, `scores` and `bests`, and an accepted join
 * starts a battle whose callbacks change those same records, so the next answer already shows the
 * damage and the points. The id of the running raid ties them together, as points and results are
 * looked up by it. An area has to be described before the boss can appear, because that is where
 * the boss gets its block. Rankings are worked out afresh for an answer and are not stored.
 */
#include "testworld/modes/raid_world.h"

#include "masterdata/helpers/boss_table_helper.h"
#include "modes/shared/reward_row.h"
#include "testworld/battle/battle_world.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/social/feed_world.h"
#include "testworld/test_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<RaidWorld> joinsTheWorld;

// The three monster codes have to stay consecutive: Fight() counts up from coreCode to number the
// core, the left part and the right part.
constexpr std::uint32_t coreCode = 42010, leftCode = 42011, rightCode = 42012, runningEvent = 11, endedEvent = 12;
constexpr std::uint32_t usualScore = 250, usualBest = 2'500; // of the seventh player, in one raid and in their best
constexpr std::int64_t minute = 60'000;

// Leaves out players without points, so the player is listed only after scoring. The ranks are
// taken over from the lines and not counted again.
std::vector<raid_ranking_struct> PlayersOf(const RankingBoard::Lines& lines)
{
    std::vector<raid_ranking_struct> players;
    for (const auto& line : lines)
        if (line.score > 0)
            players.push_back({line.rank, line.score, line.id, line.name, line.guild.guild_id, line.guild.guild_name});
    return players;
}

} // namespace

RaidWorld::RaidWorld(TestWorld& in) : WorldPiece(in)
{
    // The boss starts with 1600 of 2500 hp, which the client shows as 64 %. The times of the phase
    // stay zero until Describe() or SetPhase() fills them in.
    info = {
        .raid_base =
            {.raidid = raidId, .code = raidCode, .level = 1, .position = {-19, 0, 8, 110}, .hp = 1600, .maxhp = 2500},
        .phase = enum_raid_phase_status::battle,
        .join_battle = true,
        .join_last_num = 12,
        .price_stone = 30};

    world.On<C2A_request_raid_information>([this](const auto&) {
        // Without a boss in the field the result is an error, though `info` goes along all the
        // same.
        world.area.Send(A2C_notify_raid_information{isInField ? 0u : enum_result_state::error_injustice_param, info});
    });
    world.On<C2A_request_raid_feed_information>([this](const auto&) {
        // Two raids are in the news: the running one, and one with the next id that is about to
        // appear and costs a ticket. `canjoin` runs parallel to `raidinformation`, entry by entry.
        A2C_notify_raid_feed_information feed{{{.raidid = RunningId(),
                                                   .code = info.raid_base.code,
                                                   .position_code = 1,
                                                   .phase = info.phase,
                                                   .phase_next_at = info.phase_next_at},
                                                  {.raidid = RunningId() + 1,
                                                      .code = ticketRaidCode,
                                                      .position_code = 2,
                                                      .phase = enum_raid_phase_status::appearance}},
            {info.join_battle, 1}};
        // A beaten boss leaves both lists at once. Erasing from one alone would give the second
        // raid the first one's permission to join.
        if (info.raid_base.hp == 0) {
            feed.raidinformation.erase(feed.raidinformation.begin());
            feed.canjoin.erase(feed.canjoin.begin());
        }
        world.area.Send(feed);
    });
    world.On<C2A_request_join_raidbattle>([this](const auto& request) {
        // The client gets the answer before anything of the battle. A refused join ends here, so
        // it neither counts as a join nor starts a battle.
        world.area.Send(A2C_response_join_raidbattle{RunningId(), refusal});
        if (refusal != 0) return;
        world.Piece<BattleWorld>().Send(request.customteam);
        Fight();
    });
    ServeResults();
    ServeWeeklyEvent();
}

void RaidWorld::OnEnter()
{
    // The value 8 at index 1 of the game settings lets the player join raids; with 4 there the
    // confirmation window says that they can't yet.
    constexpr std::uint64_t tutorials = 2, gameSettings = 7, hasReadAboutRaids = 4200, mayRaid = 1;
    world.area.Send(A2C_request_flag{.flagcategory = gameSettings, .flags = {{.index = mayRaid, .value = 1 << 3}}});
    world.area.Send(A2C_request_flag{.flagcategory = tutorials, .flags = {{.index = hasReadAboutRaids, .value = 1}}});
    if (isInField) Announce();
}

void RaidWorld::Keep(Memory& memory)
{
    // The values have to be recalled before `history` is looked at below. The hp are not among
    // them, so a raid starts again with those of the constructor.
    memory.Keep("raid", announcement, rewardNews, info.raid_base.raidid, history, bests, scores);
    // A beaten boss is followed by another at the next start.
    const bool isBeaten = !history.empty() && history.back().status == enum_raid_history_status::subjugate;
    // The last entry decides, which is why OwnResult() appends. A new id has no points or result
    // yet: after raid 9 is won, raid 10 starts from nothing.
    if (memory.isRecalling && isBeaten) ++info.raid_base.raidid;
}

void RaidWorld::HavePast()
{
    // Both raids ended within the last four hours: the lost one brought 110 points and the won one
    // 250. The reward of the won one is still to be collected.
    history = {{6, raidCode, 1, enum_raid_history_status::retreat, 0, In(-300 * minute), In(-240 * minute), 9, 110},
        {wonRaidId, raidCode, 1, enum_raid_history_status::subjugate, enum_raid_history_reward_status::get_bounty,
            In(-120 * minute), In(-60 * minute), RankingBoard::ownRank, usualScore}};
    // The parts have to add up to the total: 220 personal and 30 group points make 250. The
    // running raid gets the same points, although it has no entry in `history` before the next
    // blow.
    scores[raidId] = scores[wonRaidId] = {
        .score_total = usualScore, .parsonal_score = {10, 24, 60, 116, 2, 8, 0}, .group_score = {6, 4, 20}};
    bests = {{coreCode, 2, usualBest, 0, 14}, {42013, 18, 1'280, 0, 1}};
    joins.front() = 2;
    hasWeeklyReward = true;
}

void RaidWorld::Announce()
{
    // An id other than 0 means that the news are already out, so entering the area again or
    // calling Appear() after OnEnter() adds no second one. A victory sets the id back to 0.
    if (announcement == 0) announcement = world.Piece<FeedWorld>().Add(enum_feed_type::info_raid_appearance);
}

// The area and block come from Describe(), the place within the block from `info`. Before the
// first Describe() the boss would have no valid block.
blockobject_struct RaidWorld::Boss() const
{
    blockobject_struct boss{.state = enum_blockobjectstate_type::normal};
    boss.baseinformatin = {.objectid = bossObject,
        .type = enum_baseobject_type::raid,
        .code = 42001,
        .position = block,
        .scale = {1, 1, 1}};
    boss.baseinformatin.position.position = info.raid_base.position;
    return boss;
}

void RaidWorld::Describe(A2C_area_initialize& start)
{
    block_data_struct& meadow = start.areas.blocks.front();
    // Kept even when there is no boss yet, because Appear() needs it later.
    block = {.areaid = start.self.displayinfo.blockobject.baseinformatin.position.areaid, .blockid = meadow.blockid};
    start.self.raid_join_num = joins;
    if (!isInField) return;
    // Renews the end of the phase only if it has passed or was never set, so the countdown goes on
    // when the player returns to the area.
    if (info.phase_next_at < In(0)) info.phase_next_at = In(95 * minute);
    meadow.raid_id = RunningId();
    meadow.blockobjects.push_back(Boss());
}

void RaidWorld::Appear()
{
    // Set before the messages go out, so that a client that asks back about the raid is not
    // answered with an error.
    isInField = true;
    world.area.Send(A2C_block_pop_object{{Boss()}});
    SetPhase(enum_raid_phase_status::battle);
    Announce();
}

// Starts a phase of 95 minutes from now and tells the client at once. Changes made to `info`
// beforehand reach the client with the same message; the result is 0 even if no boss is in the
// field.
void RaidWorld::SetPhase(std::uint32_t phase)
{
    info.phase = phase;
    info.phase_at = In(0);
    info.phase_next_at = In(95 * minute);
    world.area.Send(A2C_notify_raid_information{0, info});
}

void RaidWorld::Fight()
{
    const std::uint32_t kind = OrEmpty(RaidTableHelper::GetRaidData(info.raid_base.code)).counterType;
    // Counts the join under the raid's counter type, 0 to 2; a raid of another type uses up none.
    if (kind < joins.size()) ++joins[kind];
    BattleWorld& battles = world.Piece<BattleWorld>();
    A2C_battle_initialize start = battles.Start();
    start.battle_base.battlecode = 4201;
    auto& monsters = start.battle_base.objects.monsters;
    monsters.push_back(BattleWorld::Imp(leftPart, {-3, 0, 2.5f, 180}));
    monsters.push_back(BattleWorld::Imp(rightPart, {3, 0, 2.5f, 180}));
    // The monster that Start() provides becomes the core, and the parts are appended behind it.
    // Their codes are right only if it provides exactly one: 42010, then 42011 and 42012.
    for (std::uint32_t code = coreCode; auto& monster : monsters) monster.code = code++;
    auto& core = monsters.front().baseinformation;
    // The core starts with what earlier battles have left of it: after a lost battle with 200
    // damage, 1400 of 2500.
    core.hp = info.raid_base.hp;
    core.maxhp = info.raid_base.maxhp;
    const auto damage = [this](std::uint32_t points) {
        // Caps the damage at the hp that are left, as the unsigned value would wrap around below
        // 0. The score still gets the whole blow: with 30 hp left, a blow of 100 leaves 0 hp and
        // adds 100 points.
        info.raid_base.hp -= std::min(info.raid_base.hp, points);
        Score(scores[RunningId()].parsonal_score.score_dmg_core, points);
    };
    // Settles the victory in the records first and tells the client last. The points have to be
    // complete before UpdateBest() reads the result: the bonuses add 20 + 50 + 100 = 170 to those
    // for the damage.
    const auto win = [this] {
        isInField = false;
        world.Piece<FeedWorld>().Remove(std::exchange(announcement, 0));
        // The reference stays valid while Score() looks up the same map, since a std::map doesn't
        // move its entries.
        raid_history_detail_struct& points = scores[RunningId()];
        Score(points.parsonal_score.score_playtime, 20);
        Score(points.parsonal_score.score_destroy_core, 50);
        Score(points.group_score.score_subjugate, 100);
        OwnResult().status = enum_raid_history_status::subjugate;
        OwnResult().expired_at = In(0);
        OwnResult().player_status = enum_raid_history_reward_status::get_bounty;
        UpdateBest();
        world.Piece<Purse>().Give(Purse::guildPoints + enum_pointitem_type::raid, 20);
        // Replaces the news of an earlier reward, so one entry stands for all rewards that wait.
        world.Piece<FeedWorld>().Remove(rewardNews);
        rewardNews = world.Piece<FeedWorld>().Add(enum_feed_type::info_raid_get_bounty);
        world.area.Send(A2C_battle_deadobject{{leftPart, rightPart}}); // the parts fall with the core
        world.area.Send(A2C_raid_battle_award_notify{
            {{RankingBoard::ownId, world.Visitor().name, enum_raid_award_type::destruction_core}}});
        world.area.Send(A2C_raid_battle_result{enum_raid_battle_result_type::victory});
    };
    // Damage is written to the raid during the battle, blow by blow, and so outlasts a defeat.
    // Losing sends only the result: the boss stays in the field with its remaining hp and the raid
    // stays in progress.
    battles.Begin(start,
        {.send =
                [this](const A2C_battle_initialize& base) {
                    world.area.Send(A2C_battle_raid_initialize{
                        base.battle_base, base.selfplayer, static_cast<std::uint32_t>(info.raid_base.code)});
                },
            .onStart =
                [this] {
                    world.area.Send(
                        A2C_raid_battle_award_notify{{{1001, "Aldous", enum_raid_award_type::destruction_parts}}});
                },
            .onWin = win,
            .onLose = [this] { world.area.Send(A2C_raid_battle_result{enum_raid_battle_result_type::lose}); },
            .onDamage = damage});
}

// Finds the entry by the running id or appends one that is in progress and has the times of the
// current phase. The reference holds only until `history` grows again.
raid_history_struct& RaidWorld::OwnResult()
{
    const auto entry = std::ranges::find(history, RunningId(), &raid_history_struct::id);
    if (entry != history.end()) return *entry;
    return *history.insert(entry, {RunningId(), info.raid_base.code, info.raid_base.level,
                                      enum_raid_history_status::progress, 0, info.phase_at, info.phase_next_at});
}

// `kind` has to be a field of the running raid's own score, because the total is raised beside it.
// With 250 points, a blow of 100 makes 350.
void RaidWorld::Score(std::uint32_t& kind, std::uint32_t points)
{
    kind += points;
    scores[RunningId()].score_total += points;
    OwnResult().user_score = scores[RunningId()].score_total;
    // Comes after the new total, from which Fighters() works out the standings. The player's line
    // has to be among the fighters, or front() would have nothing to return.
    OwnResult().user_ranking = RankingBoard::With(Fighters(RunningId()), {RankingBoard::ownId}).front().rank;
}

void RaidWorld::UpdateBest()
{
    auto best = std::ranges::find(bests, coreCode, &raid_user_history_struct::monstercode);
    // A new entry starts with the current rank; with 0 there, the minimum below would stay 0 for
    // good.
    if (best == bests.end()) best = bests.insert(best, {coreCode, OwnResult().user_ranking});
    // The highest rank is the smallest number. Winning with 570 points in first place turns rank 2
    // into 1, while a best score of 2,500 stays.
    best->highest_rank = std::min<std::uint64_t>(best->highest_rank, OwnResult().user_ranking);
    best->highest_score = std::max<std::uint64_t>(best->highest_score, OwnResult().user_score);
    ++best->subjugation;
}

// A raid without points counts as 0. Ranks are given again after the players with higher ids are
// dropped, since those would leave gaps.
RankingBoard::Lines RaidWorld::Fighters(std::uint32_t raid) const
{
    constexpr std::uint32_t lastFighter = 1009;
    const auto own = scores.find(raid);
    RankingBoard::Lines lines =
        world.Piece<RankingBoard>().Standings(own == scores.end() ? 0 : own->second.score_total, usualScore);
    std::erase_if(lines, [](const auto& line) { return line.id > lastFighter; });
    return RankingBoard::Ranked(std::move(lines));
}

std::vector<raid_event_ranking_guild_struct> RaidWorld::WeeklyRanking(std::uint32_t event) const
{
    constexpr std::uint64_t week = 7 * 24 * 60 * minute;
    // The running event ends with the season; any other code means the week before it.
    const std::uint64_t end = event == runningEvent ? EndOfSeason() : EndOfSeason() - week;
    std::uint32_t score = 0, raids = 0;
    for (const raid_history_struct& raid : history) {
        // The start of the week belongs to it and its end doesn't, so a raid that expires right on
        // the border counts in one week only. The two raids of HavePast() give 110 + 250 = 360
        // points.
        if (raid.expired_at < end - week || raid.expired_at >= end) continue;
        score += raid.user_score;
        ++raids;
    }
    RankingBoard::Lines best;
    for (const RankingBoard::Line& line : world.Piece<RankingBoard>().Standings(score, usualBest)) {
        const bool isRanked = line.id != RankingBoard::ownId || raids > 0;
        const auto isOfSameGuild = [&](const auto& other) { return other.guild.guild_id == line.guild.guild_id; };
        // Keeps the first line of each guild, which is its best because the standings run from the
        // top down. The player is left out of a week without raids.
        if (isRanked && std::ranges::none_of(best, isOfSameGuild)) best.push_back(line);
    }
    std::vector<raid_event_ranking_guild_struct> ranking;
    // Ranks are counted again among the lines that are left, so the player can stand higher here
    // than among all players. Their line carries -1 as the guild's id and the real number of
    // raids; the others carry 1.
    for (const auto& [rank, id, name, points, guild] : RankingBoard::Ranked(std::move(best))) {
        const bool isOwn = id == RankingBoard::ownId;
        ranking.push_back({isOwn ? -1 : static_cast<int>(guild.guild_id), guild.guild_name, rank,
            {id, name, rank, points, isOwn ? raids : 1}});
    }
    return ranking;
}

A2C_response_raid_history_detail RaidWorld::Detail(std::uint32_t id) const
{
    if (refusal != 0) return {.result = refusal};
    // A raid that isn't running is reported with 0 hp, which also empties the left part below.
    // While the core lives, that part has 666 of 1000, shown as 67 %.
    const std::uint32_t hp = id == RunningId() ? info.raid_base.hp : 0;
    const auto score = scores.find(id);
    const RankingBoard::Lines fighters = Fighters(id);
    A2C_response_raid_history_detail detail{
        .score = score == scores.end() ? raid_history_detail_struct() : score->second,
        .raid_id = id,
        .raid_code = id == RunningId() ? info.raid_base.code : raidCode,
        .raid_level = id == RunningId() ? info.raid_base.level : 1,
        .raid_hp = hp,
        .raid_maxhp = info.raid_base.maxhp,
        .raid_parts = {{coreCode, hp, info.raid_base.maxhp}, {leftCode, hp > 0 ? 666u : 0, 1000}, {rightCode, 0, 1000}},
        .player_ranking = PlayersOf(fighters)};
    RankingBoard::Lines guilds = world.Piece<RankingBoard>().guilds;
    // The copied guilds lose their own scores and get the sum of their fighters in this raid. A
    // guild without fighters stays on the list with 0, unlike a player.
    for (RankingBoard::Line& guild : guilds) {
        guild.score = 0;
        for (const RankingBoard::Line& fighter : fighters)
            if (fighter.guild.guild_id == guild.id) guild.score += fighter.score;
    }
    for (const auto& line : RankingBoard::Ranked(std::move(guilds)))
        detail.guild_ranking.push_back({line.rank, line.score, line.id, line.name});
    return detail;
}

// Adds up three rewards: for victory or defeat, for the score and for the rank. Where no row fits,
// the empty one stands in for it.
void RaidWorld::Pay(const raid_history_struct& result)
{
    const RaidData& raid = OrEmpty(RaidTableHelper::GetRaidData(result.code));
    const bool isWon = result.status == enum_raid_history_status::subjugate;
    const std::uint32_t rank = result.user_ranking;
    // Takes the last row whose limit the score has reached: 250 points earn the row for 200.
    const auto ofScore = Last(FindOrEmpty(Master().RaidScoreRewardTable, raid.rewardCode),
        UpTo(&RaidScoreRewardData::scoreLimit, result.user_score));
    // The rank has to lie between both ends of a row: rank 7 falls into the row for 2 to 10.
    const auto ofRank = Last(FindOrEmpty(Master().RaidRewardTable, raid.rewardCode), UpTo(&RaidRewardData::order, rank),
        From(&RaidRewardData::orderMax, rank));
    for (const std::uint64_t reward : {isWon ? raid.rewardWinItemCode : raid.rewardLoseItemCode,
             OrEmpty(ofScore).rewardItemCode, OrEmpty(ofRank).rewardItemCode})
        for (const ItemCountData& item : Rewards::LastDrawOf(reward)) world.Piece<Purse>().Give(item.code, item.count);
}

void RaidWorld::ServeResults()
{
    world.On<C2A_request_raid_history>([this](const auto&) { world.area.Send(A2C_response_raid_history{0, history}); });
    world.On<C2A_request_raid_user_history>(
        [this](const auto&) { world.area.Send(A2C_response_raid_user_history{bests}); });
    world.On<C2A_request_raid_history_detail>(
        [this](const auto& request) { world.area.Send(Detail(request.raid_id)); });
    world.On<C2A_request_raid_user_history_ranking_range>([this](const auto& request) {
        const auto own = std::ranges::find(bests, request.monstercode, &raid_user_history_struct::monstercode);
        const auto score = own == bests.end() ? 0 : static_cast<std::uint32_t>(own->highest_score);
        // The whole ranking goes out whatever range was asked for; begin and end are only
        // repeated. For a monster without a record the score is 0, and PlayersOf() leaves the
        // player out.
        world.area.Send(A2C_response_raid_user_history_ranking_range{request.monstercode, request.begin, request.end, 0,
            PlayersOf(world.Piece<RankingBoard>().Standings(score, usualBest))});
    });
    world.On<C2A_request_raid_reward>([this](const auto& request) {
        constexpr std::uint32_t waits = enum_raid_history_reward_status::get_bounty;
        for (raid_history_struct& result : history)
            if (result.id == request.raid_id && result.player_status == waits && refusal == 0) {
                // A result that is completed no longer matches, so a second request for the same
                // raid pays nothing. A refused request leaves it waiting.
                result.player_status = enum_raid_history_reward_status::completed;
                Pay(result);
            }
        // The news stay as long as any result still waits.
        if (!std::ranges::count(history, waits, &raid_history_struct::player_status))
            world.Piece<FeedWorld>().Remove(rewardNews);
        world.area.Send(A2C_response_raid_reward{refusal, request.raid_id, enum_raid_history_reward_status::completed});
    });
}

void RaidWorld::ServeWeeklyEvent()
{
    world.On<C2A_request_raid_event_reward_check>([this](const auto&) {
        A2C_response_raid_event_reward_check reply;
        if (hasWeeklyReward) reply.rewards = {{runningEvent, 4}, {endedEvent, 1}};
        world.area.Send(reply);
    });
    world.On<C2A_request_raid_event_reward>([this](const auto& request) {
        // A refusal leaves the reward as it was; success clears it for both events, and the next
        // check lists none.
        hasWeeklyReward &= refusal != 0;
        world.area.Send(A2C_response_raid_event_reward{refusal, request.raid_event_code});
    });
    world.On<C2A_request_raid_event_ranking_user_select>([this](const auto& request) {
        A2C_response_raid_event_ranking_user reply{request.raid_event_code};
        // The list stays empty if the player fought no raid in that week.
        for (const auto& line : WeeklyRanking(request.raid_event_code))
            if (line.account.account_id == RankingBoard::ownId) reply.rankdata = {{line.account, line}};
        world.area.Send(reply);
    });
    world.On<C2A_request_raid_event_ranking_guild_range>([this](const auto& request) {
        A2C_response_raid_event_ranking_guild reply{request.raid_event_code, WeeklyRanking(request.raid_event_code)};
        // Both ends of the range are included. As ties share a rank, more lines can come back than
        // the range is long: 1 to 3 gives four lines for the ranks 1, 2, 3, 3, 5.
        std::erase_if(reply.rankdata,
            [&](const auto& line) { return line.order < request.rank_begin || line.order > request.rank_end; });
        world.area.Send(reply);
    });
}

} // namespace yondel
