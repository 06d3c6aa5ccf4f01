#pragma once
#include "battle/formations/battle_formation_team.h"
#include "battle/formations/versus/arena_battle_records.h"
#include "core/game_time.h"
#include "protocol/enums.h"

namespace yondel {

struct ArenaPlayerRankInfo {
    std::string AccountName, GuildName;
    std::uint32_t Rank = 0;
    Row<GuildFlagData> FlagData;
};

/// A season of the arena.
struct ArenaInfo {
    ArenaPlayerRankInfo SelfRankInfo;
    std::uint32_t SelfAttackScore = 0;
    Row<PassiveSkillData> EnemyPasssiveSkillData;
    List<ArenaDefenseDeckSetData> DefenseDeckSetDataList;
    std::uint32_t ArenaTableCode = 0, SelfDefenseScore = 0;
    Row<ArenaData> ArenaTableData;
    std::uint32_t SeasonPhase = enum_arena_season_phase::before_entry;
    bool IsEntried = false;
    GameTime BattleStartTime, BattleEndTime;
    std::vector<Row<CharacterData>> BonusCharacterDataList;

    /// Empty for a season that the master data lacks.
    static ArenaInfo Of(const arena_season_information_struct& season);
    bool IsEmpty() const { return ArenaTableCode == 0 || !ArenaTableData; }
    bool IsBeforeEntry() const { return SeasonPhase == enum_arena_season_phase::before_entry; }
    bool IsInEntry() const { return SeasonPhase == enum_arena_season_phase::entry; }
    bool IsInBattle() const { return SeasonPhase == enum_arena_season_phase::battle; }
    bool IsOver() const { return SeasonPhase == enum_arena_season_phase::after_battle; }
    std::uint64_t SelfTotalScore() const { return std::uint64_t{SelfAttackScore} + SelfDefenseScore; }
    /// When battles begin or end next; none if no further season is known.
    std::optional<GameTime> CountDownTime() const;
    /// Whether the character, in any form, gets a bonus.
    bool IsBonusChara(Row<CharacterData> character) const;
};

struct ArenaOpponentDeckInfo : ArenaPlayerRankInfo {
    std::uint32_t Score = 0, DefeatScore = 0, Bp = 0;
    BattleFormationTeam Team;
    std::uint32_t DeckId = 0;
    std::uint64_t CachedDeckTime = 0;                 // the deck's version, which an attack must send back
    std::vector<ArenaBattleCharacterInfo> Characters; // the leader first
    Row<ArenaSelectEnemyDeckData> LevelData;          // the opponent's strength compared with the player's
    bool IsChallengeBattle = false;

    static ArenaOpponentDeckInfo Of(const arena_enemy_deck_information& deck, std::uint32_t selfBp);
};
using ArenaOpponents = std::vector<ArenaOpponentDeckInfo>;

struct ArenaSeasonResultInfo {
    std::uint32_t Rank = 0, Score = 0;
};

} // namespace yondel
