#pragma once
#include "core/shared.h"
#include "core/yondel_behaviour.h"
#include "items/skills/any_skill.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class UISkillInfoCell;

/// Lists a character's skills, then those that it hasn't learnt yet.
class UISkillInfo : public YondelBehaviour {
public:
    using SkillContainer = yondel::SkillContainer;
    UISkillInfo(); // in the source file, where the class of the cells is complete

    /// `canUpgrade`: the yondel has the facility for skill upgrades.
    void SetUp(const Shared<CharacterInventoryInfo>& character, bool canUpgrade, bool isLibrary, bool isOperability);
    Event<> OnSetUpComplete;
    /// Hides the upgrade buttons of all cells until the next SetUp.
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
