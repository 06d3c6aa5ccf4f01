#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// Which actions the inventory offers for a stacked item.
namespace StackItemActions {

bool IsUsable(const StackItem& item);
/// Whether the item starts a quest that the player already has.
bool IsUseBlocked(const StackItem& item);
bool IsMergeable(const StackItem& item);
bool MergesIntoEquipment(const StackItem& item);

} // namespace StackItemActions

} // namespace yondel
