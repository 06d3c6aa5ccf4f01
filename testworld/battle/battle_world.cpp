/*
 * Plays the server's side of a battle: it answers the client's messages, moves fighters, works out
 * damage and decides who wins or loses. A touch in the field leads to Begin, which copies
 * fighters, places and HP from the start message into maps keyed by object id. Later steps run
 * through the script, which Update drives, and most of them check those maps again, because a
 * target may have fallen since they were planned. The map hp holds the enemies still to defeat,
 * and health the player's heroes still standing, so an empty map means a win or a loss. A mode can
 * replace the start, the results and the time limit.
 */
#include "testworld/battle/battle_world.h"

#include "characters/character_inventory_info.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "net/vectors.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/session.h"
#include "testworld/battle/formations_world.h"
#include "testworld/clock.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/test_world.h"

#include "engine/numbers.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

const WorldPiece::Joins<BattleWorld> joins;
constexpr std::uint64_t admirer = 61'134'000'901; // the monster that asks to join after a win
constexpr std::int64_t patience = 90'000;         // in tests: milliseconds until the imp defeats the heroes
const Purse::Stock stock([](Purse& purse) { purse.Give(BattleWorld::bait, 3); });
constexpr std::uint64_t menuItems = 4;
constexpr std::uint64_t material = DataUtility::TokenToCode(enum_item_code_token::material);

constexpr std::uint32_t inField = 1; // the code of battles in the field
constexpr float heroSpeed = 5, impSpeed = 2.5f, reach = 1.5f;
// Hurt divides a hero's attack by this, so a hero with 250 does exactly the base damage and one
// with 500 twice as much.
constexpr std::int32_t usualAttack = 250; // about that of the heroes with whom the player begins

/// How to attack, and how to use a skill: steps of "first_battle" in the client's settings for tutorials.
constexpr std::uint32_t lessons[] = {1, 21};

const SkillActionData& ActionOf(std::uint64_t skill)
{
    // Only the first action of a skill counts here. TellSkill, in contrast, announces them all.
    const auto& actions = OrEmpty(SkillTableHelper::GetSkillData(skill)).skillActions;
    return OrEmpty(actions.empty() ? nullptr : actions.front().skillActionData);
}

/// From a monster to the hero who strikes it. All heroes stand in a half circle, so that each can be seen.
Vec3 ToAttacker(float index, float lastIndex)
{
    constexpr float widest = 1.3f; // radians to each side
    // With three heroes the angles are -1.3, 0 and 1.3. A single hero has a last index of 0, which
    // the maximum turns into a divisor of 1, and stands straight in front of the monster.
    const float angle = widest * (2 * index - lastIndex) / std::max(lastIndex, 1.0f);
    return reach * Vec3(std::sin(angle), 0, -std::cos(angle));
}

/// How many times more the player gains while boosts of these kinds run.
float RateWith(const std::vector<boost_struct>& boosts, std::initializer_list<StackBoostItem::Boost> kinds)
{
    // Boosts add up and don't multiply: running ones of 50 and 20 percent give 1.7. Those that
    // have expired don't count.
    float rate = 1;
    for (const boost_struct& boost : boosts)
        if (boost.expired_at > Now() && std::ranges::count(kinds, StackBoostItem::Boost(boost.type)) > 0)
            rate += static_cast<float>(boost.value) / 100;
    return rate;
}

} // namespace

