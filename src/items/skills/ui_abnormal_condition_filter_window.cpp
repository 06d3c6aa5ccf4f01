#include "items/skills/ui_abnormal_condition_filter_window.h"

#include "engine/log.h"

namespace yondel {

void UIAbnormalConditionFilterWindow::SetupAttackFilter(Ref<CharacterSortFilterWindow>, bool) { NOT_BUILT_YET(); }
void UIAbnormalConditionFilterWindow::SetupResistanceFilter(Ref<CharacterSortFilterWindow>, bool) { NOT_BUILT_YET(); }

} // namespace yondel
