/*
 * Sorts a member's score entries into named fields through a table that pairs a score type with
 * the field for it. A type that does not occur leaves its field at its default, and if a type
 * occurs twice the later entry stays in the field while both count in the total.
 */
#include "yondel/hud/results/team_member_result_info.h"

#include "yondel/battle/yondel_battle_manager.h"

namespace yondel {

YondelBattleTeamMemberResultInfo::YondelBattleTeamMemberResultInfo(
    const yondelbattle_team_member_result_struct& member, std::uint32_t teamId)
    : player_Struct(member.playerdata)
{
    const auto& battle = YondelBattleManager::GetInstance();
    // Without a battle nobody counts as an ally.
    isAlly = battle && battle->SelfTeamID == teamId;
    using Type = enum_yondelbattle_personalscore_type::type;
    const std::pair<std::uint32_t, yondelbattle_personalscore_struct*> places[] = {{Type::destruction_normal, &Kill},
        {Type::destruction_object, &ObjectKill}, {Type::destruction_boss, &BossKill}, {Type::destroyed, &Dead},
        {Type::help, &Help}, {Type::conquestarea, &ConquestArea}};
    for (const yondelbattle_personalscore_struct& entry : member.scores) {
        // Types without a field of their own still add to the total; only damage_boss is left out.
        if (entry.scoretype != Type::damage_boss) ScoreTotal += entry.score;
        for (const auto& [type, place] : places)
            if (entry.scoretype == type) *place = entry;
    }
}

} // namespace yondel
