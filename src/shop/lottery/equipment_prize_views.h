/*
 * Declares two panels for equipment in a lottery, one for its stats and one for a skill. Both are
 * filled by a single SetUp call with the item code and can be filled again for another item.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

// Only declared here; code that uses these widgets needs their own headers.
class SkillCategoryIcon;
class UISkillIconCell;
class UISkillParameterCell;

/// Shows a piece of equipment that a lottery offers or has given.
class UILotteryEquipmentInfo : public YondelBehaviour {
public:
    UILotteryEquipmentInfo();
    void SetUp(std::uint64_t itemCode);

private:
    Field<Ref<UIItemDataIcon>> equipmentIcon{"equipmentIcon"};
    // The level labels form one text: "0" and, for a defaultAwakeLevel of 4, "/4".
    Field<Ref<UILabel>> equipmentNameLabel{"equipmentNameLabel"}, hpLabel{"hpLabel"}, attackLabel{"attackLabel"},
        defenseLabel{"defenseLabel"}, magicAttackLabel{"magicAttackLabel"}, magicDefenseLabel{"magicDefenseLabel"},
        nowLevelLabel{"nowLevelLabel"}, maxLevelLabel{"maxLevelLabel"};
};

/// Shows the skill of the equipment (`isEquipSkill`), or the hero's own skill that it replaces.
class UILotterySkillInfo : public YondelBehaviour {
public:
    UILotterySkillInfo();
    // Hides the category icon if no skill is found, and leaves the other widgets untouched.
    void SetUp(std::uint64_t itemCode, bool isEquipSkill);

private:
    Field<Ref<UILabel>> skillNameLabel{"skillNameLabel"}, skillDescriptionLabel{"skillDescriptionLabel"},
        skillLevelLabel{"skillLevelLabel"}, skillMaxLevelLabel{"skillMaxLevelLabel"};
    // Optional: SetUp tests it before use.
    Field<Ref<UIScrollView>> skillDescriptionScrollView{"skillDescriptionScrollView"};
    Field<Ref<UISkillIconCell>> skillIconCell{"skillIconCell"};
    Field<Ref<SkillCategoryIcon>> skillCategoryIcon{"skillCategoryIcon"};
    Field<Ref<UITable>> skillParameterGrid{"skillParameterGrid"};
    Field<Template<UISkillParameterCell>> skillParameterCell{"skillParameterCell"};

    CellList<UISkillParameterCell> rows;
};

} // namespace yondel
