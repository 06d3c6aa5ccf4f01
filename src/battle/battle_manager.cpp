#include "battle/battle_manager.h"

#include "engine/log.h"

namespace yondel {

masterdata::BattleType BattleManager::NowBattleType() { NOT_BUILT_YET({}); }
BattleObjectData* BattleManager::GetBattleData(std::uint32_t) const { NOT_BUILT_YET(nullptr); }

} // namespace yondel
