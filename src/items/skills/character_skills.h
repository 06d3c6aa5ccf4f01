#pragma once
#include "characters/character_inventory_info.h"
#include "items/skills/any_skill.h"
#include "items/skills/skill_icons.h"

namespace yondel {

/// Which skills a character has. Equipment puts a family of its own in the place of the normal attack or of the active
/// skills, at the character's level; the server knows only the character's own codes.
namespace CharacterSkills {

using Codes = CharacterInventoryInfo::SkillCodes;
using Category = SkillCategoryIcon::SkillCategory;

/// Those with which the master data let it begin.
Codes InitialOf(const CharacterData& data);
/// Ancient ones, the normal attack, active ones, passive ones.
std::vector<SkillContainer> GetSkillContainerList(const CharacterInventoryInfo& character, const Codes& skill);
/// Those of the master data whose family it doesn't have yet.
std::vector<SkillContainer> Locked(const CharacterInventoryInfo& character);
/// For the library: adds what the best equipment would make of an active skill.
void SetOpenedHighRankSkillCode(const CharacterData& character, SkillContainer& container);

/// What it wears that gives this skill; none for its own.
Row<ItemData> GetEquipmentData(std::uint64_t skillCode, const CharacterInventoryInfo& character);
std::uint64_t ConvertEquipSkillToRealSkill(const CharacterInventoryInfo& character, std::uint64_t skillCode);
std::uint64_t ConvertRealSkillToEquipSkill(const CharacterInventoryInfo& character, std::uint64_t skillCode);

/// Of an active skill among these. `owner` may be none.
Category CategoryOf(std::uint64_t skillCode, const Codes& skill, const CharacterInventoryInfo* owner);
/// Of one that belongs to no character: by what equipment gives.
Category CategoryOf(std::uint64_t skillCode);

} // namespace CharacterSkills

} // namespace yondel
