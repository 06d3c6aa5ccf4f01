#include "items/equipment/ui_equipment_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIEquipmentDetailWindow::Initialize(const Shared<EquipmentInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
