/*
 * Resolves characters by code, base code, rarity, series or style, and decides which orbs a
 * character can use. A lookup first finds a table row and then, if a gender is asked for, replaces
 * it with a form merged from the character and gender tables. Merged forms and the index of base
 * codes are cached and start afresh once other master data is in use. Callers get pointers either
 * into the tables or into the cache of forms, and needn't tell them apart.
 */
#include "masterdata/helpers/character_table_helper.h"

#include "masterdata/derived.h"
#include "masterdata/helpers/data_utility.h"

#include <map>
#include <unordered_map>

namespace yondel {
namespace {

/// One character in one gender: a row built from two tables, with the skills that it points to.
struct GenderForm {
    // Lives beside the character because character.skill points to it. Copying a GenderForm would
    // leave the copy pointing at the skill of the original.
    CharacterData::Skill skill;
    CharacterData character;
};
// Filled on demand by OverrideGenderForCharacterData. A std::map never moves its entries, so
// pointers handed out earlier stay valid while more forms are added.
const Derived<std::map<std::pair<std::uint64_t, GENDER>, GenderForm>> genderForms;

/// The first row of each base code, by that code.
const Derived<std::unordered_map<std::uint64_t, Row<CharacterData>>> baseCharacters{[] {
    std::unordered_map<std::uint64_t, Row<CharacterData>> first;
    // try_emplace leaves an existing entry alone, which is what keeps the first row of each base
    // code.
    for (const auto& [code, row] : Master().CharacterTable) first.try_emplace(row.baseCharacterCode, &row);
    return first;
}};

Row<CharacterData> WithGender(Row<CharacterData> row, std::uint32_t gender)
{
    // Passes null through, so callers can hand over the result of a search unchecked.
    return row && gender != 0 ? CharacterTableHelper::GetCharacterData(row->code, gender) : row;
}

} // namespace

Row<CharacterData> CharacterTableHelper::GetCharacterData(std::uint64_t characterCode, std::uint32_t gender)
{
    const auto row = characterCode == 0 ? nullptr : Find(Master().CharacterTable, characterCode);
    if (!row || gender == 0) return row;
    const auto form = Find(Master().CharacterGenderTable, characterCode, gender);
    // A character without a row for this gender keeps its plain row, so the result is null only
    // for an unknown code.
    return form ? OverrideGenderForCharacterData(row, form) : row;
}

Row<CharacterData> CharacterTableHelper::OverrideGenderForCharacterData(
    Row<CharacterData> data, Row<CharacterGenderData> genderData)
{
    // The key is the character code with the gender. A known pair returns the form built before,
    // and the arguments aren't read again beyond that key.
    const auto [known, isNew] = genderForms->try_emplace({data->code, genderData->gender});
    GenderForm& form = known->second;
    if (isNew) {
        // Either side may have no skill; an empty one then stands in for it.
        const CharacterData::Skill& skill = OrEmpty(data->skill);
        const CharacterGenderData::Skill& ownSkill = OrEmpty(genderData->skill);
        // The default and active skills come from the gender row, the passive and leader skills
        // from the character row.
        form.skill = {.defaultSkillCode = ownSkill.defaultSkillCode,
            .activeSkillCodeList = ownSkill.activeSkillCodeList,
            .passiveSkillCodeList = skill.passiveSkillCodeList,
            .leaderSkillCode = skill.leaderSkillCode};
        // The whole row is copied first, since copying later would undo the replacements below,
        // including the pointer to the merged skill.
        form.character = *data;
        form.character.skill = &form.skill;
        form.character.gender = genderData->gender;
        form.character.name = genderData->name;
        form.character.radiusPhysique = genderData->radiusPhysique;
        form.character.personCode = genderData->personCode;
        form.character.personData = genderData->personData;
    }
    return &form.character;
}

Row<CharacterData> CharacterTableHelper::GetBaseCharacterData(std::uint64_t baseCharacterCode, std::uint32_t gender)
{
    // Uses the index instead of scanning the table, then applies the gender to the code of the row
    // found.
    const auto row = baseCharacters->find(baseCharacterCode);
    return row == baseCharacters->end() ? nullptr : WithGender(row->second, gender);
}

Row<CharacterData> CharacterTableHelper::GetBaseCharacterDataByRarity(
    std::uint64_t baseCharacterCode, std::uint32_t rarity, std::uint32_t gender)
{
    return WithGender(First(Master().CharacterTable, Is(&CharacterData::baseCharacterCode, baseCharacterCode),
                          Is(&CharacterData::rarity, rarity)),
        gender);
}

std::uint64_t CharacterTableHelper::GetBaseCodeBySeries(std::uint32_t series)
{
    const auto isOfSeries = [&](const CharacterData& row) {
        const auto matches = [&](Row<CharacterData> form) {
            return form && form->baseCharacterCode != 0 && form->personData && form->personData->series == series;
        };
        // A row with a decided gender is tested as it is. For an undecided one the person may
        // differ by gender, so both forms are tried; this also adds them to the cache.
        if (row.gender != GENDER::UNDECIDED) return matches(&row);
        return matches(GetCharacterData(row.code, 1)) || matches(GetCharacterData(row.code, 2));
    };
    return OrEmpty(First(Master().CharacterTable, isOfSeries)).baseCharacterCode;
}

Row<CharacterData> CharacterTableHelper::GetCharacterDataByAnimaCode(std::uint64_t animaCode)
{
    // What CutToken leaves of the anima code serves as the base character code.
    return GetBaseCharacterData(DataUtility::CutToken(animaCode));
}

bool CharacterTableHelper::IsMonster(Row<CharacterData> data)
{
    // The kind of character is read from the token in its code, not from a column of the row.
    return data && DataUtility::ToCodeToken(data->code) == enum_item_code_token::monster;
}

std::vector<Row<CharacterData>> CharacterTableHelper::GetBaseCharactersByOriginalBaseCode(
    std::uint64_t originalBaseCode)
{
    // Without this, 0 would match each row that has no original character.
    if (originalBaseCode == 0) return {};
    std::vector<Row<CharacterData>> styles;
    for (const auto row : All(Master().CharacterTable, Is(&CharacterData::originalBaseCode, originalBaseCode))) {
        const auto isSame = [&](Row<CharacterData> style) {
            return style->baseCharacterCode == row->baseCharacterCode;
        };
        // Rarities and costumes share a base code, so only the first row of each is kept: base
        // codes 7, 7, 9 give two styles.
        if (std::ranges::none_of(styles, isSame)) styles.push_back(row);
    }
    return styles;
}

std::vector<std::uint64_t> CharacterTableHelper::GetBaseCharacterCodeListByOriginalBaseCode(
    std::uint64_t originalBaseCode)
{
    std::vector<std::uint64_t> codes;
    for (const auto style : GetBaseCharactersByOriginalBaseCode(originalBaseCode))
        codes.push_back(style->baseCharacterCode);
    // A character without styles stands for itself, so the list is never empty.
    if (codes.empty()) codes.push_back(originalBaseCode);
    return codes;
}

bool CharacterOrbGroupTableHelper::CanUseOrb(std::uint64_t useOrbCode, Row<CharacterData> target)
{
    const auto matches = [&](const CharacterOrbGroupData& rule) {
        switch (rule.group_type) {
        case OrbGroupType::BaseCharacterCode:
            return target->baseCharacterCode == rule.value;
        case OrbGroupType::Species:
            // std::cmp_equal compares by value even if one side is signed and the other isn't, so
            // a negative number can't equal a large unsigned one.
            return std::cmp_equal(target->species, rule.value);
        case OrbGroupType::Roll:
            return target->roll == rule.value;
        case OrbGroupType::Gender:
            return rule.value == target->gender;
        case OrbGroupType::Attribute:
            return std::cmp_equal(target->attribute, rule.value);
        case OrbGroupType::None:
            break;
        }
        return false;
    };
    // One matching rule is enough, and an orb without rules fits nobody. The null check comes
    // first because the rules read the target.
    return target && First(GetGroupList(useOrbCode), matches);
}

} // namespace yondel
