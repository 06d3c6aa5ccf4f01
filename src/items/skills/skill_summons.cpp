/*
 * Defines the constructor of the summons line and the window's SetCharacter; neither names its
 * parameters, so neither reads them.
 */
#include "items/skills/skill_summons.h"

#include "engine/log.h"

namespace yondel {

SkillParameterSummonsDetail::SkillParameterSummonsDetail(const SummonsDataList&, std::uint64_t, const std::string&,
    std::int32_t, std::uint32_t, std::function<void(std::uint64_t)>)
{
    NOT_BUILT_YET();
}

void UISkillSummonsDetailWindow::SetCharacter(const SummonsDataList&, std::int32_t, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