BattleWorld::BattleWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        const bool fights = touch.toobjectid == ObjectsWorld::otherMonster ||
                            (allImpsFight && touch.toobjectid == ObjectsWorld::monster);
        if (!fights) return;
        opponent = touch.toobjectid;
        // When a team has to be chosen, the touch only stores the opponent, and the battle begins
        // with the client's answer below.
        if (asksForTeam)
            world.area.Send(A2C_battle_request_select_team{});
        else
            Begin();
    });
    world.On<C2A_battle_response_select_team>([this](const auto& answer) {
        team = answer.teamid;
        if (asksForTeam) Begin();
    });
    // These timers start when the client has loaded the battle, not in Begin, so that slow loading
    // costs the player no time.
    world.On<C2A_end_battle_initialize>([this](const auto&) {
        world.area.Send(A2C_battle_screen_fade_in{});
        world.area.Send(A2C_battle_start_countdown{In(2500)});
        world.area.Send(A2C_battle_update_information{});
        script.Later(4000, [this] { FightAlone(); });
        if (fightsOn) script.Later(6000, [this] { StrikeBack(); });
        if (IsTeaching()) script.Later(4000, [this] { TeachNext(); });
        if (mode.limit > 0) script.Later(mode.limit, [this] { EndInTime(); });
        SafeInvoke(mode.onStart);
    });
    world.On<C2A_battle_request_set_sequence_index>([this](const auto& request) {
        // The client asks for the step after the current lesson, so 2 completes lesson 1 and 22
        // completes lesson 21. The size is checked first, since no lesson is left to read once
        // both are taken.
        if (lessonsTaken == std::size(lessons) || request.index != lessons[lessonsTaken] + 1) return;
        ++lessonsTaken;
        script.Later(1000, [this] { TeachNext(); });
    });
    world.On<C2A_request_flag>([this](const auto& request) {
        if (request.flagcategory == menuItems) TellMenuFlags(); // the skill tutorial waits for these flags
    });
    world.On<C2A_battle_move_speed>([this](const auto& request) {
        for (const auto& move : request.moves) OnMove(move);
    });
    world.On<C2A_battle_request_use_skill>(
        [this](const auto& use) { UseSkill(use.objectid, use.skillcode, use.targetid); });
    world.On<C2A_battle_change_aimode>(
        [this](const auto& request) { fightsAlone = request.newaimode == eunm_battle_ai_mode::use_skill; });
    world.On<C2A_battle_result_lose_response>([this](const auto& answer) {
        if (answer.result != enum_battle_lose_response::recover) {
            // OnEnter shows the advice later, when the player is back in the field.
            owesAdvice = advisesAfterLoss && !IsWon(); // some modes send this after a victory, too
            return;
        }
        A2C_battle_player_recover recovery{player};
        // Lose has emptied the health of the heroes, so it is filled again from their stats, for
        // all fighters. The enemies keep the HP they had left, and since Lose leaves the script
        // alone, the repeating steps simply go on.
        for (const auto& [id, serial] : fighters)
            recovery.characters.push_back({id, health[id] = std::uint32_t(StatsOf(serial).Hp)});
        world.area.Send(recovery);
    });
    world.On<C2A_request_battle_invite_monster>([this](const auto& answer) {
        Purse& purse = world.Piece<Purse>();
        // Characters whom the player lets go leave the purse before the new one joins. Serials
        // that the purse doesn't know are skipped.
        for (const std::uint32_t serial : answer.discharge)
            if (const auto monster = purse.Character(serial))
                purse.Remove({.itemcode = monster->code, .serial = serial});
        if (answer.answer != 0) purse.Recruit(admirer);
    });
    world.On<C2A_request_use_stackeditem>([this](const auto& use) {
        if (use.itemcode != bait) return;
        Purse& purse = world.Piece<Purse>();
        purse.Answer(A2C_response_use_stackeditem{.itemcode = bait, .count = use.count},
            [&](auto&) { return purse.Take({{bait, use.count}}); });
    });
    world.On<C2A_request_battle_escape>([this](const auto&) { world.area.Send(A2C_battle_result_force_end{}); });
}

// While this holds, Attack withholds repeated blows and StrikeBack does nothing, so neither side
// can end the battle before the lessons are over.
bool BattleWorld::IsTeaching() const
{
    return hasLessons && battleCode == inField && lessonsTaken < std::size(lessons);
}

void BattleWorld::TeachNext()
{
    // This runs with a delay, so the battle may have been won in the meantime, or the last lesson
    // taken. In both cases nothing is sent.
    if (!hp.empty() && lessonsTaken < std::size(lessons))
        world.area.Send(A2C_battle_update_sequence_index{lessons[lessonsTaken]});
}

void BattleWorld::TellMenuFlags()
{
    constexpr std::uint64_t baits = 54;
    world.area.Send(A2C_request_flag{.flagcategory = menuItems, .flags = {{.index = baits, .value = 1}}});
}

