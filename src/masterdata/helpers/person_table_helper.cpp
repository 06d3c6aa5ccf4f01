/*
 * Resolves characters, monsters, costumes and field NPCs to the persons that define their looks,
 * and compares persons by their display settings. The kind of an item code decides which table
 * leads to the person. Costumes are also indexed by base character, in a cache derived from the
 * master data, while the other lookups go to the tables on each call. Missing rows are passed
 * along as null or as empty rows, so chains of lookups need few checks.
 */
#include "masterdata/helpers/person_table_helper.h"

#include "masterdata/derived.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"

#include <unordered_map>

namespace yondel {
namespace {

using Costumes = std::vector<Row<CostumeTableData>>;

// Groups the costumes once, so that a lookup by base character needs no pass over the whole table.
// The entries point to rows of the master table, so the index has to be rebuilt when that data
// changes, which Derived takes care of.
const Derived<std::unordered_map<std::uint64_t, Costumes>> costumesOfCharacters{[] {
    std::unordered_map<std::uint64_t, Costumes> costumes;
    for (const auto& [code, costume] : Master().CostumeTable) costumes[costume.baseCharacterCode].push_back(&costume);
    return costumes;
}};

} // namespace

Row<PersonTableData> PersonTableHelper::GetPersonDataByCostumeCode(std::uint64_t costumeCode)
{
    switch (DataUtility::ToCodeToken(costumeCode)) {
    case enum_item_code_token::character:
    case enum_item_code_token::monster:
        // Characters and monsters share one table, and their rows already refer to the person. An
        // unknown code reads personData from an empty row.
        return OrEmpty(CharacterTableHelper::GetCharacterData(costumeCode)).personData;
    case enum_item_code_token::costume: {
        const auto costume = CostumeTableHelper::GetData(costumeCode);
        // A costume has no reference to a person; they are joined by model, through the first
        // person whose defaultAllModel equals the costume's modelId.
        return costume ? GetPersonDataByModelId(costume->modelId) : nullptr;
    }
    default:
        return nullptr;
    }
}

PersonTableData PersonTableHelper::CreateDummyPersonData(std::uint32_t personCode)
{
    // The icons point to an empty row and not to null, so code that reads an icon's fields works
    // for a dummy person as well.
    const IconData* const none = &EmptyRow<IconData>();
    return {.code = personCode, .icon = none, .battleIcon = none, .animaIcon = none, .realTimeTalkIcon = none};
}

Row<PersonTableData> PersonTableHelper::GetFirstPersonDataByBasePersonCode(std::uint32_t basePersonCode)
{
    // Tries the variants in rising order and returns the first that exists: base code 123 tries
    // 1230 to 1235. Variants 6 to 9 are not considered.
    for (std::uint32_t variant = 0; variant <= 5; ++variant) {
        if (const auto person = GetPersonData(basePersonCode * 10 + variant)) return person;
    }
    return nullptr;
}

bool PersonTableHelper::IsDifferentCheckForInventory(std::uint32_t personCode1, std::uint32_t personCode2)
{
    const auto a = GetPersonData(personCode1), b = GetPersonData(personCode2);
    // With one person missing the two count as different, with both missing as equal.
    return a && b ? a->checkForInventoryType != b->checkForInventoryType : a || b;
}

Row<PersonTableData> PersonTableHelper::GetConvertedPersonTableData(
    std::uint32_t groupCode, std::uint32_t targetPersonCode)
{
    const auto rule =
        First(GetPersonConvertDataList(groupCode), Is(&PersonConvertData::targetPersonCode, targetPersonCode));
    // Null means that the group has no rule for this person or that the rule's result doesn't
    // exist. The target person itself is not returned as a fallback.
    return rule ? GetPersonData(rule->convertToPersonCode) : nullptr;
}

bool PersonTableHelper::IsShowPartCategory(Row<PartCategoryDisplaySettingData> data, CHARA_MODEL_PART_CATEGORY category)
{
    using enum CHARA_MODEL_PART_CATEGORY;
    if (data) return data->IsShowPartCategory(category);
    return category != FACE_2 && category != ADDITIONAl_1 && category != ADDITIONAl_2;
}

// False without settings, in line with IsShowPartCategory, which draws the body by default.
bool PersonTableHelper::IsNoBodyAndShowEquipment(Row<PartCategoryDisplaySettingData> settings)
{
    // Categories 1, 2 and 3 are BODY, EQUIPMENT_1 and EQUIPMENT_2.
    return settings && !settings->showPartCategory1 && (settings->showPartCategory2 || settings->showPartCategory3);
}

bool PersonTableHelper::IsDifferentPartCategoryDisplaySetting(std::uint32_t personCode1, std::uint32_t personCode2)
{
    const auto a = GetPartCategoryDisplaySettingData(personCode1), b = GetPartCategoryDisplaySettingData(personCode2);
    // Settings on one side only count as a difference, even if their flags match the defaults. Two
    // persons without settings are equal.
    if (!a || !b) return a || b;
    const auto shown = [](const PartCategoryDisplaySettingData& row) {
        // Compares the flags alone, not the whole rows, which belong to different persons. A new
        // flag in the row has to be added here to be noticed.
        return std::tuple(row.showPartCategory1, row.showPartCategory2, row.showPartCategory3, row.showPartCategory10,
            row.showPartCategory14, row.showPartCategory30, row.showPartCategory31);
    };
    return shown(*a) != shown(*b);
}

const Costumes& CostumeTableHelper::GetDataListFromBaseCode(std::uint64_t baseCode)
{
    // The function returns a reference, so the empty result must outlive the call.
    static const Costumes none;
    const auto found = costumesOfCharacters->find(baseCode);
    return found == costumesOfCharacters->end() ? none : found->second;
}

std::vector<std::uint32_t> CostumeTableHelper::GetAbility(Row<CostumeTableData> data)
{
    if (!data) return {};
    // The values have no names in the result, so their order is what tells callers which is which.
    return {
        data->baseVitality, data->baseAtk, data->baseMatk, data->baseDef, data->baseMdef, data->conditionPatternCode};
}

std::vector<std::string_view> CostumeTypeTableHelper::GetCostumeTypeByBaseCharacterCode(std::uint64_t baseCharacterCode)
{
    std::vector<std::string_view> types;
    // The table is keyed by type and then by base character. The returned views refer to the keys
    // in the master data and are valid as long as it is.
    for (const auto& [type, costumes] : CostumeTypeTable()) {
        if (costumes.Contains(baseCharacterCode)) types.push_back(type);
    }
    return types;
}

std::uint64_t FieldNpcTableHelper::GetBaseCharacterCode(std::uint64_t fieldNpcCocde)
{
    // Either the NPC or its person can be missing; the nested OrEmpty calls let both cases run
    // through to the character lookup without a null access.
    const PersonTableData& person = OrEmpty(OrEmpty(GetFieldNpcData(fieldNpcCocde)).personData);
    return OrEmpty(CharacterTableHelper::GetCharacterData(person.characterCode)).baseCharacterCode;
}

} // namespace yondel
