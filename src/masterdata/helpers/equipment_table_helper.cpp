/*
 * Answers equipment questions that need more than one table lookup. Two maps are derived from the
 * master tables, one with sorted board slots and one from material types to characters, and the
 * getters only search them. Equipment effects and ability names are read from their tables on each
 * call.
 */
#include "masterdata/helpers/equipment_table_helper.h"

#include "masterdata/derived.h"
#include "masterdata/helpers/person_table_helper.h"

namespace yondel {
namespace {

using Boards = std::map<std::uint32_t, std::vector<Row<EquipmentBoardData>>>;
const Derived<Boards> boards{[] {
    Boards sorted;
    for (const auto& [code, slots] : Master().EquipmentBoardTable)
        sorted[code] = SortedBy(All(slots), &EquipmentBoardData::slotCode);
    return sorted;
}};

using CharactersOfMaterial = std::map<std::uint64_t, std::vector<std::uint64_t>>;
const Derived<CharactersOfMaterial> charactersOfMaterial{[] {
    CharactersOfMaterial characters;
    for (const std::uint64_t type : Distinct(Master().StackedItemTable, &StackItem::materialType)) {
        // Type 0 stands for no material; without this check, unused material columns would count
        // as users of it.
        if (type == 0) continue;
        // The entry is created before any user is found, so a material type that nobody needs maps
        // to an empty list.
        auto& users = characters[type];
        for (const auto& [code, row] : Master().EquipProductMaterialTable) {
            // One condition covers all six columns, so a character that needs the type in two of
            // them is still listed once.
            if (row.materialType1 == type || row.materialType2 == type || row.materialType3 == type ||
                row.materialType4 == type || row.materialType5 == type || row.materialType6 == type)
                users.push_back(code);
        }
    }
    return characters;
}};

} // namespace

const CharactersOfMaterial& EquipProductMaterialTableHelper::AllMaterialTypeCharacterBaseCodeDic()
{
    return *charactersOfMaterial;
}

std::vector<std::uint64_t> EquipProductMaterialTableHelper::GetCharacterBaseCodeFromMaterialType(
    std::uint64_t materialType)
{
    const auto found = charactersOfMaterial->find(materialType);
    return found == charactersOfMaterial->end() ? std::vector<std::uint64_t>() : found->second;
}

const std::vector<Row<EquipmentBoardData>>& EquipmentBoardTableHelper::GetEquipmentBoardData(std::uint32_t code)
{
    // The function returns a reference, so the empty result has to outlive the call.
    static const std::vector<Row<EquipmentBoardData>> none;
    const auto found = boards->find(code);
    return found == boards->end() ? none : found->second;
}

List<EquipmentEffectTableData> EquipmentEffectTableHelper::GetEquipmentEffects(
    std::uint32_t personCode, EquipmentEffectTargetType targetType, std::uint32_t modelId)
{
    // Effects are stored under the base person, so the code is reduced to that before the lookup.
    return FindOrEmpty(Master().PartialData->EquipmentEffectTable, PersonTableHelper::ToBasePersonCode(personCode),
        static_cast<std::uint32_t>(targetType), modelId);
}

std::string AccessoryAbilityTableHelper::GetAbilityName(std::uint32_t effectType)
{
    const std::string_view name = OrEmpty(First(Table(), Is(&AccessoryAbilityData::effectType, effectType))).name;
    for (const char* numeral : {"Ⅰ", "Ⅱ", "Ⅲ"}) {
        // If the numeral is absent, find gives npos and substr returns the whole name, which the
        // next test rejects. "AbcⅡ" fails for Ⅰ and gives "Abc" for Ⅱ; "Abc Ⅱ" leaves a space in
        // the rest and is returned whole.
        const std::string_view ability = name.substr(0, name.find(numeral));
        if (!ability.empty() && ability != name && ability.find(' ') == std::string_view::npos)
            return std::string(ability);
    }
    return std::string(name);
}

} // namespace yondel