// Only the progress in the lessons and the switch for fighting alone go to the memory, and nothing
// of a running battle.
void BattleWorld::Keep(Memory& memory)
{
    memory.Keep("lessons", lessonsTaken);
    memory.Keep("battle_mode", fightsAlone);
}

void BattleWorld::OnEnter()
{
    // FightAlone and StrikeBack plan themselves again each time, so steps of the last battle would
    // go on in the field without this.
    script.Clear();
    TellMenuFlags();
    // The exchange resets the flag, so that the advice appears once for each loss.
    if (std::exchange(owesAdvice, false))
        world.area.Send(A2C_show_information_window{enum_information_window::battle_lose});
}

// Builds a hero with default values, which Start and Against then overwrite in part. The serial
// equals the id, so StatsOf gives the usual stats unless the purse has a character with that
// serial.
battle_characterinformation_struct BattleWorld::Hero(std::uint32_t id, std::uint32_t owner, float x)
{
    // Odd ids are women: of the two default heroes, 11 is a woman and 12 a man.
    const bool isWoman = id % 2 == 1;
    return {.baseinformation =
                {.battleobjectid = id, .ownerid = owner, .hp = 500, .maxhp = 500, .position = {x, 0, -3}, .scale = 1},
        .characterinfo = {.serial = id,
            .code = isWoman ? 60102000203u : 60101000203u,
            .level = {.level = 5},
            .avatar = {isWoman ? 2u : 1u}},
        .defaultskill = {.skillcode = strike},
        .activeskill = {{.skillcode = dart}, {.skillcode = sweep}},
        .stamina = 10,
        .aiselectmode = 1,
        .player_order = {.battleobjectid = id, .can_set_target = true}};
}

battle_monster_struct BattleWorld::Imp(std::uint32_t id, vector3_direction_struct place)
{
    return {impCode,
        {.battleobjectid = id, .teamid = 1, .hp = impHp, .maxhp = impHp, .level = 3, .position = place, .scale = 1}};
}

// Only builds the message and changes nothing in this world, so callers may alter the result
// before they pass it to Begin. A team set with Send must be there before this call, since Begin
// discards it.
A2C_battle_initialize BattleWorld::Start() const
{
    A2C_battle_initialize start;
    start.battle_base.battlecode = inField;
    start.battle_base.gamecalender = world.lastArea.gamecalender;
    start.battle_base.time_scale.scale = 1;
    auto& heroes = start.battle_base.objects.characters;
    for (const auto& members = Team(); const auto& member : members) {
        const auto index = static_cast<std::uint32_t>(heroes.size());
        // The row is centred on x = 0 and at most 9 wide. Four heroes stand 3 apart, from -4.5 to
        // 4.5; five fill the same width with gaps of 2.25. A single hero stands at 0.
        const float last = static_cast<float>(members.size() - 1), gap = std::min(3.0f, 9 / std::max(last, 1.0f));
        heroes.push_back(Hero(hero + index, player, gap * (static_cast<float>(index) - last / 2)));
        battle_characterinformation_struct& fighter = heroes.back();
        fighter.characterinfo = member;
        fighter.baseinformation.hp = fighter.baseinformation.maxhp = std::uint32_t(StatsOf(member.serial).Hp);
        // Such members keep the strike, dart and sweep that Hero has given them.
        if (member.defaultskill == 0) continue; // monsters have no skills
        fighter.defaultskill.skillcode = member.defaultskill;
        decltype(fighter.activeskill) skills;
        for (const std::uint64_t skill : member.activeskill)
            // leaves out skills that this world can't carry out
            if (ActionOf(skill).code != 0) skills.push_back({.skillcode = skill});
        // If none of the member's skills can be carried out, dart and sweep stay, so that the
        // player always has something to use.
        if (!skills.empty()) fighter.activeskill = skills;
    }
    start.battle_base.objects.monsters = {Imp(imp, {0, 0, 2.5f, 180})};
    const auto& self = world.lastArea.self.displayinfo;
    // Team returns nobody when no team is asked for or none of its slots holds an owned character.
    // Then two default heroes fight, the first with the looks and name of the player.
    if (heroes.empty()) {
        heroes = {Hero(hero, player, -1.5f), Hero(partner, player, 1.5f)};
        heroes[0].characterinfo.avatar = world.Visitor().avatar;
        heroes[0].characterinfo.name = self.blockobject.baseinformatin.name;
    }
    start.selfplayer.playerinformation = {
        .objectid = 1, .playerid = player, .playername = self.blockobject.baseinformatin.name, .inbattle = true};
    if (fightsAlone) start.selfplayer.playerinformation.aimode = eunm_battle_ai_mode::use_skill;
    return start;
}

