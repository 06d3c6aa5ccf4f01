#include "colosseum/colosseum_inventory_controller.h"

#include "engine/log.h"

namespace yondel {

SceneObject* ColosseumInventoryController::CreateCharacter(const SceneObject&) { NOT_BUILT_YET(nullptr); }
void ColosseumInventoryController::RemoveCreatedCharacter(YondelObjectData&) { NOT_BUILT_YET(); }
void ColosseumInventoryController::MakeDamage(int, WeakType, Vec3, BattleObjectData&) { NOT_BUILT_YET(); }
void ColosseumInventoryController::MakeRecovery(int, Vec3, BattleObjectData&) { NOT_BUILT_YET(); }
std::vector<BattleObjectData*> ColosseumInventoryController::CreatedCharacters() { NOT_BUILT_YET({}); }

} // namespace yondel
