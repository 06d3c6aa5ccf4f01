#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class AccessoryInventoryInfo;
class YondelPartsInventoryInfo;

/// A synthesis sends the player to the inventory for its materials: what he can pick there.
namespace SynthesisMaterials {

bool IsPicked(std::uint64_t itemCode);
bool IsWithinLimit(std::int64_t rarity);
/// Of equipment and stacked items.
bool CanPick(std::uint64_t itemCode, std::uint64_t groupId, std::int64_t rarity);
bool CanPick(const YondelPartsInventoryInfo& part);
bool CanPick(const AccessoryInventoryInfo& accessory);
/// For equipment, while there is no material yet.
bool CanBeFirst(const StackItem& item);
/// Neither locked, nor on the yondel, nor being built up: only such a part may be sold or used up.
bool IsSpare(const YondelPartsInventoryInfo& part);

} // namespace SynthesisMaterials

} // namespace yondel
