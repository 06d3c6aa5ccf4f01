#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class AccessoryInventoryInfo;
class YondelPartsInventoryInfo;

/// Tells which items the player can pick as materials while a synthesis window has opened the inventory.
namespace SynthesisMaterials {

bool IsPicked(std::uint64_t itemCode);
bool IsWithinLimit(std::int64_t rarity);
/// Whether the player can pick this equipment or stacked item as a material.
bool CanPick(std::uint64_t itemCode, std::uint64_t groupId, std::int64_t rarity);
bool CanPick(const YondelPartsInventoryInfo& part);
bool CanPick(const AccessoryInventoryInfo& accessory);
/// Whether the item can be the first material of a synthesis of equipment.
bool CanBeFirst(const StackItem& item);
/// Whether the part is no favourite, isn't worn by the yondel and isn't evolving. Only such parts can be sold or used
/// up.
bool IsSpare(const YondelPartsInventoryInfo& part);

} // namespace SynthesisMaterials

} // namespace yondel
