#include "modes/dungeons/ui_elite_dungeon_map.h"

#include "engine/log.h"

namespace yondel {

void UIEliteDungeonMap::SetUp() { NOT_BUILT_YET(); }
UIWarpPoint* UIEliteDungeonMap::GetByWarpPointCode(std::uint32_t) const { NOT_BUILT_YET(nullptr); }

} // namespace yondel
