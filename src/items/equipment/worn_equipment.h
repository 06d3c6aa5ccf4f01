#pragma once
#include "characters/character_inventory_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "menus/campaigns/campaign_model.h"

namespace yondel {

/// The equipment that a character wears, in the order of its `EquipmentIds`.
inline std::vector<Shared<EquipmentInventoryInfo>> WornEquipmentInOrder(const CharacterInventoryInfo& character)
{
    auto worn = character.EquipmentInventoryInfos();
    std::ranges::stable_sort(worn, {}, [&ids = character.EquipmentIds](const auto& item) {
        const auto found = std::ranges::find(ids, item->ItemCode);
        return found == ids.end() ? -1 : found - ids.begin();
    });
    return worn;
}

/// The campaign of this type that is running for the character's equipment, if any.
inline Row<CampaignData> EquipmentCampaignFor(const CharacterInventoryInfo& wearer, CampaignType type)
{
    return CampaignModel::Get().GetNowData(type, ILibraryData(wearer.Data()).LibraryCode);
}

} // namespace yondel
