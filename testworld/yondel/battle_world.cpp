/*
 * Plays the server's side of a battle against one client. Begin, Join or Show picks the game, has
 * Battlefield reset the state and build the fighters, and sends the result. OnReady then sets the
 * battle running, while Show does so itself. Reported hits pass through OnDamage, Destroy and
 * AddPoint; timed steps such as respawns and the round's end wait in `script`. Finish stops the
 * battle, scores the players and books the rewards. `fighters` is keyed by object id, `feats` by
 * account and `score` by team, so these ids must not be mixed.
 */
#include "testworld/yondel/battle_world.h"

#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "net/vectors.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/story/quests_world.h"
#include "testworld/test_world.h"
#include "testworld/yondel/battle_rooms_world.h"

namespace yondel {

namespace {

const WorldPiece::Joins<YondelBattleWorld> joins;

// An account id, not an object id, though `own` has the same value.
constexpr std::uint32_t player = 1;
// Milliseconds. The round is counted from the battle's start, so the countdown comes on top of it.
constexpr std::int64_t countdown = 3000, round = 180'000, respawn = 5000, bossSleep = 5000;
constexpr std::uint64_t role = 3'002'000'101, body = 20'000'000'001, acornGun = 21'000'491'101,
                        pumpkinMortar = 21'000'491'102;
constexpr Vec3 rivalPlace{9, 0, 4}, bossPlace{-4, 0, 10}, areaPlace{7, 0, -9}, targetPlace{-5, 0, 10},
    roverPlace{8, 0, -12};

// The yaw travels as the fourth component of the position, which DriveRival later changes as `w`.
yondelbattle_baseinformation_struct Fighter(
    std::uint32_t id, std::uint32_t team, std::uint32_t owner, Vec3 place, float yaw, std::uint32_t hp)
{
    return {.objectid = id,
        .teamid = team,
        .owner_accountid = owner,
        .position = {place.x, place.y, place.z, yaw},
        .hp = hp,
        .maxhp = hp};
}

YondelBattleGameMode ModeOf(std::uint32_t gameCode)
{
    return OrEmpty(YondelBattleTableHelper::GetYondebBattleGameData(gameCode)).gameMode;
}

yondelbattle_yondel_struct YondelOf(const yondelbattle_baseinformation_struct& fighter)
{
    return {.baseinformation = fighter,
        .rolecode = role,
        .bodycode = body,
        .parts = {{.slotid = 1, .code = acornGun}, {.slotid = 2, .code = pumpkinMortar}}};
}

} // namespace

YondelBattleWorld::YondelBattleWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2T_yondelbattle_end_initialize>([this](const auto&) { OnReady(); });
    world.On<C2T_yondelbattle_action>(
        [this](const auto& request) { world.area.Send(T2C_yondelbattle_action_notify{request.actions}); });
    world.On<C2T_yondelbattle_damage>([this](const auto& request) {
        for (const yondelbattle_damage_struct& damage : request.damages) OnDamage(damage);
    });
    world.On<C2T_yondelbattle_conquest_joinarea>([this](const auto& request) { OnArea(request); });
    // No fighter has the object id 0, so Destroy finds no winner and gives the point to the
    // opposing side.
    world.On<C2T_yondelbattle_request_sucide>([this](const auto& request) {
        world.area.Send(T2C_yondelbattle_response_sucide{});
        Destroy(fighters.at(request.objectid), 0);
    });
    world.On<C2T_yondelbattle_stamp>([this](const auto& request) {
        world.area.Send(T2C_yondelbattle_stamp_notify{request.mode, player, request.stampcode});
    });
    world.On<C2T_yondelbattle_chat>([this](const auto& request) {
        world.area.Send(T2C_yondelbattle_chat_notify{request.mode, player, request.message});
    });
    world.On<C2T_yondelbattle_marker>([this](const auto& request) {
        world.area.Send(T2C_yondelbattle_marker_notify{player, request.stampcode, request.position});
    });
    world.On<C2T_yondelbattle_request_result>([this](const auto&) {
        T2C_yondelbattle_response_result result;
        for (const yondelbattle_player_struct& one : players)
            result.resultdata.push_back(
                {one.teamid, score[one.teamid], {{.playerdata = one, .scores = ScoresOf(one)}}});
        world.area.Send(result);
    });
    world.On<C2T_yondelbattle_request_battle_end>([this](const auto&) {
        // A watched battle or the shooting range ends here without scores or rewards; clearing
        // isRunning also stops DriveRival.
        if (!isWatched && !IsShootingRange()) return Finish();
        isRunning = false;
        world.SendArea();
    });
    world.On<C2T_yondelbattle_end_result>([this](const auto&) { world.SendArea(); });
}

