#pragma once
#include "protocol/yondel_battle.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include "engine/math.h"

#include <map>

namespace yondel {

/// A scripted server for battles of yondels. It passes on what the player's yondel does, lets a rival drive up and
/// down, lets the player's client control a monster, and counts hits and areas. The first team with `goal` points wins;
/// where a boss appears, its fall is the victory.
class YondelBattleWorld final : public WorldPiece {
public:
    static constexpr std::uint32_t game = 4801, playerTeam = 1, rivalTeam = 2, rivalAccount = 77;
    static constexpr std::uint32_t bossGame = 5'020'002; // the game in which a boss appears
    static constexpr std::uint32_t own = 1, rival = 2, imp = 3, boss = 4, area = 5, rover = 6; // object ids
    static constexpr std::uint32_t blow = 60, goal = 3; // blow: the damage of a full hit

    explicit YondelBattleWorld(TestWorld& world);
    void OnEnter() override { script.Clear(); }
    void Update() override { script.Run(); }

    /// Sends the battle to the player's client. The opponent is Garrick, unless `all` lists others or the game has a
    /// boss.
    void Begin(std::uint32_t gameCode = game, std::vector<yondelbattle_player_struct> all = {});
    /// The player joins a battle that began some seconds ago.
    void Join();
    /// The player watches a battle.
    void Show(std::uint32_t gameCode = game);
    void Finish();

    /// If off, the rival stands still.
    bool rivalDrives = true;
    std::uint32_t bossHp = 2 * blow;

    std::map<std::uint32_t, yondelbattle_baseinformation_struct> fighters;
    std::map<std::uint32_t, std::uint32_t> score; // by team

private:
    /// In a lesson the player's yondel takes no damage; in a game with a boss, the boss appears after a while, and its
    /// fall wins; in a free-for-all, a yondel without a player joins in; on the shooting range, an imp stands still,
    /// and comes back until the player leaves.
    bool IsLesson() const;
    bool HasBoss() const;
    bool IsFreeForAll() const;
    bool IsShootingRange() const;
    void OnReady();
    void DriveRival(int step);
    void Wake(std::uint32_t fighter);
    void OnDamage(const yondelbattle_damage_struct& damage);
    void Destroy(yondelbattle_baseinformation_struct& fighter, std::uint32_t by);
    void OnArea(const C2T_yondelbattle_conquest_joinarea& request);
    void AddPoint(std::uint32_t team);
    /// What one player has done, stored by account.
    struct Feats {
        std::uint32_t destroyed = 0, lost = 0, areas = 0;
    };
    std::vector<yondelbattle_personalscore_struct> ScoresOf(const yondelbattle_player_struct& one);
    void Reward(T2C_yondelbattle_pve_battle_end& end);
    yondelbattle_battlefield_initialize_struct Battlefield();

    Script script;
    std::vector<yondelbattle_player_struct> players;
    std::map<std::uint32_t, Feats> feats;
    std::uint32_t gameCode = game, areaOwner = 0;
    std::vector<std::uint32_t> inArea; // the player's fighters in the area
    bool isRunning = false, isWatched = false;
    // milliseconds from the battle's start to the player's arrival; negative: before the start
    std::int64_t sinceStart = 0;
};

} // namespace yondel
