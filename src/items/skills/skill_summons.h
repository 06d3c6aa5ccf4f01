#pragma once
#include "items/skills/skill_parameter.h"
#include "ui/window/window_base.h"

namespace yondel {

using SummonsDataList = std::vector<Row<SkillActionSummonsData>>;

/// The line that tells whom a skill summons; a tap on it tells more.
struct SkillParameterSummonsDetail : SkillParameterBase {
    SkillParameterSummonsDetail(const SummonsDataList& summonsDataList, std::uint64_t code, const std::string& name,
        std::int32_t rarity, std::uint32_t level, std::function<void(std::uint64_t code)> onTap);
};

/// How strong those are whom a skill summons.
class UISkillSummonsDetailWindow : public WindowBase {
public:
    /// Without equipment.
    void SetCharacter(const SummonsDataList& summonsDataList, std::int32_t rarity, std::uint32_t level);
};

} // namespace yondel
