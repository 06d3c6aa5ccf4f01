#pragma once
#include "items/skills/ui_skill_parameter_cell.h"
#include "items/skills/upgrade/skill_upgrade.h"

namespace yondel {

class UIRequirementItemCell;

/// A line in the description of a skill, now and at the next level.
class UISkillChangedParameterCell : public UISkillParameterCell {
public:
    /// If the next level only lacks a status effect, that doesn't count as a change.
    static bool IsChanged(const SkillParameterBase& parameter, const SkillParameterBase& changedParameter);
    /// Of the status effects it shows only those that disappear and those that are new.
    void SetUp(SkillParameterBase parameter, const SkillParameterBase& changedParameter, std::function<void()> onTap);

private:
    Field<Ref<UILabel>> changedDetailLabel{"parameterChangedDetailLabel"};
    Field<Ref<UITable>> changedIconTable{"parameterChangedIconTable"};
    Field<Template<UISkillParameterIconGridCell>> changedIconCell{"parameterChangedIconCell"};
    CellList<UISkillParameterIconGridCell> changedIcons;
};

/// The materials of one way to pay for an upgrade.
class UISkillCostPage : public YondelBehaviour {
public:
    UISkillCostPage(); // in the source file, where the class of the cells is complete
    void SetUp(const SkillCost& cost);

private:
    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIRequirementItemCell>> materialCell{"skillRequirementItemCell"};
    Field<Ref<SceneObject>> onlyGoldObject{"onlyGoldObject"};
    CellList<UIRequirementItemCell> materials;
};

} // namespace yondel
