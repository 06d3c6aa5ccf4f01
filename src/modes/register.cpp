#include "modes/register.h"

#include "items/icons/ui_item_data_icon.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/reward_ladder.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterModeComponents()
{
    RegisterComponent<RankingCell>();
    RegisterComponent<RankingList>();
    RegisterComponent<RewardRow>();
    RegisterComponent<RewardLadderCell>();
    RegisterComponent<RewardLadder>();
}

} // namespace yondel