// The boss takes the place of the imp and keeps its object id, so the rest of the code finds it
// under the same key. Begin reads its HP from this message.
A2C_battle_initialize BattleWorld::StartAgainst(std::uint64_t boss) const
{
    A2C_battle_initialize start = Start();
    battle_monster_struct& monster = start.battle_base.objects.monsters.front();
    monster.code = boss;
    monster.baseinformation.level = 20;
    monster.baseinformation.hp = monster.baseinformation.maxhp = bossHp;
    return start;
}

std::vector<characterinformation_struct> BattleWorld::Team() const
{
    std::vector<characterinformation_struct> members;
    const FormationsWorld& formations = world.Piece<FormationsWorld>();
    const auto chosen = std::ranges::find(
        formations.teams, team != 0 ? team : formations.activeId, &battleformation_struct::formation_id);
    // A team set with Send takes precedence and works even if no stored formation matches. Without
    // one, this check keeps the loop below from reading past the end of the formations.
    if (!asksForTeam || (!sent && chosen == formations.teams.end())) return members;
    for (const auto& slot : (sent ? *sent : *chosen).slots)
        if (const auto member = world.Piece<Purse>().Character(slot.serial)) members.push_back(*member);
    return members;
}

CharacterParameterInfo BattleWorld::StatsOf(std::uint32_t serial) const
{
    // A hero whom the player doesn't own gets an attack of 250 and so deals the plain base damage.
    const auto owned = world.Piece<Purse>().Character(serial);
    if (!owned)
        return {.Hp = 500, .PhysicsAttack = usualAttack, .PhysicsDefense = usualAttack, .MagicAttack = usualAttack};
    return Shared<CharacterInventoryInfo>::Make(*owned)->AnimaEnhanceInvokedParameterInfo();
}

float BattleWorld::Luck() const { return fightsOn ? Platform::Current().random.Range(0.95f, 1.05f) : 1; }

std::vector<result_character_param_struct> BattleWorld::Train(std::uint32_t experience)
{
    constexpr std::uint32_t before = 440; // experience of fighters that the player doesn't own
    std::vector<result_character_param_struct> results;
    // This goes through all fighters and not only those in health, so fallen heroes gain
    // experience, too. One who isn't owned goes from 440 to 470 for a gain of 30, and nothing is
    // stored.
    for (const auto& [id, serial] : fighters) {
        const auto owned = world.Piece<Purse>().Character(serial);
        const std::uint32_t old = owned ? owned->level.expericence : before;
        results.push_back({id, old, owned ? world.Piece<Purse>().Train(*owned, experience) : old + experience});
    }
    return results;
}

A2C_battle_initialize BattleWorld::Against(std::uint64_t heroCode, const std::string& name) const
{
    A2C_battle_initialize start = Start();
    // The rival is a character but has the imp's id and is its own owner. Begin therefore counts
    // it among the enemies, although it comes in the list of heroes.
    battle_characterinformation_struct rival = Hero(imp, imp, 0);
    rival.baseinformation = {.battleobjectid = imp,
        .ownerid = imp,
        .teamid = 1,
        .name = name,
        .hp = impHp,
        .maxhp = impHp,
        .position = {0, 0, 2.5f, 180},
        .scale = 1};
    rival.characterinfo.code = heroCode;
    start.battle_base.objects.monsters.clear();
    start.battle_base.objects.characters.push_back(rival);
    start.battle_base.objects.players = {
        start.selfplayer.playerinformation, {.objectid = imp, .playerid = imp, .playername = name, .inbattle = true}};
    return start;
}

