#include "menus/maps/ui_expand_map.h"

#include "engine/log.h"

namespace yondel {

UIExpandMap::MapType UIExpandMap::GetCurrentExpandMapType() { NOT_BUILT_YET(MapType::Field); }

} // namespace yondel
