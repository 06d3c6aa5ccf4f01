/*
 * Gathers from the master tables what a hero's equipment costs and what can come out of it, and
 * rates materials in points. A point total selects a product tier from ProductDataList, and the
 * rarity weights of that tier decide whether anything can be crafted.
 */
#include "items/smithing/forge/smithing_recipes.h"

#include "characters/character_inventory_info.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"

namespace yondel {

EquipSmithingMaterialInfo::EquipSmithingMaterialInfo(std::uint64_t type, std::uint32_t count)
    : MaterialType(type), Amount(count)
{
    const ItemCategoryData& category = OrEmpty(Find(Master().ItemCategoryTable, type));
    MaterialTypeName = category.typeName;
    MaterialTypeIcon = OrEmpty(category.iconData);
}

using Info = EquipSmithingCharacterPositionInfo;

Info::EquipSmithingCharacterPositionInfo(Row<masterdata::CharacterData> characterData)
    : CharacterBaseCode(OrEmpty(characterData).baseCharacterCode), CharacterData(characterData),
      DisplayName(OrEmpty(characterData).name)
{
    const EquipProductMaterialData& row = OrEmpty(Find(Master().EquipProductMaterialTable, CharacterBaseCode));
    // Without an equipment group the lists stay empty, so later lookups find no tier and
    // IsCraftable returns false.
    if (row.equipGroup == 0) return;
    const std::pair<std::uint64_t, std::uint32_t> materials[] = {{row.materialType1, row.materialCount1},
        {row.materialType2, row.materialCount2}, {row.materialType3, row.materialCount3},
        {row.materialType4, row.materialCount4}, {row.materialType5, row.materialCount5},
        {row.materialType6, row.materialCount6}};
    // A column pair with type 0 adds no entry, so MaterialInfos can have fewer than six.
    for (const auto& [type, count] : materials)
        if (type != 0) MaterialInfos.emplace_back(type, count);
    ProductDataList = EquipProductTableHelper::GetEquipProductData(CharacterBaseCode);
    ProducibleItemList = ItemTableHelper::GetCharacterProducibleItems(CharacterBaseCode);
}

Info::EquipSmithingCharacterPositionInfo(const CharacterInventoryInfo& character) : Info(character.Data())
{
    // A name of the character's own replaces the one from the master data.
    if (!character.Name.empty()) DisplayName = character.Name;
}

Row<EquipProductData> Info::GetEquipProductData(std::uint32_t materialPoint) const
{
    // With tiers at 100, 200 and 300 points, 250 gives the tier at 200, and 50 gives none.
    return Greatest(ProductDataList, &EquipProductData::equipPoint, UpTo(&EquipProductData::equipPoint, materialPoint));
}

bool Info::IsCraftable(std::uint32_t materialPoint) const
{
    // Reaching a tier isn't enough: at least one of its rarities needs a weight other than 0.
    // Having no tier counts as having no weights.
    return Any(OrEmpty(GetEquipProductData(materialPoint)).rarity, [](std::uint32_t weight) { return weight != 0; });
}

std::uint32_t MaterialPointOf(const std::vector<stack_item_struct>& materials)
{
    std::uint32_t points = 0;
    for (const auto& [code, count] : materials)
        points += OrEmpty(ItemTableHelper::GetStackItem(code)).productPoint * count;
    return points;
}

} // namespace yondel
