#pragma once
#include "items/skills/ui_skill_parameter_cell.h"
#include "items/skills/upgrade/skill_upgrade.h"

namespace yondel {

class UIRequirementItemCell;

/// A line of what a skill does, as it is and as the next level has it.
class UISkillChangedParameterCell : public UISkillParameterCell {
public:
    /// Conditions that only go are no change to tell of.
    static bool IsChanged(const SkillParameterBase& parameter, const SkillParameterBase& changedParameter);
    /// Of its conditions only those that go and those that come are shown.
    void SetUp(SkillParameterBase parameter, const SkillParameterBase& changedParameter, std::function<void()> onTap);

private:
    Field<Ref<UILabel>> changedDetailLabel{"parameterChangedDetailLabel"};
    Field<Ref<UITable>> changedIconTable{"parameterChangedIconTable"};
    Field<Template<UISkillParameterIconGridCell>> changedIconCell{"parameterChangedIconCell"};
    CellList<UISkillParameterIconGridCell> changedIcons;
};

/// The materials of one way to pay.
class UISkillCostPage : public YondelBehaviour {
public:
    UISkillCostPage(); // where the class of its cells is known
    void SetUp(const SkillCost& cost);

private:
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIRequirementItemCell>> materialCell{"skillRequirementItemCell"};
    Field<Ref<SceneObject>> onlyGoldObject{"onlyGoldObject"};
    CellList<UIRequirementItemCell> materials;
};

} // namespace yondel
