/*
 * Gives the worn-equipment list and the board window their entry points, both NOT_BUILT_YET()
 * placeholders.
 */
#include "items/equipment/equipment_views.h"

#include "engine/log.h"

namespace yondel {

void UIEquipmentListController::Initialize(const Shared<CharacterInventoryInfo>&, bool) { NOT_BUILT_YET(); }
void UIEquipmentBoard::Set(const Shared<EquipmentInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
