#include "battle/battle_object_data.h"

#include "engine/log.h"

namespace yondel {

bool BattleObjectData::IsEnemy() const { NOT_BUILT_YET(false); }
bool BattleObjectData::IsSelf() const { NOT_BUILT_YET(false); }

} // namespace yondel
