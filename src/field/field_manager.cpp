#include "field/field_manager.h"

#include "engine/log.h"

namespace yondel {

void FieldManager::ForceSelfMoveStop(bool) { NOT_BUILT_YET(); }

} // namespace yondel
