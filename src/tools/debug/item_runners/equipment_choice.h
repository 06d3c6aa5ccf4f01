#pragma once
#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "tools/debug/item_runners/growth_run.h"

namespace yondel {

/// Slots with equipment that is a character's own.
constexpr std::size_t ownSlots = 2;

/// How BreakEquipmentLimits ends unless something has stopped it.
constexpr std::string_view limitsBroken = "Debug自動修練工程は終了しました。内容はDebugConsoleに出力されています。";

/// The first of the highest rarity.
std::optional<std::uint64_t> GetHighRarityEquipmentItem(std::uint32_t slot, const EquipmentInfos& charaEquipments);

/// Whether there is no room for equipment that the player lacks.
inline bool IsEquipmentStorageFull(std::uint64_t itemCode)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    return !inventory.HasItem(itemCode) && inventory.EquipmentCount() >= ItemInventoryModel::EquipmentLimit();
}

} // namespace yondel
