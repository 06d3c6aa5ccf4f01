#pragma once
#include "protocol/yondel_battle.h"
#include "testworld/script.h"
#include "testworld/world_piece.h"

#include "engine/math.h"

#include <map>

namespace yondel {

/// A scripted server of yondel battles. It passes on what the player's yondel does, lets a rival drive up and down,
/// gives the player's client a monster to run, and counts hits and areas. The first team with `goal` points wins;
/// where a boss wakes, its fall is the victory.
class YondelBattleWorld final : public WorldPiece {
public:
    static constexpr std::uint32_t game = 4801, playerTeam = 1, rivalTeam = 2, rivalAccount = 77;
    static constexpr std::uint32_t bossGame = 5'020'002;                            // where a boss wakes
    static constexpr std::uint32_t own = 1, rival = 2, imp = 3, boss = 4, area = 5; // object ids
    static constexpr std::uint32_t blow = 60, goal = 3;                             // the damage of a whole hit

    explicit YondelBattleWorld(TestWorld& world);
    void OnEnter() override { script.Clear(); }
    void Update() override { script.Run(); }

    /// The player is matched: his client gets the battle. He meets Garrick, unless all who take part are named or they
    /// are out for a boss.
    void Begin(std::uint32_t gameCode = game, std::vector<yondelbattle_player_struct> all = {});
    /// He comes into one that began some seconds ago.
    void Join();
    /// He only watches.
    void Show(std::uint32_t gameCode = game);
    void Finish();

    /// Without it nobody but the player moves.
    bool rivalDrives = true;

    std::map<std::uint32_t, yondelbattle_baseinformation_struct> fighters;
    std::map<std::uint32_t, std::uint32_t> score; // by team

private:
    /// Who wakes after a while, and with whose fall the battle is won.
    bool IsLesson() const;
    bool HasBoss() const;
    void OnReady();
    void DriveRival(int step);
    void Wake(std::uint32_t fighter);
    void OnDamage(const yondelbattle_damage_struct& damage);
    void Destroy(yondelbattle_baseinformation_struct& fighter, std::uint32_t by);
    void OnArea(const C2T_yondelbattle_conquest_joinarea& request);
    void AddPoint(std::uint32_t team);
    /// Of one player, by account.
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
    std::vector<std::uint32_t> inArea; // the player's fighters
    bool isRunning = false, isWatched = false;
    std::int64_t sinceStart = 0; // milliseconds, when the player came
};

} // namespace yondel
