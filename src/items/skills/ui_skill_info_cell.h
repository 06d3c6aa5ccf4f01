#pragma once
#include "items/skills/any_skill.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class SkillCategoryIcon;
class UISkillIconCell;

/// One skill in a list. Also used for the skills that equipment gives.
class UISkillInfoCell : public UIView {
public:
    struct Options {
        bool locked = false, canUpgrade = false, isOperability = true;
        std::uint32_t characterSerial = 0; // the cell follows the skill upgrades of this character
        Row<ItemData> equipment{};         // the equipment that gives the skill, if any
    };
    /// Called when the player wants to see the skill's details. The skill includes the enhancements by anima.
    std::function<void(const AnySkill&, const SkillContainer&)> onSkillDetail;
    /// Called when the player wants to upgrade the skill. Here the skill doesn't include the enhancements by anima.
    std::function<void(const AnySkill&, const SkillContainer&)> onSkillIconSelected;

    UISkillInfoCell(); // in the source file, where the widget classes are complete
    /// Hides the cell if the skill is unknown.
    void SetUp(const SkillContainer& container, const Options& newOptions);
    void HideUpgradeButton();

    void TapStrengthenButton();
    void OnClickDetailButton();
    void OnCreate() override;

private:
    void OnAppear() override;
    void DrawCell();
    template <class Reply> void OnRecvCharacterSkillLevelUp(const Reply& reply, bool isActive);
    AnySkill Skill() const { return AnySkill::Of(shown.code, shown.activeSkill); }

    Field<Ref<UISkillIconCell>> skillIconCell{"skillIconCell"};
    Field<Ref<SkillCategoryIcon>> skillCategoryIcon{"skillCategoryIcon"};
    Field<Ref<UILabel>> skillNameLabel{"skillNameLabel"}, equipmentLabel{"equipmentLabel"};
    Field<Ref<SceneObject>> lockedFilter{"LockedFilter"}, equipmentRoot{"equipmentRoot"};
    Field<Ref<UIItemDataIcon>> equipmentIcon{"equipmentIcon"};
    Field<Ref<UIButton>> skillUpgradeButton{"skillUpgradeButton"};
    Handlers<&UISkillInfoCell::TapStrengthenButton, &UISkillInfoCell::OnClickDetailButton> handlers;

    SkillContainer shown;
    Options options;
};

/// Lists the skills that a piece of equipment gives. Returns whether there are any.
bool ShowEquipmentSkills(CellList<UISkillInfoCell>& cells, const Ref<UITable>& table,
    const Template<UISkillInfoCell>& from, const ItemData& item);

} // namespace yondel
