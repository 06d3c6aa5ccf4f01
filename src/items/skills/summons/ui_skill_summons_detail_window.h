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

/// The stats of the characters that a skill summons, one page for each.
class UISkillSummonsDetailWindow : public FieldWindow {
public:
    using Character = Shared<CharacterInventoryInfo>;
    UISkillSummonsDetailWindow(); // in the source file, where the widget classes are complete

    /// `summoner` may be none; otherwise their equipment strengthens the summoned characters. With `next` the window
    /// compares two levels of the skill.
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
