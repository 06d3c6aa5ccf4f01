/*
 * Completes the description of a skill with lines about what it summons. The first overload builds
 * those lines from the skill's actions and the character's rarity and level, then passes them to
 * the second, which puts them among the lines of SkillParametersOf.
 */
#include "items/skills/skill_parameter_list.h"

#include "characters/character_inventory_info.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"

namespace yondel {

SkillParameters CreateSkillParameterList(const SkillData& skill, const CharacterInventoryInfo* character,
    const std::function<void(const SkillSummons&)>& onTapSummons)
{
    const auto all =
        SkillActionSummonsTableHelper::GetPlayerSummonsDataList(SkillActionTableHelper::GetAllSkillActionData(&skill));
    SkillParameters lines;
    // Makes at most one line per kind, monsters before gimmicks.
    for (const auto kind : {enum_item_code_token::monster, enum_item_code_token::gimmick}) {
        SkillSummons summons{
            .Rarity = character ? OrEmpty(character->Data()).rarity : 1, .Level = character ? character->Level : 1};
        // The kind of a definition is judged by its first character code, whatever the rarity.
        for (const auto definition : all)
            if (DataUtility::ToCodeToken(OrEmpty(definition->characterCodes.At(0))) == kind)
                summons.SummonsDataList.push_back(definition);
        if (summons.SummonsDataList.empty()) continue;
        summons.DetailCode = summons.CodeOf(*summons.SummonsDataList.front());
        std::function<void()> onTap;
        // bind_front keeps its own copy of summons, so a tap can come long after this loop has
        // ended.
        if (summons.DetailCode != 0 && onTapSummons) onTap = std::bind_front(onTapSummons, summons);
        lines.push_back(
            SkillParameterSummonsDetail(summons, GetSummonsCharacterName(summons.DetailCode), std::move(onTap)));
    }
    if (lines.empty()) lines.push_back(SkillParameterSummonsDetail());
    return CreateSkillParameterList(skill, lines);
}

SkillParameters CreateSkillParameterList(const SkillData& skill, const SkillParameters& summonsLines)
{
    constexpr std::ptrdiff_t placeOfSummons = 3;
    SkillParameters list = SkillParametersOf(skill.code);
    // The new lines go after the third one. The minimum matters for an unknown code, whose list is
    // empty: inserting past its end would be undefined.
    list.insert(list.begin() + std::min(placeOfSummons, std::ssize(list)), summonsLines.begin(), summonsLines.end());
    return list;
}

std::string GetSummonsCharacterName(std::uint64_t code)
{
    const bool isGimmick = DataUtility::ToCodeToken(code) == enum_item_code_token::gimmick;
    return std::string(isGimmick ? OrEmpty(GimmickTableHelper::GetGimmickData(code)).name
                                 : OrEmpty(CharacterTableHelper::GetCharacterData(code)).name);
}

} // namespace yondel
