#include "items/skills/ui_condition_resist_window.h"

#include "engine/log.h"

namespace yondel {

void UIConditionResistWindow::SetUp(Row<MobData>, bool, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