// Needs gameCode and players to be set first, since the mode and the line-up follow from them. It
// wipes the score, so a caller that wants starting points must set them afterwards.
yondelbattle_battlefield_initialize_struct YondelBattleWorld::Battlefield()
{
    areaOwner = 0;
    score.clear();
    feats.clear();
    inArea.clear();
    // Steps left from an earlier battle would act on the new fighters, and one of them may hold a
    // reference into the map replaced below.
    script.Clear();
    if (players.empty())
        players.push_back({.accountid = player,
            .name = world.Visitor().name,
            .teamid = playerTeam,
            .equipment_badgecode = 5801,
            .connected = 1});
    // This also holds when the caller listed a single player, so a lone player gets an opponent
    // too, except against a boss or on the range.
    if (players.size() == 1 && !HasBoss() && !IsShootingRange())
        players.push_back({.accountid = rivalAccount,
            .name = "Garrick",
            .teamid = rivalTeam,
            .equipment_badgecode = 5803,
            .connected = 1});

    // With 120 hit points the imp falls after two full blows.
    fighters = {{imp, Fighter(imp, rivalTeam, 0, IsShootingRange() ? targetPlace : Vec3(0, 0, 22), 180, 120)}};
    std::vector<yondelbattle_yondel_struct> yondels;
    float mates = 0, rivals = 0;
    std::uint32_t others = rover; // the last object id in use
    for (const yondelbattle_player_struct& one : players) {
        const bool isRival = one.teamid != playerTeam;
        // Accounts 1, 77, 50 and 60 in teams 1, 2, 2 and 1 get the ids 1, 2, 7 and 8. The id must
        // be chosen before the next line raises `rivals`, or the first rival would miss the id
        // that DriveRival uses.
        const std::uint32_t id = one.accountid == player ? own : isRival && rivals == 0 ? rival : ++others;
        // Rivals stand in a row from x = 9, then 15, then 21; mates start at the origin and step
        // back by (-6, 0, -2).
        const Vec3 place = isRival ? rivalPlace + Vec3(6, 0, 0) * rivals++ : Vec3(-6, 0, -2) * mates++;
        const auto fighter = Fighter(id, one.teamid, one.accountid, place, isRival ? 180 : 0, isRival ? 300 : 600);
        yondels.push_back(id == own ? world.Piece<BattleRoomsWorld>().Yondel(fighter) : YondelOf(fighter));
        // Copied from the finished yondel, not from `fighter`, so that the stored state matches
        // what the client is sent.
        fighters[id] = yondels.back().baseinformation;
    }
    if (IsFreeForAll()) {
        constexpr std::uint32_t roversTeam = 9;
        // The rover has no owner account, and the player's client steers it from the outset. The
        // imp gets its controller only in OnReady.
        yondelbattle_baseinformation_struct& driverless = fighters[rover] =
            Fighter(rover, roversTeam, 0, roverPlace, 0, 300);
        driverless.ai_information = {.objectid = rover, .ai_controller = player, .ai_charactercode = 4803};
        yondels.push_back({.baseinformation = driverless});
    }
    fighters[imp].ai_information = {.objectid = imp, .ai_charactercode = 4801};
    std::vector<yondelbattle_npc_struct> npcs{{fighters[imp]}};
    if (HasBoss()) {
        yondelbattle_baseinformation_struct& keeper = fighters[boss] =
            Fighter(boss, rivalTeam, 0, bossPlace, 180, bossHp);
        keeper.attributetype = enum_yondelbattle_attribute_type::boss;
        keeper.ai_information = {.objectid = boss, .ai_charactercode = 4802};
        // The boss stands by until the Wake that OnReady schedules.
        keeper.status = enum_yondelbattle_object_status_type::standby;
        npcs.push_back({keeper});
    }
    std::vector<yondelbattle_team_information_struct> teams{
        {playerTeam, player, "Hares"}, {rivalTeam, rivalAccount, "Foxes"}};
    // Teams beyond the two fixed ones are named after their player, with one entry for each such
    // player.
    for (const yondelbattle_player_struct& one : players)
        if (one.teamid > rivalTeam) teams.push_back({one.teamid, one.accountid, one.name});
    return {.gamecode = gameCode,
        .begintime = In(0),
        .eventlocations = {{.eventlocid = area,
            .type = enum_blockrect_type::circle,
            .position = c3sVectorDirection(areaPlace, 0),
            .scale = {5, 5, 5},
            .active = true,
            .locationtype = enum_event_type::conquestarea}},
        .teams = teams,
        .players = players,
        .yondels = yondels,
        .npcs = npcs};
}

