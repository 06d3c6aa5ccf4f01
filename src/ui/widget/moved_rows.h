#pragma once
#include "engine/ui/touch.h"

#include <algorithm>

namespace yondel {

/// For a list whose buttons act at once, or ask without a name, before it shows other entries than now: a finger that
/// is on its way means what stood there. `id` tells them apart.
///     HoldTapsIfMoved(cells.Entries(), players, &FriendInfo::AccountId);
template <class Entries, class Id> void HoldTapsIfMoved(const Entries& shown, const Entries& next, Id id)
{
    // New entries at the end move none of them.
    if (std::ranges::mismatch(shown, next, {}, id, id).in1 != shown.end()) TouchInput::Get().IgnoreQuickTaps();
}

} // namespace yondel
