#include "items/skills/ui_skill_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UISkillDetailWindow::SetUpSkill(Row<SkillData>, std::uint32_t, const Shared<CharacterInventoryInfo>&)
{
    NOT_BUILT_YET();
}
void UISkillDetailWindow::SetUpPassiveSkill(Row<PassiveSkillData>, std::uint32_t, const Shared<CharacterInventoryInfo>&)
{
    NOT_BUILT_YET();
}

} // namespace yondel
