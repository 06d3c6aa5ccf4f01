#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/skills/any_skill.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UISkillInfoCell;

/// The skills of a character, and after them those that it doesn't have yet.
class UISkillInfo : public YondelBehaviour {
public:
    using SkillContainer = yondel::SkillContainer;
    UISkillInfo(); // where the class of its cells is known

    /// `canUpgrade`: the yondel has a facility for it.
    void SetUp(const Shared<CharacterInventoryInfo>& character, bool canUpgrade, bool isLibrary, bool isOperability);
    Event<> OnSetUpComplete;
    /// Of all its cells, until the next set-up.
    void DisableUpgradeButtons();

    void OnCreate() override;

private:
    void OpenSkillUpgradeWindow(const AnySkill& skill, const SkillContainer& container) const;
    void OpenSkillDetailWindow(const AnySkill& skill, const SkillContainer& container, bool isLibrary) const;

    Field<Ref<UITable>> skillInfoTable{"skillInfoTable"};
    Field<Ref<UIScrollView>> skillInfoScroll{"skillInfoScroll"};
    Field<Template<UISkillInfoCell>> skillInfoCell{"skillInfoCell"};

    Shared<CharacterInventoryInfo> characterInfo;
    CellList<UISkillInfoCell> skillInfoCells;
};

} // namespace yondel