// These four look the mode up from gameCode at each call, so the answer changes as soon as
// gameCode does.
bool YondelBattleWorld::IsLesson() const { return ModeOf(gameCode) == YondelBattleGameMode::Tutorial; }
bool YondelBattleWorld::HasBoss() const { return ModeOf(gameCode) == YondelBattleGameMode::Boss; }
bool YondelBattleWorld::IsFreeForAll() const { return ModeOf(gameCode) == YondelBattleGameMode::FreeForAll; }
bool YondelBattleWorld::IsShootingRange() const { return ModeOf(gameCode) == YondelBattleGameMode::ShootingRange; }

void YondelBattleWorld::Begin(std::uint32_t code, std::vector<yondelbattle_player_struct> all)
{
    gameCode = code;
    players = std::move(all);
    const auto self = std::ranges::find(players, player, &yondelbattle_player_struct::accountid);
    // The area and the rewards are reckoned for playerTeam alone. Subtracting from 1 + 2 swaps the
    // sides, 2 becoming 1 and 1 becoming 2, so teammates stay together.
    if (self != players.end() && self->teamid != playerTeam) // the player is always in the Hares' team
        for (yondelbattle_player_struct& one : players) one.teamid = playerTeam + rivalTeam - one.teamid;
    sinceStart = -countdown;
    isWatched = false;
    const yondelbattle_battlefield_initialize_struct field = Battlefield();
    world.area.Send(T2C_yondelbattle_initialize{.gamecode = gameCode,
        .eventlocations = field.eventlocations,
        .teams = field.teams,
        .players = field.players,
        .yondels = field.yondels,
        .npcs = field.npcs});
}

void YondelBattleWorld::Join()
{
    constexpr std::uint32_t rivalsPoints = 2;
    gameCode = game;
    players.clear();
    sinceStart = 12'000;
    isWatched = false;
    auto field = Battlefield();
    // Battlefield has just cleared the score, so this must follow it. With two points already, the
    // rivals need one more to reach the goal.
    score[rivalTeam] = rivalsPoints;
    field.teamdatas = {{rivalTeam, rivalsPoints}};
    world.area.Send(T2C_yondelbattle_initialize_participation{.gamecode = gameCode, .fielddata = field});
}

void YondelBattleWorld::Show(std::uint32_t code)
{
    gameCode = code;
    players.clear();
    isWatched = true;
    auto field = Battlefield();
    // The list was emptied above, so Battlefield put the player first and the first yondel is the
    // player's.
    field.yondels.erase(field.yondels.begin()); // without the player's own yondel
    isRunning = true;
    world.area.Send(T2C_yondelbattle_initialize_visitor{rival, rivalTeam, field});
    DriveRival(0);
}

void YondelBattleWorld::OnReady()
{
    isRunning = true;
    // After Begin, sinceStart is -3000: the start lies 3 seconds ahead and the end 183. After Join
    // it is 12000: the start lies 12 seconds back and the end 168 ahead.
    world.area.Send(T2C_yondelbattle_start_countdown{In(-sinceStart), In(round - sinceStart)});
    // A battle joined late has already started, so its delays count from now instead of from a
    // negative time.
    const std::int64_t start = std::max<std::int64_t>(-sinceStart, 0);
    // The range has no time limit and no moving opponents.
    if (IsShootingRange()) return;
    if (HasBoss()) script.Later(start + bossSleep, [this] { Wake(boss); });
    script.Later(start + 1000, [this] {
        world.area.Send(T2C_yondelbattle_update_ai{
            {{.objectid = imp, .ai_controller = player, .order = "[ordertype]:3,[pos]:-9:0:8"}}});
        DriveRival(0);
    });
    script.Later(round - sinceStart, [this] { Finish(); });
}

/// Drives the rival up and down beside the wall.
void YondelBattleWorld::DriveRival(int step)
{
    // Twenty steps of 100 ms at speed 3 make 6 units each way: from z = 4 the rival goes down to
    // -2 in two seconds, then back.
    constexpr int turnAfter = 20;
    constexpr float speed = 3;
    constexpr std::int64_t interval = 100;
    // Returning without scheduling the next step ends the chain.
    if (!isRunning) return;
    yondelbattle_baseinformation_struct& driver = fighters[rival];
    if (rivalDrives && driver.hp > 0) {
        const float way = step / turnAfter % 2 == 0 ? -1 : 1;
        driver.position.z += way * speed * float(interval) / 1000;
        driver.position.w = way < 0 ? 180 : 0;
        world.area.Send(T2C_yondelbattle_update_position{{{.objectid = rival,
            .position = driver.position,
            .vec = {0, 0, way * speed, 0},
            .type = enum_yondelbattle_object_update_type::move}}});
    }
    // Steps count on even while the rival is destroyed or switched off, so a pause shifts the
    // points where it turns.
    script.Later(interval, [=, this] { DriveRival(step + 1); });
}

