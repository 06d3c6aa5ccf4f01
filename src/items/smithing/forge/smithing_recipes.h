#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "protocol/structs.h"

namespace yondel {

class CharacterInventoryInfo;

/// A type of material and the needed number.
struct EquipSmithingMaterialInfo {
    EquipSmithingMaterialInfo() = default;
    EquipSmithingMaterialInfo(std::uint64_t type, std::uint32_t count);

    std::uint64_t MaterialType = 0;
    std::uint32_t Amount = 0;
    std::string MaterialTypeName;
    IconData MaterialTypeIcon;
};

/// The equipment that can be made for one hero, and the materials for it.
struct EquipSmithingCharacterPositionInfo {
    explicit EquipSmithingCharacterPositionInfo(Row<masterdata::CharacterData> characterData);
    explicit EquipSmithingCharacterPositionInfo(const CharacterInventoryInfo& character);

    std::uint64_t CharacterBaseCode = 0;
    Row<masterdata::CharacterData> CharacterData;
    std::string DisplayName;
    // All empty if nothing can be made for the hero.
    std::vector<EquipSmithingMaterialInfo> MaterialInfos;
    std::vector<Row<ItemData>> ProducibleItemList;
    List<EquipProductData> ProductDataList;

    /// The best tier that this many points reach; none if they are too few for any.
    Row<EquipProductData> GetEquipProductData(std::uint32_t materialPoint) const;
    bool IsCraftable(std::uint32_t materialPoint) const;
};

/// One slot of the job that the player is preparing.
struct SmithingProductQueueInfo {
    equipment_product_queue_struct product;
    std::uint32_t materialPoint = 0; // without the smithy's bonus
};

/// The points that these materials are worth, without the smithy's bonus.
std::uint32_t MaterialPointOf(const std::vector<stack_item_struct>& materials);

} // namespace yondel
