#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// The results of one player in a battle.
struct YondelBattleTeamMemberResultInfo {
    YondelBattleTeamMemberResultInfo(const yondelbattle_team_member_result_struct& member, std::uint32_t teamId);

    yondelbattle_player_struct player_Struct;
    yondelbattle_personalscore_struct Kill, Dead, ObjectKill, BossKill, Help, ConquestArea;
    std::uint32_t ScoreTotal = 0;
    bool isAlly = false;
};

} // namespace yondel
