#pragma once
#include "core/shared.h"
#include "items/skills/ui_skill_detail_window_base.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class HoldPressButton;
class UISkillParameterCell;

/// The details of an active or passive skill. In the library the player can also browse its levels and variants.
class UISkillDetailWindow : public UISkillDetailWindowBase {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UISkillDetailWindow(); // in the source file, where the widget classes are complete

    /// Opens the window for active or for passive skills.
    static void Show(const AnySkill& skill, const Character& character, bool isLibrary = false,
        const std::optional<SkillContainer>& container = {});
    /// For a skill that equipment gives. The player can browse its levels.
    void SetUpEquipmentSkill(Row<SkillData> skillData);
    /// `summoned`: the character that has the skill; none for a gimmick.
    void SetUpSummonCharacterSkill(Row<SkillData> skillData, Row<CharacterData> summoned);

    void OnClickVariant(std::size_t variant);
    void OnTapCounterSkillIcon();
    void OnCreate() override;

private:
    struct Subject {
        AnySkill skill;
        Category category = Category::Active;
        bool isLibrary = false;
        Character character{};
        std::optional<SkillContainer> container{};
    };
    void SetUp(Subject newSubject);
    void Draw();
    void DrawLevel();
    void DrawVariants();
    /// The character's own skill, and what equipment of rarity 5 and 6 turns it into; 0 where there is none.
    std::array<std::uint64_t, 3> Variants() const;
    void AdjustLevel(int change);
    void Browse(const AnySkill& skill);

    Field<Ref<UILabel>> skillLevelLabel{"skillLevelLabel"}, skillMaxLevelLabel{"skillMaxLevelLabel"};
    Field<Ref<SceneObject>> skillLevelRoot{"skillLevelRoot"}, adjustLevelWidget{"adjustLevelWidget"},
        variantsRoot{"equipmentSkillSelectWidget"}, counterSkillRoot{"counterSkillRoot"};
    Field<Ref<HoldPressButton>> adjustLevelUpButton{"adjustLevelUpButton"},
        adjustLevelDownButton{"adjustLevelDownButton"};
    Field<std::vector<Ref<UIButton>>> variantButtons{"variantButtons"};
    Field<std::vector<Ref<SceneObject>>> variantMarks{"variantMarks"};
    Field<Ref<UISkillIconCell>> counterSkillIconCell{"counterSkillIconCell"};
    Field<Ref<UILabel>> counterSkillNameLabel{"counterSkillNameLabel"};
    Field<Ref<UITable>> skillParameterGrid{"skillParameterGrid"};
    Field<Template<UISkillParameterCell>> skillParameterCell{"skillParameterCell"};
    Handlers<&UISkillDetailWindow::OnClickVariant, &UISkillDetailWindow::OnTapCounterSkillIcon> handlers;

    Subject subject;
    CellList<UISkillParameterCell> parameterCells;
};

} // namespace yondel
