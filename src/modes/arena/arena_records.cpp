/*
 * Turns the server's messages about an arena season and an opponent's deck into the records that
 * the arena's windows show. Both Of functions copy plain numbers from the message and look up the
 * rest in the master data by code. A season whose code has no row keeps little more than that
 * code, and CountDownTime checks for this before it answers. An opponent's record also gets a
 * total battle power, which is compared with the player's to rate the opponent.
 */
#include "modes/arena/arena_records.h"

#include "battle/formations/battle_power_utility.h"
#include "engine/numbers.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/arena_table_helper.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "modes/shared/ranking_row.h"
#include "protocol/structs.h"

namespace yondel {

ArenaInfo ArenaInfo::Of(const arena_season_information_struct& season)
{
    ArenaInfo info{
        .ArenaTableCode = season.arena_code, .ArenaTableData = ArenaTableHelper::GetArenaData(season.arena_code)};
    // The lookups below read this row, so a season without one leaves here with its default phase,
    // before_entry, and IsEmpty is true for it.
    if (!info.ArenaTableData) return info;
    // The player's own name, guild and flag come from this row; the message gives only the rank
    // and the scores.
    const RankingRow self = RankingRow::Unranked();
    info.SelfRankInfo = {self.Name, self.GuildName, season.rank, GuildFlagTableHelper::Get(self.GuildFlagId)};
    info.SelfAttackScore = season.attack_score;
    info.SelfDefenseScore = season.defense_score;
    info.EnemyPasssiveSkillData = PassiveSkillTableHelper::GetPassiveSkillData(info.ArenaTableData->enemyPassiveCode);
    info.DefenseDeckSetDataList = ArenaTableHelper::GetArenaDefenseDeckSetData(season.arena_code);
    info.SeasonPhase = season.phase;
    info.IsEntried = season.entry_status == enum_arena_entry_status::entry;
    info.BattleStartTime = GameTime(season.time_info.start_time);
    info.BattleEndTime = GameTime(season.time_info.end_time);
    // Buffs whose code has no base character are skipped, so the list holds no null rows and
    // IsBonusChara may read each one unchecked.
    for (const ArenaCharacterBuffData& buff : ArenaTableHelper::GetArenaCharacterBuffDataList(season.arena_code))
        if (const auto character = CharacterTableHelper::GetBaseCharacterData(buff.param))
            info.BonusCharacterDataList.push_back(character);
    return info;
}

std::optional<GameTime> ArenaInfo::CountDownTime() const
{
    if (IsEmpty()) return std::nullopt;
    // Before and during entry the countdown runs to the start of battles, during battles to their
    // end. Once they are over, it runs to the start of the next season.
    if (!IsOver()) return IsInBattle() ? BattleEndTime : BattleStartTime;
    const auto next = ArenaTableHelper::GetNextSeasonData(ArenaTableCode);
    if (!next) return std::nullopt;
    return GameTime(UnixTime::Convert(InstantOf(next->battleStartTime)));
}

bool ArenaInfo::IsBonusChara(Row<CharacterData> character) const
{
    // A null character gives false. Base codes are compared, not rows, because different forms
    // share one base code.
    return character && std::ranges::any_of(BonusCharacterDataList, [&](Row<CharacterData> bonus) {
        return bonus->baseCharacterCode == character->baseCharacterCode;
    });
}

ArenaOpponentDeckInfo ArenaOpponentDeckInfo::Of(const arena_enemy_deck_information& deck, std::uint32_t selfBp)
{
    ArenaOpponentDeckInfo info{{deck.player_info.name, deck.guild_info.guild_name, deck.player_info.rank,
                                   GuildFlagTableHelper::Get(deck.guild_info.guild_flag_id)},
        deck.player_info.attack_score, deck.defeat_score};
    info.DeckId = deck.deck_id;
    info.CachedDeckTime = deck.updated_at;

    std::vector<BattleFormationTeam::ForeignCharacter> members;
    std::uint32_t power = 0;
    for (const arena_character_struct& told : deck.characters) {
        // Characters beyond the last slot are ignored, in the battle power as well as in the team.
        if (members.size() == BattleFormationTeam::NORMAL_BATTLE_FORMATION_MAX_SLOT) break;
        // This reference holds only until the next emplace_back, which may move the vector's
        // elements.
        const ArenaBattleCharacterInfo& member = info.Characters.emplace_back(told);
        members.push_back({member.SerialId, member.CharacterData, member.Level});
        power += member.Bp;
    }
    info.Team = BattleFormationTeam(deck.formation, members);
    // The team has to be built first, as LeaderSerial is read from it. The others keep their
    // order.
    std::ranges::stable_partition(
        info.Characters, [&](const auto& one) { return one.SerialId == info.Team.LeaderSerial; });

    info.Bp = BattlePowerUtility::GetPartyBattlePower(power, deck.yondel_battle_power, info.Team.FormationCode);
    constexpr float boundless = 1e9f;
    // A percentage: 15000 against the player's 10000 gives 150. The cap also covers a player with
    // no power, and keeps the rate small enough to convert to 32 bits below.
    const float rate = selfBp == 0 ? boundless : std::min(float(info.Bp) / float(selfBp) * 100, boundless);
    info.LevelData = ArenaTableHelper::GetPowerLevelDataByBp(rate);
    info.IsChallengeBattle = ArenaTableHelper::IsChallengeBattle(TruncateTo<std::uint32_t>(rate));
    return info;
}

} // namespace yondel
