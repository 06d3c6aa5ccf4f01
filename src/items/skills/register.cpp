/*
 * Ties the classes of the skill screens to window indexes. Each call of RegisterFor names a window
 * class first, then the cells and other parts that go with it, and takes the index as its
 * argument.
 */
#include "items/skills/register.h"

#include "items/skills/summons/summon_character_stats.h"
#include "items/skills/summons/ui_skill_summons_detail_window.h"
#include "items/skills/ui_abnormal_condition_filter_window.h"
#include "items/skills/ui_condition_resist_window.h"
#include "items/skills/ui_skill_detail_window.h"
#include "items/skills/ui_skill_info.h"
#include "items/skills/ui_skill_info_cell.h"
#include "items/skills/upgrade/skill_upgrade_cells.h"
#include "items/skills/upgrade/ui_look_skill_upgrade_diff_window.h"
#include "items/skills/upgrade/ui_skill_upgrade_window.h"
#include "resources/resources_manager.h"
#include "ui/widgets.h"

namespace yondel {

void RegisterSkillWindows()
{
    using Index = WindowIndex;
    // The cells are named here once, although UISkillDetailWindow is registered for two more
    // indexes below.
    RegisterFor<UISkillDetailWindow, UISkillInfo, UISkillInfoCell, UISkillIconCell, SkillCategoryIcon,
        UISkillParameterCell, UISkillParameterIconGridCell>(Index::SkillDetailWindow);
    // The same class serves this index and the next, so a change to UISkillDetailWindow reaches
    // three kinds of window.
    RegisterFor<UISkillDetailWindow>(Index::PassiveSkillDetailWindow);
    RegisterFor<UISkillDetailWindow>(Index::SummonCharacterSkillDetailWindow);
    RegisterFor<UISkillSummonsDetailWindow, SummonCharacterStats>(Index::SkillSummonsDetailWindow);
    RegisterFor<UISkillUpgradeWindow, UISkillChangedParameterCell, UISkillCostPage>(Index::SkillUpgradeWindow);
    RegisterFor<UILookSkillUpgradeDiffWindow>(Index::LookSkillUpgradeDiffWindow);
    RegisterFor<UIAbnormalConditionFilterWindow, UIAbnormalConditionFilterCell>(Index::AbnormalConditionFilterWindow);
    RegisterFor<UIConditionResistWindow, UIConditionResistCell>(Index::ConditionResistWindow);
}

} // namespace yondel