void YondelBattleWorld::OnDamage(const yondelbattle_damage_struct& damage)
{
    const auto found = fighters.find(damage.objectid);
    // Without the check for zero hit points, a late hit on a destroyed fighter would score a
    // second point.
    if (!isRunning || found == fighters.end() || found->second.hp == 0) return;
    if (IsLesson() && damage.objectid == own) return; // the player may still be reading
    yondelbattle_baseinformation_struct& target = found->second;
    // A rate of 0.5 gives 30; fractions are cut off, so 0.99 gives 59.
    const auto amount = static_cast<std::uint32_t>(blow * std::clamp(damage.damagerate, 0.0f, 1.0f));
    // Hit points are unsigned, so the subtraction is capped: 30 left and a blow of 60 give 0. The
    // notice below still reports 60.
    target.hp -= std::min(target.hp, amount);
    world.area.Send(T2C_yondelbattle_update_damage_notify{{{.objectid = damage.objectid,
        .fromobjectid = damage.fromobjectid,
        .skillcode = damage.skillcode,
        .position = damage.position,
        .damage = amount,
        .lasthp = target.hp}}});
    if (target.hp == 0) Destroy(target, damage.fromobjectid);
}

// `by` is the object id of the attacker; an id that isn't in `fighters` means that nobody gets the
// credit. `fighter` must be an element of `fighters`, as the delayed step below keeps a reference
// to it.
void YondelBattleWorld::Destroy(yondelbattle_baseinformation_struct& fighter, std::uint32_t by)
{
    fighter.hp = 0;
    fighter.status = enum_yondelbattle_object_status_type::destruction;
    world.area.Send(T2C_yondelbattle_object_destruction{{{by, fighter.objectid, In(respawn)}}});
    // On the range the imp returns without any points or feats. The reference stays valid because
    // map elements don't move and Battlefield clears the script before it replaces the map.
    if (IsShootingRange() && fighter.objectid == imp)
        return script.Later(respawn, [this, &target = fighter] {
            target.hp = target.maxhp;
            target.status = enum_yondelbattle_object_status_type::alive;
            world.area.Send(T2C_yondelbattle_pop_yondelobject{{}, {{target}}});
        });
    const auto winner = fighters.find(by);
    // Fighters without a player share the account 0.
    if (winner != fighters.end()) ++feats[winner->second.owner_accountid].destroyed;
    ++feats[fighter.owner_accountid].lost;
    AddPoint(winner != fighters.end() ? winner->second.teamid : fighter.teamid == playerTeam ? rivalTeam : playerTeam);
    // The other fighters go on for five seconds after the boss falls.
    if (fighter.objectid == boss) return script.Later(respawn, [this] { Finish(); });
    // Elsewhere than on the range, the imp doesn't come back.
    if (fighter.objectid != imp) script.Later(respawn, [this, id = fighter.objectid] { Wake(id); });
}

// Serves both for respawns and for the boss's first rising. The position is untouched, so a
// fighter returns where it fell.
void YondelBattleWorld::Wake(std::uint32_t id)
{
    yondelbattle_baseinformation_struct& fighter = fighters[id];
    fighter.hp = fighter.maxhp;
    fighter.status = enum_yondelbattle_object_status_type::alive;
    world.area.Send(T2C_yondelbattle_update_object{{fighter}});
}

