#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// What the inventory offers for a stacked item.
namespace StackItemActions {

bool IsUsable(const StackItem& item);
/// It would begin a quest that the player has already.
bool IsUseBlocked(const StackItem& item);
bool IsMergeable(const StackItem& item);
bool MergesIntoEquipment(const StackItem& item);

} // namespace StackItemActions

} // namespace yondel
