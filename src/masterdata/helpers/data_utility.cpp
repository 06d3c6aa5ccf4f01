/*
 * Finds the male counterpart of a female form's skill by its position in the skill lists, and
 * builds colours from the hair columns of an avatar item row.
 */
#include "masterdata/helpers/data_utility.h"

#include "masterdata/helpers/character_table_helper.h"

namespace yondel {

std::uint64_t DataUtility::ConvertToMaleSkillCode(std::uint64_t characterCode, std::uint64_t skillCode)
{
    const auto male = CharacterGenderTableHelper::GetCharacterGenderData(characterCode, GENDER::MALE);
    const auto female = CharacterGenderTableHelper::GetCharacterGenderData(characterCode, GENDER::FEMALE);
    if (!male || !female || !male->skill || !female->skill) return skillCode;
    // The search uses first-level codes, so 1234 is looked up as 1231. A match returns the male
    // code as listed, without carrying over the input's level.
    const std::uint64_t base = SkillCodeToBaseSkillCode(skillCode);
    if (base == female->skill->defaultSkillCode) return male->skill->defaultSkillCode;
    const auto& maleSkills = male->skill->activeSkillCodeList;
    const auto& femaleSkills = female->skill->activeSkillCodeList;
    const auto place = static_cast<std::size_t>(std::ranges::find(femaleSkills, base) - femaleSkills.begin());
    if (place == femaleSkills.size() || maleSkills.empty()) return skillCode;
    // When the male list is shorter, the first male skill stands in: place 2 with two male skills
    // gives entry 0.
    return maleSkills[place < maleSkills.size() ? place : 0];
}

Color TableExtensions::GetHair1Color(const AvatarItemColorCodeData& colorData)
{
    return Color::OfBytes(colorData.hair1Red, colorData.hair1Green, colorData.hair1Blue, colorData.hair1Alpha);
}
Color TableExtensions::GetHair2Color(const AvatarItemColorCodeData& colorData)
{
    return Color::OfBytes(colorData.hair2Red, colorData.hair2Green, colorData.hair2Blue, colorData.hair2Alpha);
}

} // namespace yondel
