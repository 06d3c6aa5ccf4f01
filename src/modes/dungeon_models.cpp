#include "modes/dungeon_models.h"

#include "engine/log.h"

namespace yondel {

bool EliteDungeonModel::IsNowEliteDungeon() const { NOT_BUILT_YET(false); }
bool InstanceDungeonModel::IsNowInstanceDungeon() const { NOT_BUILT_YET(false); }

} // namespace yondel
