#include "modes/arena/arena_model.h"

#include "masterdata/helpers/string_table_helper.h"

#include "engine/log.h"

namespace yondel {

void ArenaModel::OnSetupReceiver() { NOT_BUILT_YET(); }
void ArenaModel::OnRemoveReceiver() { NOT_BUILT_YET(); }
bool ArenaModel::IsCharacterUsed(std::uint32_t) const { NOT_BUILT_YET(false); }
bool ArenaModel::IsBonusChara(Row<CharacterData>) const { NOT_BUILT_YET(false); }
void ArenaModel::ReOpenArenaMenu() { NOT_BUILT_YET(); }
void ArenaModel::ClearPrevOpponentDeckInfo() { NOT_BUILT_YET(); }
void ArenaModel::RequestOpenArenaTopMenu() { NOT_BUILT_YET(); }
std::string ArenaModel::GetRankString(std::uint32_t rank) { return TextOf("DIC_ARENA_MENU_RANK_SIMPLE", rank); }
BattleFormation ArenaModel::GetAttackFormation()
{
    if (!AttackFormation) ReCreateAttackFomration();
    return AttackFormation.value_or(BattleFormation());
}
std::optional<BattleFormationTeam> ArenaModel::GetAttackFormationTeam()
{
    const auto teams = GetAttackFormation().FormationTeams;
    return teams.empty() ? std::nullopt : std::optional(teams.front());
}
bool ArenaModel::ReCreateAttackFomration() { NOT_BUILT_YET(false); }
void ArenaModel::ReqeustStartBattle(const ArenaOpponentDeckInfo&, std::function<void()>, std::function<void()>)
{
    NOT_BUILT_YET();
}
void ArenaModel::RequestBattleHistory(
    HistoryType, std::function<void(HistoryType, std::vector<ArenaBattleHistoryInfo>)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