void BattleWorld::Begin(const A2C_battle_initialize& start, Mode newMode)
{
    mode = std::move(newMode);
    // Drops all steps of an earlier battle before the maps they read are filled anew.
    script.Clear();
    // The imp counts as an enemy even if the message doesn't list it. If it does, addEnemies
    // replaces this HP with that of the message.
    hp = {{imp, impHp}};
    const auto addEnemies = [&](const auto& all) {
        for (const auto& one : all) {
            const battle_baseinformation_struct& enemy = one.baseinformation;
            // Unless the mode asks for all enemies, only the one with the imp's id goes into hp.
            // The others can't be hurt, and the battle ends without them.
            if (enemy.ownerid != player && (mode.endsWithLast || enemy.battleobjectid == imp))
                hp[enemy.battleobjectid] = enemy.hp;
        }
    };
    addEnemies(start.battle_base.objects.monsters);
    addEnemies(start.battle_base.objects.characters);
    battleCode = start.battle_base.battlecode;
    const auto place = [this](const auto& all) {
        for (const auto& one : all)
            places[one.baseinformation.battleobjectid] = s3cVector(one.baseinformation.position);
    };
    place(start.battle_base.objects.characters);
    fighters.clear();
    health.clear();
    // A team set with Send holds for one battle only. By now the start message has already been
    // built from it.
    sent.reset();
    for (const auto& one : start.battle_base.objects.characters) {
        // Stored for rivals as well as for the player's heroes, hence before the check of the
        // owner.
        blows[one.baseinformation.battleobjectid] = one.defaultskill.skillcode;
        if (one.baseinformation.ownerid != player) continue;
        fighters[one.baseinformation.battleobjectid] = one.characterinfo.serial;
        health[one.baseinformation.battleobjectid] = one.baseinformation.hp;
    }
    place(start.battle_base.objects.monsters);
    if (mode.send)
        mode.send(start);
    else
        world.area.Send(start);
    // Unlike the timers set after loading, this one counts from the start of the battle. A mode
    // with a limit ends by its own timer instead.
    if (!fightsOn && mode.limit == 0) script.Later(patience, [this] { Lose(); });
}

void BattleWorld::FightAlone()
{
    // Each standing hero gets an order as if the player had given it, which also ends the hero's
    // earlier chain of attacks. The check of hp comes first because Target needs at least one
    // enemy.
    if (fightsAlone && !hp.empty())
        for (const auto& [one, left] : health)
            OnMove({.objectid = one, .positions = {c3sVector(places[Target(imp)])}, .subtagetobjectid = Target(imp)});
    // Planned again even while the switch is off, so that turning it on during a battle takes
    // effect within about four seconds.
    script.Later(4000, [this] { FightAlone(); });
}