void YondelBattleWorld::OnArea(const C2T_yondelbattle_conquest_joinarea& request)
{
    constexpr std::int64_t conquest = 5000;
    // Removing the id first keeps a repeated entry from listing it twice.
    std::erase(inArea, request.joinobjectid);
    if (request.joinflag != 0) inArea.push_back(request.joinobjectid);
    // Other fighters may be listed, but only the player's own yondel can take the area.
    const bool isTaking = areaOwner != playerTeam && std::ranges::count(inArea, own) != 0;
    world.area.Send(T2C_yondelbattle_conquest_joinarea_notify{{.areaid = area,
        .ownerteamid = areaOwner,
        .advantageteamid = isTaking ? playerTeam : 0,
        .conquesttime = In(conquest),
        .teams = {{playerTeam, inArea}}}});
    if (!isTaking) return;
    script.Later(conquest, [this] {
        // Checked again after five seconds, as the yondel may have left. The owner check lets just
        // one of several pending steps score, and since the area isn't lost again, it yields one
        // point a battle.
        if (!isRunning || areaOwner == playerTeam || std::ranges::count(inArea, own) == 0) return;
        areaOwner = playerTeam;
        ++feats[player].areas;
        world.area.Send(T2C_yondelbattle_conquest_conquestarea_notify{
            0, {.areaid = area, .ownerteamid = areaOwner, .teams = {{playerTeam, inArea}}}});
        AddPoint(playerTeam);
    });
}

void YondelBattleWorld::AddPoint(std::uint32_t team)
{
    ++score[team];
    T2C_yondelbattle_update_score told;
    for (const auto& [id, points] : score) told.teamdatas.push_back({id, points});
    world.area.Send(told);
    // Equality, not "at least", keeps further points within that second from scheduling another
    // end.
    if (score[team] == goal && !HasBoss() && !IsShootingRange()) script.Later(1000, [this] { Finish(); });
}

void YondelBattleWorld::Finish()
{
    // Time, goal, boss and client can each ask for the end; only the first request counts.
    if (!std::exchange(isRunning, false)) return;
    script.Clear();
    if (IsLesson()) return world.area.Send(T2C_yondelbattle_turotial_battle_end{});
    T2C_yondelbattle_pve_battle_end end{.gamecode = gameCode};
    for (const yondelbattle_player_struct& one : players) {
        end.memberscores.push_back({.playerdata = one, .scores = ScoresOf(one)});
        end.awards.push_back({.code = 5802, .accountid = one.accountid, .count = 1});
    }
    // Fills in the experience and prizes, so it must run before the message is sent.
    Reward(end);
    world.area.Send(end);
}

std::vector<yondelbattle_personalscore_struct> YondelBattleWorld::ScoresOf(const yondelbattle_player_struct& one)
{
    namespace scored = enum_yondelbattle_personalscore_type;
    // The order must match the fields of Feats. A player who has done nothing gets a fresh entry
    // of zeros.
    const auto [destroyed, lost, areas] = feats[one.accountid];
    std::vector<yondelbattle_personalscore_struct> scores{{scored::destruction_normal, destroyed, destroyed * 100},
        {scored::destroyed, lost, 0}, {scored::conquestarea, areas, areas * 150}};
    // Every player gets this bonus, whoever struck the boss; its fall also counts among the
    // striker's ordinary destructions.
    if (HasBoss() && fighters[boss].hp == 0) scores.push_back({scored::destruction_boss, 1, 500});
    return scores;
}

/// Adds the experience to the lobby's data and the prizes to the purse.
void YondelBattleWorld::Reward(T2C_yondelbattle_pve_battle_end& end)
{
    // A reference, so the changes outlast the battle. Experience and energy are booked whether the
    // battle is won or lost.
    yondelbattle_userdata_struct& known = world.Piece<BattleRoomsWorld>().player;
    end.before_exp = known.experience;
    end.reward_exp = 40;
    known.experience += end.reward_exp;
    const YondelBattleGameData& played = OrEmpty(YondelBattleTableHelper::GetYondebBattleGameData(gameCode));
    // Capped so that the energy stops at zero: 3 left and a cost of 5 leave 0.
    known.battleenergy -= std::min(known.battleenergy, played.energyCost);
    const auto isBehind = [this](const auto& team) {
        // A tie counts as being behind, so 2 to 2 when time runs out is no win, while 3 to 2 is.
        return team.first != playerTeam && team.second >= score[playerTeam];
    };
    // The test for a positive score matters when no other team has scored, since none_of would
    // then hold even at zero. Against a boss, the points don't count.
    const bool isWon =
        HasBoss() ? fighters[boss].hp == 0 : score[playerTeam] > 0 && std::ranges::none_of(score, isBehind);
    if (!isWon) return;
    world.Piece<QuestsWorld>().OnWinAway();
    for (const auto& item :
        FindOrEmpty(Master().PartialData2->YondelBattleGameRewardTable, played.rewardCode).rewardItems) {
        if (item.count == 0) continue;
        // Each prize is both shown in the message and put into the purse, and the two must agree.
        end.rewards.push_back({.itemcode = item.itemCode, .count = item.count});
        world.Piece<Purse>().Give(item.itemCode, item.count);
    }
}

} // namespace yondel
