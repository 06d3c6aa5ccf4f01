#pragma once
#include "core/yondel_behaviour.h"
#include "items/skills/summons/summons_parameter_info.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class UIAbilityDiffInfo;
class UIElementIcon;
class UIHeightTypeIcon;
class UIResistIcon;
class UIRollIcon;
class UISkillInfoCell;
struct SkillContainer;

/// The stats of one summoned character or gimmick.
class SummonCharacterStats : public YondelBehaviour {
public:
    struct Summoned {
        SummonsParameterInfo info;
        Row<SkillActionSummonsData> definition;
        float coe = 1; // the factor for the summoned character's stats, with the bonus of the summoner's equipment
    };
    SummonCharacterStats(); // in the source file, where the widget classes are complete

    /// With `next` the page shows what an upgrade of the skill changes.
    void SetCharacter(const Summoned& current, const std::optional<Summoned>& next);

private:
    void SetIcons(const SummonsParameterInfo& info);
    void SetSkillCell(UISkillInfoCell& cell, const SkillContainer& skill, Row<CharacterData> owner);

    Field<Ref<UILabel>> nameLabel{"nameLabel"};
    Field<Ref<UIItemDataIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIRollIcon>> roleIcon{"roleIcon"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UIHeightTypeIcon>> heightTypeIcon{"heightTypeIcon"};
    Field<std::vector<Ref<UIResistIcon>>> resistIcons{"resistIcons"};
    Field<Ref<UITable>> basicStatsTable{"basicStatsTable"};
    Field<Template<UIAbilityDiffInfo>> abilityDiffInfo{"abilityDiffInfo"};
    Field<Ref<UISkillInfoCell>> normalSkill{"normalSkill"}, activeSkill{"activeSkill"};
    CellList<UIAbilityDiffInfo> rows;
};

} // namespace yondel
