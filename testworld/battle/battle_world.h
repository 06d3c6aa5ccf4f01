#pragma once
#include "protocol/battle.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include "engine/math.h"

#include <map>

namespace yondel {
struct CharacterParameterInfo;

/// A scripted battle: two heroes against one imp, begun by touching it. Each skill hits it, the dart also poisons, and
/// the player has won when the imp has no HP left.
class BattleWorld : public WorldPiece {
public:
    static constexpr std::uint32_t player = 1, hero = 11, partner = 12, imp = 21, impCode = 36001,
                                   flyingImpCode = 36002;
    static constexpr std::uint64_t strike = 3600011, dart = 3600021, sweep = 3600031, mend = 3600041;
    static constexpr std::uint32_t poison = enum_battle_condition_type::poison, impHp = 300;
    /// The damage of a blow by a hero whom the player doesn't own, as in most tests.
    static constexpr std::uint32_t damage = 100;

    static constexpr std::uint64_t bait = 8000540201;

    explicit BattleWorld(TestWorld& world);
    void OnEnter() override;
    void Update() override;
    void Keep(Memory& memory) override;

    /// The message that Begin() sends, for tests that change it first.
    A2C_battle_initialize Start() const;
    /// A battle against one boss.
    A2C_battle_initialize StartAgainst(std::uint64_t boss) const;
    void Begin() { Begin(Start()); }
    /// How the battle of a mode differs from one in the field.
    struct Mode {
        std::function<void(const A2C_battle_initialize&)> send; // starts the battle with the mode's own message
        std::function<void()> onStart;                          // called when the client has loaded the battle
        std::function<void()> onWin, onLose;                    // in place of the usual results
        std::function<void(std::uint32_t)> onDamage;            // called with the damage of each of the player's blows
        std::function<void()> onTimeUp;                         // called after `limit` milliseconds
        std::int64_t limit = 0;                                 // 0: none
        bool endsWithLast = false;             // whether the player has to defeat all monsters, and not only the first
        std::vector<result_item_struct> finds; // what the player gets after a win, in place of what imps drop
    };
    void Begin(const A2C_battle_initialize& start) { Begin(start, {}); }
    void Begin(const A2C_battle_initialize& start, Mode newMode);
    bool IsWon() const { return hp.empty(); }
    /// Lets the imp defeat all heroes, as it does when the player takes too long.
    void Lose();
    static battle_characterinformation_struct Hero(std::uint32_t id, std::uint32_t owner, float x);
    /// A battle against another player's hero in place of the imp.
    A2C_battle_initialize Against(std::uint64_t heroCode, const std::string& name) const;
    static battle_monster_struct Imp(std::uint32_t id, vector3_direction_struct place);
    /// A fighter uses a skill. What it does to the target follows with TellDamage.
    void TellSkill(std::uint32_t user, std::uint64_t skill, std::uint32_t target);
    /// A condition that lasts for a few seconds.
    void TellCondition(std::uint32_t target, std::uint32_t type, std::uint32_t user);
    /// A blow that does no harm but to the victim's balance.
    void TellBlow(std::uint32_t victim, std::uint32_t reaction);
    void TellDamage(
        std::uint32_t user, std::uint64_t skill, std::uint32_t target, std::int32_t loss, std::uint32_t left);

    /// In tests a boss falls as soon as an imp.
    std::uint32_t bossHp = impHp;
    /// Off in tests, where only the second imp fights.
    bool allImpsFight = false;
    /// Off in tests, where a touch begins the battle at once, with two heroes that the player doesn't own.
    bool asksForTeam = false;
    /// Off in tests. New players are taught to fight in their first battles in the field.
    bool hasLessons = false;
    /// Off in tests, where a hero strikes once for each order, and the monsters never.
    bool fightsOn = false;
    /// Sets the team of a mode for its next battle.
    void Send(const battleformation_struct& formation) { sent = formation; }
    /// Off in tests, where the player is back in the field right after giving up a battle.
    bool advisesAfterLoss = false;
    /// The items from all battles that the player has won since this list was cleared.
    std::vector<stack_item_struct> spoils;
    /// After a win in the field, a monster asks to join. The battle ends only when the player has answered.
    bool monsterAsksToJoin = true;

private:
    /// The heroes of the chosen team.
    std::vector<characterinformation_struct> Team() const;
    /// The stats that the client shows for this hero, or usual ones if the player doesn't own them.
    CharacterParameterInfo StatsOf(std::uint32_t serial) const;
    /// Blows of the same strength differ a little, except in tests.
    float Luck() const;
    bool IsTeaching() const;
    void TeachNext();
    void TellMenuFlags();
    /// Gives each of the player's fighters this experience. Returns their experience before and after.
    std::vector<result_character_param_struct> Train(std::uint32_t experience);
    /// Returns the milliseconds that the walk takes.
    std::int64_t Walk(std::uint32_t id, Vec3 goal, float speed, float stopBefore);
    void OnMove(const battle_move_speed_struct& move);
    /// The goal, or the nearest place beside it where none of the player's other heroes stands.
    Vec3 FreePlace(std::uint32_t hero, Vec3 goal) const;
    /// The heroes attack by themselves while the player has switched this on.
    void FightAlone();
    void UseSkill(std::uint32_t user, std::uint64_t skill, std::uint32_t target);
    void Hurt(std::uint32_t user, std::uint64_t skill, std::uint32_t target);
    /// The hero walks to the monster and strikes it, again and again until the player gives them another order.
    void Attack(std::uint32_t hero, std::uint32_t chosen, std::uint32_t order, bool isFirst = true);
    /// Each monster attacks the nearest hero.
    void StrikeBack();
    void Wound(std::uint32_t monster, std::uint32_t hero);
    void EndInTime();
    /// The chosen monster, or the next one if that has been defeated.
    std::uint32_t Target(std::uint32_t chosen) const { return hp.contains(chosen) ? chosen : hp.begin()->first; }

    Script script;
    std::map<std::uint32_t, Vec3> places;
    std::map<std::uint32_t, std::uint32_t> fighters; // the player's fighters by object id, with their serials
    std::map<std::uint32_t, std::uint64_t> blows;    // each fighter's plain attack
    std::map<std::uint32_t, std::uint32_t> hp;       // of the monsters that the player still has to defeat
    std::map<std::uint32_t, std::uint32_t> health;   // of the player's fighters who haven't fallen
    std::map<std::uint32_t, std::uint32_t> orders;   // the number of the player's orders to each fighter
    std::uint32_t team = 0;                          // 0: the active one
    std::optional<battleformation_struct> sent;
    Mode mode;
    std::uint32_t battleCode = 0, lessonsTaken = 0;
    std::uint32_t opponent = 0; // the monster in the field whose touch began the latest battle
    bool owesAdvice = false, fightsAlone = false;
};

} // namespace yondel
