#pragma once
#include "items/skills/skill_parameter.h"

namespace yondel {

class CharacterInventoryInfo;

using SkillParameters = std::vector<SkillParameterBase>;

/// All lines that describe an active skill. What the skill summons depends on `character`, who uses it and may be none.
SkillParameters CreateSkillParameterList(const SkillData& skill, const CharacterInventoryInfo* character,
    const std::function<void(const SkillSummons&)>& onTapSummons = {});
/// All lines that describe an active skill, with the given lines about summoned characters.
SkillParameters CreateSkillParameterList(const SkillData& skill, const SkillParameters& summonsLines);

/// The name of a summoned character or gimmick; empty for an unknown code.
std::string GetSummonsCharacterName(std::uint64_t code);

} // namespace yondel
