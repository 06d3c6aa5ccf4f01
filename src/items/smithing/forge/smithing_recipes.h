#pragma once
#include "core/common.h"
#include "masterdata/item_data.h"
#include "protocol/structs.h"

namespace yondel {

class CharacterInventoryInfo;

/// So many materials of one type.
struct EquipSmithingMaterialInfo {
    EquipSmithingMaterialInfo() = default;
    EquipSmithingMaterialInfo(std::uint64_t type, std::uint32_t count);

    std::uint64_t MaterialType = 0;
    std::uint32_t Amount = 0;
    std::string MaterialTypeName;
    IconData MaterialTypeIcon;
};

/// What can be forged for one hero, and out of what.
struct EquipSmithingCharacterPositionInfo {
    explicit EquipSmithingCharacterPositionInfo(Row<masterdata::CharacterData> characterData);
    explicit EquipSmithingCharacterPositionInfo(const CharacterInventoryInfo& character);

    std::uint64_t CharacterBaseCode = 0;
    Row<masterdata::CharacterData> CharacterData;
    std::string DisplayName;
    // All empty for a hero for whom nothing can be forged.
    std::vector<EquipSmithingMaterialInfo> MaterialInfos;
    std::vector<Row<ItemData>> ProducibleItemList;
    List<EquipProductData> ProductDataList;

    /// The highest tier that these points reach; none below the lowest.
    Row<EquipProductData> GetEquipProductData(std::uint32_t materialPoint) const;
    bool IsCraftable(std::uint32_t materialPoint) const;
};

/// One slot of a job that is being prepared.
struct SmithingProductQueueInfo {
    equipment_product_queue_struct product;
    std::uint32_t materialPoint = 0; // before the smithy's bonus
};

/// What these materials are worth to the smith, before his bonus.
std::uint32_t MaterialPointOf(const std::vector<stack_item_struct>& materials);

} // namespace yondel