void BattleWorld::Lose()
{
    // A battle that has been won can't be lost afterwards, for instance when the timer from Begin
    // runs out.
    if (hp.empty()) return;
    A2C_battle_deadobject dead;
    // Emptying health stops the monsters' blows. When Wound calls this, the last hero has already
    // been removed and announced, so the list is empty.
    for (const auto& [id, left] : std::exchange(health, {})) dead.deadobjects.push_back(id);
    world.area.Send(dead);
    if (mode.onLose) return mode.onLose();
    world.area.Send(A2C_battle_result_lose{.recover_expense = 5, .timeout = 30'000});
}

void BattleWorld::Update() { script.Run(); }

std::int64_t BattleWorld::Walk(std::uint32_t id, Vec3 goal, float speed, float stopBefore)
{
    const Vec3 from = places[id];
    // A monster 6 away that stops 4 before its goal walks 2, which takes 800 ms at a speed of 2.5.
    // One that is already close enough stays, and no message goes out.
    const float length = std::max(0.0f, glm::distance(from, goal) - stopBefore);
    const auto time = static_cast<std::int64_t>(length / speed * 1000);
    // The new place counts at once, while the client still shows the walk. Whatever is worked out
    // in the meantime uses the destination.
    places[id] = MoveTowards(from, goal, length);
    if (time > 0) world.area.Send(A2C_battle_move_notfiy{{{id, In(time), {c3sVector(from), c3sVector(places[id])}}}});
    return time;
}

void BattleWorld::OnMove(const battle_move_speed_struct& move)
{
    constexpr float wariness = 4;
    if (move.positions.empty() || hp.empty()) return;
    // Each order gets a new number, even a mere walk. Attack compares it with its own and gives up
    // when a newer one has come.
    const std::uint32_t order = ++orders[move.objectid];
    if (hp.contains(move.subtagetobjectid)) return Attack(move.objectid, move.subtagetobjectid, order);
    Walk(move.objectid, FreePlace(move.objectid, s3cVector(move.positions.back())), heroSpeed, 0);
    // The monster follows the hero but keeps 4 away.
    Walk(Target(imp), places[move.objectid], impSpeed, wariness);
}

Vec3 BattleWorld::FreePlace(std::uint32_t hero, Vec3 goal) const
{
    constexpr float width = 1.5f;
    // The direction is fixed before the search, so a goal that crosses the middle doesn't turn
    // back and the loop can't swing between two taken places. If a hero stands at x = 3, another
    // sent there goes to 1.5.
    const Vec3 inwards = rightAxis * (goal.x > 0 ? -width : width);
    const auto isTaken = [&](const auto& other) {
        // Slightly less than one step, so that rounding doesn't make a neighbour exactly one step
        // away count as in the way.
        return other.first != hero && glm::distance(places.at(other.first), goal) < width * 0.9f;
    };
    while (std::ranges::any_of(health, isTaken)) goal += inwards;
    return goal;
}

void BattleWorld::UseSkill(std::uint32_t user, std::uint64_t skill, std::uint32_t chosen)
{
    // EndInTime empties the fighters, so skills that the client still asks for afterwards are
    // ignored.
    if (hp.empty() || !fighters.contains(user)) return;
    const std::uint32_t target = Target(chosen);
    TellSkill(user, skill, target);
    // The harm comes a moment after the skill is shown. The target is fixed now, and Hurt does
    // nothing if it has fallen by then.
    script.Later(skill == dart ? 700 : 350, [=, this] { Hurt(user, skill, target); });
}

void BattleWorld::Attack(std::uint32_t hero, std::uint32_t chosen, std::uint32_t order, bool isFirst)
{
    constexpr std::int64_t pause = 1500;
    // In tests a hero strikes once, so neither the number of the order nor the hero's health
    // matters there.
    if (hp.empty() || (fightsOn && (orders[hero] != order || !health.contains(hero)))) return;
    const std::uint32_t target = Target(chosen);
    std::int64_t time = 0;
    if (isFirst || !IsTeaching()) { // the monster must last until the player has learnt to use a skill
        // The position among the fighters gives each hero a fixed spot in the half circle, even
        // after others have fallen.
        const auto index = static_cast<float>(std::distance(fighters.begin(), fighters.find(hero)));
        const Vec3 goal = places[target] + ToAttacker(index, static_cast<float>(fighters.size()) - 1);
        time = Walk(hero, goal, heroSpeed, 0) + 100;
        script.Later(time, [=, this] { UseSkill(hero, blows[hero], target); });
    }
    // Goes on with the same number, so a newer order or the hero's fall ends the chain. While
    // lessons run, later rounds bring no blow but keep checking until the teaching is over.
    if (fightsOn) script.Later(time + pause, [=, this] { Attack(hero, target, order, false); });
}

void BattleWorld::StrikeBack()
{
    const Vec3 beside(1.5f, 0, 1); // where the hero doesn't hide the monster from the player
    // Planned before the checks, so that monsters start again once the lessons end or the heroes
    // have recovered.
    script.Later(5000, [this] { StrikeBack(); });
    if (IsTeaching() || health.empty()) return;
    for (const auto& [monster, left] : hp) {
        const auto distance = [&](const auto& one) { return glm::distance(places[one.first], places[monster]); };
        const std::uint32_t hero = std::ranges::min_element(health, {}, distance)->first;
        const std::int64_t time = Walk(monster, places[hero] + beside, impSpeed, 0);
        // Both may fall before the monster arrives, so Wound checks them again.
        script.Later(time + 100, [=, this, monster = monster] { Wound(monster, hero); });
    }
}

void BattleWorld::Wound(std::uint32_t monster, std::uint32_t hero)
{
    constexpr float attack = 120;
    if (!hp.contains(monster) || !health.contains(hero)) return;
    TellSkill(monster, strike, hero);
    const auto defense = static_cast<float>(StatsOf(fighters.at(hero)).PhysicsDefense);
    // More defense lowers the loss but never to nothing by itself: against 250 it is 120 * 120 /
    // 370, about 38.9, which luck moves to between 36 and 40 after truncation.
    const auto loss = TruncateTo<std::int32_t>(attack * attack / (attack + defense) * Luck());
    // Capped at the health left, as an unsigned number would wrap around below 0. The client is
    // still told the full loss.
    const std::uint32_t left = health[hero] -= std::min(health[hero], static_cast<std::uint32_t>(loss));
    TellDamage(monster, strike, hero, loss, left);
    if (left > 0) return;
    health.erase(hero);
    world.area.Send(A2C_battle_deadobject{{hero}});
    if (health.empty()) Lose();
}

void BattleWorld::EndInTime()
{
    // If either side has already fallen, the battle is decided and the end of the time changes
    // nothing.
    if (hp.empty() || health.empty()) return;
    script.Clear();
    fighters.clear(); // nobody fights on
    // Called without a check, so a mode that sets a limit has to set this as well.
    mode.onTimeUp();
}

void BattleWorld::TellSkill(std::uint32_t user, std::uint64_t skill, std::uint32_t target)
{
    // The plain attack is ready again after one second, other skills after five.
    const std::int64_t coolTime = skill == blows[user] ? 1000 : 5000;
    const auto place = c3sVectorDirection(places[user], static_cast<int>(YawOf(places[target] - places[user])));
    const vector3_struct goal = c3sVector(places[target]);
    world.area.Send(A2C_battle_skill_use{{{In(0), 800, user, place, skill,
        {skill, static_cast<std::uint64_t>(coolTime), In(0), In(coolTime)}, target, goal}}});
    for (std::uint32_t index = 0; const auto& step : OrEmpty(SkillTableHelper::GetSkillData(skill)).skillActions) {
        // Built now and copied into the delayed step, so it shows where user and target stood when
        // the skill began. An invocation time of 0.5 seconds sends it 500 ms later.
        const A2C_battle_skillaction notice{{{user, skill, index++, step.skillActionCode, target, goal, place}}};
        if (step.invocationTime > 0)
            script.Later(static_cast<std::int64_t>(step.invocationTime * 1000), [=, this] { world.area.Send(notice); });
        else
            world.area.Send(notice);
    }
}

// Only tells the client. This world keeps no record of conditions, and they take no HP here.
void BattleWorld::TellCondition(std::uint32_t target, std::uint32_t type, std::uint32_t user)
{
    world.area.Send(A2C_battle_update_condition{{{target, {{.type = type,
                                                              .started_at = In(0),
                                                              .expired_at = In(4000),
                                                              .from_battleobjectid = user,
                                                              .stack = 1,
                                                              .param = {static_cast<float>(user)}}}}}});
}

void BattleWorld::TellBlow(std::uint32_t victim, std::uint32_t reaction)
{
    // Pushes the victim one unit along x towards the middle, from 2 to 1 for example, and stores
    // the new place. From exactly 0 it goes to 1.
    const Vec3 from = places[victim], to = places[victim] = from + rightAxis * (from.x > 0 ? -1.0f : 1.0f);
    world.area.Send(A2C_battle_damage{{{.time = In(0),
        .targetobjectid = victim,
        .targetobjecthp = health.contains(victim) ? health[victim]
                          : hp.contains(victim)   ? hp[victim]
                                                  : 1,
        .targetobjectpostion = c3sVectorDirection(to, 0),
        .reaction = {.id = reaction,
            .reaction_time = 0.8f,
            .reaction_down_time = 0.8f,
            .time = 0.8f,
            .position_move_from = c3sVector(from),
            .position_move_to = c3sVector(to)}}}});
}

// Only reports: the caller has to subtract the loss first and pass what is left. With 0 left the
// client shows the death.
void BattleWorld::TellDamage(
    std::uint32_t user, std::uint64_t skill, std::uint32_t target, std::int32_t loss, std::uint32_t left)
{
    world.area.Send(A2C_battle_damage{{{.time = In(0),
        .damage = {.value = loss, .height_coe = 1, .resist_coe = 1, .attr_coe = 1, .skill_coe = 1, .condition_coe = 1},
        .skillcode = skill,
        .skillactioncode = ActionOf(skill).code,
        .fromobjectid = user,
        .targetobjectid = target,
        .targetobjecthp = left,
        .targetobjectpostion = c3sVectorDirection(places[target], 0),
        .reaction = {.id = static_cast<std::uint32_t>(left == 0 ? enum_reaction::dead : enum_reaction::done)}}}});
}

void BattleWorld::Hurt(std::uint32_t user, std::uint64_t skill, std::uint32_t target)
{
    // Several blows may be on their way to the same target. Those that arrive after its fall do
    // nothing, so a win can't be counted twice.
    if (!hp.contains(target)) return;
    const SkillActionData& action = ActionOf(skill);
    const float power = action.damageParams.empty() ? 1 : action.damageParams.front();
    // The user is still among the fighters, because Begin and EndInTime clear the script whenever
    // they clear that map.
    const CharacterParameterInfo stats = StatsOf(fighters.at(user));
    const std::int32_t attack = action.damageType == enum_damage_type::magic ? stats.MagicAttack : stats.PhysicsAttack;
    const float share = static_cast<float>(attack) / usualAttack;
    // With an attack of 250, a power of 1 and no luck the loss is 100, so three blows defeat an
    // imp with 300 HP. Twice the attack gives 200.
    const auto loss = TruncateTo<std::int32_t>(std::round(damage * power * share * Luck()));
    const std::uint32_t left = hp[target] -= std::min(hp[target], static_cast<std::uint32_t>(loss));
    TellDamage(user, skill, target, loss, left);
    // The mode hears of the full loss, even if the target had less HP left.
    SafeInvoke(mode.onDamage, static_cast<std::uint32_t>(loss));
    if (left > 0 && skill == dart) TellCondition(target, poison, user);
    if (left > 0) return;
    world.area.Send(A2C_battle_deadobject{{target}});
    // Once the last enemy is removed, IsWon holds, and the steps still planned that check hp come
    // to nothing.
    hp.erase(target);
    if (!hp.empty()) return;
    // Quests and rewards hear of each win. A mode with its own onWin then skips everything below:
    // gold, items, experience and the usual result.
    world.Piece<QuestsWorld>().OnWin();
    world.Piece<RewardsWorld>().OnWin();
    if (mode.onWin) return mode.onWin();
    const bool isInField = battleCode == inField;
    if (isInField) {
        world.Piece<ObjectsWorld>().Defeat(opponent);
        world.Piece<QuestsWorld>().Advance(QuestsWorld::arch, 1);
    }
    constexpr std::uint32_t gold = 120, gain = 30;
    const std::vector<result_item_struct> dropped{
        {material + 540'011, 3}, {material + 540'031, 2}, {material + 540'023, 1}};
    const auto& items = mode.finds.empty() ? dropped : mode.finds;
    Purse& purse = world.Piece<Purse>();
    using enum StackBoostItem::Boost;
    const auto& boosts = world.lastArea.self.boosts;
    // A running gold boost of 50 percent turns 120 gold into 180. Both kinds of experience boosts
    // count in every battle that gets here.
    const float experienceRate = RateWith(boosts, {Exp, EliteDungeonExp}), goldRate = RateWith(boosts, {Gold});
    purse.Give(Purse::gold, TruncateTo<std::uint32_t>(gold * goldRate));
    for (const auto& item : items) {
        purse.Give(item.itemcode, item.count);
        world.Piece<RewardsWorld>().OnGather(item.itemcode, item.count);
        // The list grows over several battles until someone outside clears it.
        spoils.push_back({.itemcode = item.itemcode, .count = item.count});
    }
    // The client gets base values and rates separately, while the purse and Train have received
    // the products. A monster code of 0 means that nobody asks to join; otherwise the answer
    // arrives in the handler for invited monsters.
    world.area.Send(A2C_battle_result_win{.experience = {{.basevalue = gain, .bonusrate = experienceRate}},
        .gold = {{.basevalue = gold, .bonusrate = goldRate}},
        .items = items,
        .characters = Train(TruncateTo<std::uint32_t>(gain * experienceRate)),
        .monster = {.code = monsterAsksToJoin && isInField ? admirer : 0, .level = {.level = 1}}});
}

} // namespace yondel
