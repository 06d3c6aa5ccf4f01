#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// What the player must confirm to leave an area by warping.
enum class AreaExit { Free, Dungeon, Elite, Timed, Forbidden };

/// What the player must confirm to leave `area`, in which they are now. A dungeon or war takes precedence over an elite
/// area.
AreaExit ExitOf(const WorldAreaData& area);

/// Asks the player, or says that leaving is impossible, and passes on whether the player leaves.
void AskToLeave(AreaExit exit, const std::function<void(bool)>& onResult);

} // namespace yondel
