/*
 * Turns cost data into item requirements and finds which rarities a type of material has.
 * Possession is looked up in the inventory at each call, so a requirement that is kept for a while
 * follows later gains and losses.
 */
#include "items/inventory/requirement_records.h"

#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"

namespace yondel {

RequirementItemModel::RequirementItemModel(const ItemCountData& cost)
    : RequirementItemModel(ItemTableHelper::GetItemData(cost.code, true), cost.count)
{
}

std::uint32_t RequirementItemModel::PossessionCount() const
{
    return ItemInventoryModel::Get().GetPossessionPointByItemCode(ItemData.Code);
}

stack_item_struct MaterialAmountInfo::GetStackItem() const { return {item->id, amount}; }

MaterialTypeRarityInfo::MaterialTypeRarityInfo(std::uint64_t materialType) : MaterialType(materialType)
{
    const auto category = DatabaseAsset::GetInstance().GetItemCategoryData(materialType);
    Icon = OrEmpty(category->iconData);
    TypeName = category->typeName;
    for (const auto item : StackedItemTableHelper::GetStackItems(materialType)) RarityInfoDict[item->rarity] = true;
    // The map is sorted by rarity, so its last key is the highest.
    if (!RarityInfoDict.empty()) CurrentRarity = RarityInfoDict.rbegin()->first;
}

void MaterialTypeRarityInfo::SetupRarity(std::uint32_t rarity)
{
    CurrentRarity = rarity;
    // The limit needn't be an existing rarity.
    for (auto& [each, isChosen] : RarityInfoDict) isChosen = each <= rarity;
}

} // namespace yondel
