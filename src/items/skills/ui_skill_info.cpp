#include "items/skills/ui_skill_info.h"

#include "engine/log.h"

namespace yondel {

void UISkillInfo::SetUp(const Shared<CharacterInventoryInfo>&, bool, bool, bool) { NOT_BUILT_YET(); }
void UISkillInfo::DisableUpgradeButtons() { NOT_BUILT_YET(); }
void UISkillInfo::ShowUpgradeButton(bool) { NOT_BUILT_YET(); }

} // namespace yondel
