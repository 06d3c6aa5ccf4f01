#include "items/skills/ui_skill_info_cell.h"

#include "engine/log.h"

namespace yondel {

void UISkillInfoCell::SetUp(const UISkillInfo::SkillContainer&, const Options&) { NOT_BUILT_YET(); }
void UISkillInfoCell::SetSkillUpgradeButtonEnabled(bool) { NOT_BUILT_YET(); }

} // namespace yondel
