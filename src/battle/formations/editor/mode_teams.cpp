/*
 * Routes teams between the editor and the game mode that owns them, picking the owner by
 * TeamEditMode. On saving, some modes receive the formation itself, while defending teams in arena
 * and war are sent by a request that takes no formation; KeepEdited is what hands those models the
 * edited teams. Recommendations travel the other way: attack formations are rebuilt by their model
 * and returned whole, whereas a defending team is computed here and written into a copy of the
 * formation.
 */
#include "battle/formations/editor/mode_teams.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/player_prefs_formation_controller.h"
#include "battle/formations/recommended_formations.h"
#include "modes/arena/arena_model.h"
#include "modes/bosses/daily_boss_manager.h"
#include "modes/dungeon_models.h"
#include "modes/tower/tower_manager.h"
#include "modes/war_models.h"
#include "protocol/structs.h"

namespace yondel {
namespace {

using enum TeamEditMode;

// Relies on Save having checked that there is an active formation, since it is dereferenced here
// unchecked.
void SaveForBoss(TeamEditMode mode, BattleFormation& formation)
{
    const auto& bosses = DailyBossManager::GetInstance();
    if (!bosses) return;
    BattleFormationTeam& team = *formation.GetActiveFormation();
    // The repair has to come first, so that the local save and the request below both work with
    // the repaired team.
    if (mode == LegendaryBoss) team.CheckAndRepairInValidSlot();
    bosses->InvokeSaveBattleFormation(formation);
    if (mode == LegendaryBoss) bosses->RequestLegendaryBossUseFormation(team.GetBattleFormationStruct());
}

void SaveInsideDungeon(const BattleFormation& formation)
{
    InstanceDungeonModel& dungeons = InstanceDungeonModel::Get();
    const auto dungeon = dungeons.CurrentInstanceDungeonData();
    // Outside a running dungeon there is no id to store the team under, so nothing is saved or
    // requested.
    if (!dungeon) return;
    dungeons.SaveFormationData({dungeon->dungeonId, "", *formation.GetActiveFormation()});
    dungeons.RequestInstanceDungeonFormationChange(formation);
}

std::optional<BattleFormationTeam> RecommendDefense(TeamEditMode mode, const BattleFormation& formation, int teamIndex)
{
    RecommendedFormations::Serials others;
    // Gathers the members of the other teams, telling them apart by address. With three teams and
    // teamIndex 1, the serials of teams 0 and 2 are collected.
    for (const auto& team : formation.FormationTeams)
        if (&team != formation.Team(teamIndex)) std::ranges::copy(team.GetCharacters(), std::back_inserter(others));
    // War takes a one-based team number, so teamIndex 0 is passed as 1; the arena call below takes
    // the index as it is.
    if (mode == WarDefense)
        return RecommendedFormations::GetRecommendFormationOrigin(
            OrEmpty(WarModel::Get().WarData).recommendFormationDeckCode, others, std::uint32_t(teamIndex) + 1);

    const auto& arena = ArenaModel::Get().CurrentArenaInfo;
    // With three defence decks, teamIndex 3 gives no recommendation instead of reading past the
    // end.
    if (!arena || teamIndex >= std::ssize(arena->DefenseDeckSetDataList)) return std::nullopt;
    const auto teams = RecommendedFormations::AutoCreateRecommandBattleFormationForArena(
        {arena->DefenseDeckSetDataList[std::size_t(teamIndex)].defenseDeckCode}, others, teamIndex, false);
    return teams.empty() ? std::nullopt : std::optional(teams.front());
}

} // namespace

void ModeTeams::Save(TeamEditMode mode, BattleFormation& formation)
{
    if (!formation.GetActiveFormation()) return;
    switch (mode) {
    case Normal:
    case EnemyView:
        return BattleFormationModel::UpdateInfo(formation);
    case DailyBoss:
    case LegendaryBoss:
        return SaveForBoss(mode, formation);
    case Tower:
    case ElementTower:
        if (const auto& towers = TowerManager::GetInstance()) towers->InvokeSaveBattleFormation(formation);
        return;
    case InstanceDungeon:
        return InstanceDungeonModel::Get().InvokeSaveBattleFormation(formation);
    case InstanceDungeonField:
        return SaveInsideDungeon(formation);
    case ArenaDefense:
        return ArenaModel::Get().RequestEditDefenseTeam();
    case WarDefense:
        return WarModel::Get().RequestEditDefenseTeamDeck();
    default:
        return;
    }
}

void ModeTeams::KeepEdited(TeamEditMode mode, const BattleFormation& formation)
{
    if (mode == Normal) BattleFormationModel::Get().KeepEdited(formation);
    if (mode == WarAtk) WarModel::Get().AttackFormation = formation;
    if (mode == WarDefense) WarModel::Get().EditDefenseTeam.Set(formation);
    if (mode == ArenaAtk) ArenaModel::Get().AttackFormation = formation;
    if (mode == ArenaDefense) ArenaModel::Get().EditDefenseTeam.Set(formation);
}

std::optional<BattleFormation> ModeTeams::Recommend(TeamEditMode mode, BattleFormation formation, int teamIndex)
{
    // The attack formation is read back only if the model reports a successful rebuild; otherwise
    // control falls through to the Defends check.
    if (mode == WarAtk && WarModel::Get().SetRecommandTeamDeck()) return WarModel::Get().GetAttackFormation();
    if (mode == ArenaAtk && ArenaModel::Get().ReCreateAttackFomration()) return ArenaModel::Get().GetAttackFormation();
    const auto team = HasTrait(mode, ModeTrait::Defends) ? RecommendDefense(mode, formation, teamIndex) : std::nullopt;
    if (!team) return std::nullopt;
    // The formation was passed by value, so the caller's own teams stay as they were until it
    // adopts the result.
    formation.UpdateActiveFormation(teamIndex, team->GetBattleFormationStruct());
    return formation;
}

} // namespace yondel
