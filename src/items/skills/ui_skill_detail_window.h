#pragma once
#include "core/shared.h"
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

class CharacterInventoryInfo;

/// An active or a passive skill.
class UISkillDetailWindow : public WindowBase {
public:
    void SetUpSkill(
        Row<SkillData> skillData, std::uint32_t serial, const Shared<CharacterInventoryInfo>& characterInfo);
    void SetUpPassiveSkill(
        Row<PassiveSkillData> skillData, std::uint32_t serial, const Shared<CharacterInventoryInfo>& characterInfo);
};

} // namespace yondel
