/*
 * Setup goes straight to NOT_BUILT_YET, whichever character and type it receives.
 */
#include "items/equipment/ui_equipment_limit_break_window.h"

#include "engine/log.h"

namespace yondel {

void UIEquipmentLimitBreakWindow::Setup(const Shared<CharacterInventoryInfo>&, EquipmentType) { NOT_BUILT_YET(); }

} // namespace yondel
