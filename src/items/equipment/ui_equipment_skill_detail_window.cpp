#include "items/equipment/ui_equipment_skill_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIEquipmentSkillDetailWindow::SetUp(std::uint64_t) { NOT_BUILT_YET(); }

} // namespace yondel
