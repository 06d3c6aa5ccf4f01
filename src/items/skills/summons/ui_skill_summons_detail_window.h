#pragma once
#include "core/shared.h"
#include "items/skills/skill_parameter.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class ScrollPageController;
class SummonCharacterStats;

/// How strong those are whom a skill summons, a page for each.
class UISkillSummonsDetailWindow : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UISkillSummonsDetailWindow(); // where the classes of its widgets are known

    /// The summoner, whose equipment strengthens them, may be none. With `next` it compares two levels of the skill.
    static void Show(
        const SkillSummons& summons, const Character& summoner, const std::optional<SkillSummons>& next = {});
    void OnCreate() override;

private:
    void SetCharacter(const SkillSummons& summons, float coeByEquipment, const std::optional<SkillSummons>& next);

    Field<Ref<ScrollPageController>> pager{"pager"};
    Field<Ref<UIGrid>> pagesGrid{"summonCharacterStatsTable"};
    Field<Template<SummonCharacterStats>> pageTemplate{"summonCharacterStats"};
    CellList<SummonCharacterStats> pages;
};

} // namespace yondel
