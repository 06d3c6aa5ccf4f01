#include "battle/battle_manager.h"

#include "engine/log.h"

namespace yondel {

masterdata::BattleType BattleManager::NowBattleType() { NOT_BUILT_YET({}); }

} // namespace yondel
