#pragma once
#include "items/skills/ui_skill_info.h"
#include "masterdata/records.h"

namespace yondel {

/// One skill in a list.
class UISkillInfoCell : public YondelBehaviour {
public:
    struct Options {
        bool locked = false, canUpgrade = false, isLibrary = false, isOperability = false, isAncient = false;
    };
    void SetUp(const UISkillInfo::SkillContainer& container, const Options& options);
    void SetSkillUpgradeButtonEnabled(bool isShown);

    std::function<void(Row<SkillData>, const UISkillInfo::SkillContainer&)> onSkillDetail;
};

} // namespace yondel
