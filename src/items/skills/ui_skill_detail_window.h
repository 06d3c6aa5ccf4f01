#pragma once
#include "core/shared.h"
#include "items/skills/ui_skill_detail_window_base.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class CharacterInventoryInfo;
class HoldPressButton;
class UISkillParameterCell;

/// What an active or a passive skill does. In the library the player browses its levels and its forms.
class UISkillDetailWindow : public UISkillDetailWindowBase {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UISkillDetailWindow(); // where the classes of its widgets are known

    /// Opens the window for its kind of skill.
    static void Show(const AnySkill& skill, const Character& character, bool isLibrary = false,
        const std::optional<SkillContainer>& container = {});
    /// One that equipment gives, whose levels can be browsed.
    void SetUpEquipmentSkill(Row<SkillData> skillData);
    /// `summoned` is none for a gimmick.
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
    /// Its own, and what equipment of the rarities 5 and 6 makes of it; 0 for what there isn't.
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
