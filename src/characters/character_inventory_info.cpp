#include "characters/character_inventory_info.h"

#include "engine/log.h"

namespace yondel {

std::string CharacterInventoryInfo::Name() const { NOT_BUILT_YET({}); }

} // namespace yondel
