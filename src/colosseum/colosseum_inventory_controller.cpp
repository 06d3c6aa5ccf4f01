#include "colosseum/colosseum_inventory_controller.h"

#include "engine/log.h"

namespace yondel {

SceneObject* ColosseumInventoryController::CreateCharacter(const SceneObject&) { NOT_BUILT_YET(nullptr); }

} // namespace yondel
