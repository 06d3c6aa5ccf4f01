#pragma once
#include "items/skills/skill_parameter.h"

namespace yondel {

class CharacterInventoryInfo;

using SkillParameters = std::vector<SkillParameterBase>;

/// All that there is to say of an active skill. Its summons depend on the user, who may be none.
SkillParameters CreateSkillParameterList(const SkillData& skill, const CharacterInventoryInfo* character,
    const std::function<void(const SkillSummons&)>& onTapSummons = {});
/// The same with other lines for its summons.
SkillParameters CreateSkillParameterList(const SkillData& skill, const SkillParameters& summonsLines);

/// Of a character or a gimmick; empty for an unknown one.
std::string GetSummonsCharacterName(std::uint64_t code);

} // namespace yondel
