/*
 * Declares the cells for a skill's description: a line holds a title, a detail text and a nested
 * list of status effect icons, and may react to a tap.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "items/skills/skill_parameter.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIConditionIcon;

/// The icon of one status effect that a skill causes.
class UISkillParameterIconGridCell final : public YondelBehaviour {
public:
    // Defined in the source file, where UIConditionIcon is complete.
    UISkillParameterIconGridCell();
    void SetUp(const DetailIconData& icon);

private:
    Field<Ref<UIConditionIcon>> iconCell{"iconCell"};
    Field<Ref<UILabel>> nameLabel{"nameLabel"}, effectTimeLabel{"effectTimeLabel"},
        effectStackLabel{"effectStackLabel"};
};

/// One line in the description of a skill.
class UISkillParameterCell : public YondelBehaviour {
public:
    // Can be called again on the same cell; the texts, icons and action are all replaced.
    void SetUp(const SkillParameterBase& parameter);
    // Does nothing for a line without an action.
    void OnTapCell() { SafeInvoke(onTap); }

private:
    Field<Ref<UISprite>> parameterTitleIcon{"parameterTitleIcon"};
    Field<Ref<UILabel>> parameterTitleLabel{"parameterTitleLabel"}, parameterDetailLabel{"parameterDetailLabel"};
    Field<Ref<UITable>> parameterIconTable{"parameterIconTable"};
    Field<Template<UISkillParameterIconGridCell>> parameterIconCell{"parameterIconCell"};
    Field<Ref<UIButton>> parameterButton{"parameterButton"};
    Field<Ref<UILabel>> summonTypeText{"summonTypeText"};
    Handlers<&UISkillParameterCell::OnTapCell> handlers;

    CellList<UISkillParameterIconGridCell> icons;
    // The cell's own copy of the parameter's action, empty if the line can't be tapped.
    std::function<void()> onTap;
};

} // namespace yondel
