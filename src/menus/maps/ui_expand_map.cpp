/*
 * Each function here consists of the NOT_BUILT_YET macro, which for the map type is given
 * MapType::Field.
 */
#include "menus/maps/ui_expand_map.h"

#include "engine/log.h"

namespace yondel {

UIExpandMap::MapType UIExpandMap::GetCurrentExpandMapType() { NOT_BUILT_YET(MapType::Field); }

void UIExpandMap::OpenWorldMap() { NOT_BUILT_YET(); }
void UIExpandMap::OpenEliteDungeonMap() { NOT_BUILT_YET(); }
void UIExpandMap::OpenForAutoPatrol() { NOT_BUILT_YET(); }

} // namespace yondel
