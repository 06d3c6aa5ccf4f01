#include "battle/battle_object_data.h"

#include "engine/log.h"

namespace yondel {

bool BattleObjectData::IsEnemy() const { NOT_BUILT_YET(false); }
bool BattleObjectData::IsSelf() const { NOT_BUILT_YET(false); }
std::optional<BattleObjectData::Attack> BattleObjectData::RemoteAttack() const { NOT_BUILT_YET(std::nullopt); }

} // namespace yondel
