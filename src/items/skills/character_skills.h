#pragma once
#include "characters/character_inventory_info.h"
#include "items/skills/any_skill.h"
#include "items/skills/skill_icons.h"

namespace yondel {

/// Determines a character's skills. Equipment can replace the normal attack or the active skills by a skill family of
/// its own, at the same level. The server knows only the character's own skill codes.
namespace CharacterSkills {

using Codes = CharacterInventoryInfo::SkillCodes;
using Category = SkillCategoryIcon::SkillCategory;

/// The skills with which the character starts, from the master data.
Codes InitialOf(const CharacterData& data);
/// Ancient skills first, then the normal attack, active skills and passive skills.
std::vector<SkillContainer> GetSkillContainerList(const CharacterInventoryInfo& character, const Codes& skill);
/// The initial skills whose family the character doesn't have yet.
std::vector<SkillContainer> Locked(const CharacterInventoryInfo& character);
/// For the library: adds the skills that equipment of rarity 5 and 6 would give instead of an active skill.
void SetOpenedHighRankSkillCode(const CharacterData& character, SkillContainer& container);

/// The worn item that gives this skill; none for the character's own skills.
Row<ItemData> GetEquipmentData(std::uint64_t skillCode, const CharacterInventoryInfo& character);
std::uint64_t ConvertEquipSkillToRealSkill(const CharacterInventoryInfo& character, std::uint64_t skillCode);
std::uint64_t ConvertRealSkillToEquipSkill(const CharacterInventoryInfo& character, std::uint64_t skillCode);

/// The category of one of the active skills in `skill`. `owner` may be none.
Category CategoryOf(std::uint64_t skillCode, const Codes& skill, const CharacterInventoryInfo* owner);
/// The category of a skill without a character, from the equipment that gives it.
Category CategoryOf(std::uint64_t skillCode);

} // namespace CharacterSkills

} // namespace yondel
