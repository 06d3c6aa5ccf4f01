#pragma once
#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "tools/debug/item_runners/growth_run.h"

namespace yondel {

/// The number of slots for the character's own equipment.
constexpr std::size_t ownSlots = 2;

/// BreakEquipmentLimits returns a text that begins with this, unless something has stopped it.
constexpr std::string_view limitsBroken = "Debug自動修練工程は終了しました。内容はDebugConsoleに出力されています。";

/// Of the equipment for this slot, the first item of the highest rarity.
std::optional<std::uint64_t> GetHighRarityEquipmentItem(std::uint32_t slot, const EquipmentInfos& charaEquipments);

/// True if the player lacks this equipment and has no room for it.
inline bool IsEquipmentStorageFull(std::uint64_t itemCode)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    return !inventory.HasItem(itemCode) && inventory.EquipmentCount() >= ItemInventoryModel::EquipmentLimit();
}

} // namespace yondel
