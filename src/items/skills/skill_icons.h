#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "ui/forward.h"

namespace yondel {

/// The icon of a skill, with its level.
class UISkillIconCell : public YondelBehaviour {
public:
    struct Look {
        bool isActiveSkill = true, locked = false, isNormalSkill = false;
        std::int32_t enhancedTimes = 0; // how many times anima have enhanced the skill
        bool hideLevel = false;
    };
    /// For an unknown skill code the icon stays as it is.
    void SetUp(std::uint64_t skillCode, const Look& look);
    void SetEnhancedIcon(bool isActive, bool isNormal, std::int32_t enhancedTimes);
    UIIcon& GetSkillIcon() const { return *skillIcon; }

    std::function<void(const SkillData&)> onSkillIconSelected;
    std::function<void(const PassiveSkillData&)> onPassiveSkillIconSelected;
    void OnSelectSkill();

private:
    Field<Ref<UIIcon>> skillIcon{"skillIcon"};
    Field<Ref<UILabel>> skillLevelLabel{"skillLevelLabel"}, enhancedTimesLabel{"enhancedTimesLabel"};
    Field<Ref<SceneObject>> lockedFilter{"LockedFilter"};
    Field<Ref<UISprite>> enhancedIcon{"enhancedIcon"};
    Handlers<&UISkillIconCell::OnSelectSkill> handlers;

    Row<SkillData> skillData;
    Row<PassiveSkillData> passiveSkillData;
};

/// Shows the name of a skill category in the colour of that category.
class SkillCategoryIcon : public Component {
public:
    enum class SkillCategory { None, Normal, Active, Passive, Ancient };
    void SetUp(SkillCategory category);

private:
    Field<Ref<UILabel>> iconLabel{"iconLabel"};
    Field<Color> autoSkillColor{"autoSkillColor", {0, 1, 1, 1}}, activeSkillColor{"activeSkillColor", {1, 0, 0, 1}},
        passiveSkillColor{"passiveSkillColor", {0, 0, 1, 1}};
};

} // namespace yondel
