#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// What it takes to leave an area by a warp.
enum class AreaExit { Free, Dungeon, Elite, Timed, Forbidden };

/// Of the area that the player is in. A dungeon or a war goes before an elite area.
AreaExit ExitOf(const WorldAreaData& area);

/// Asks or tells the player where that is needed, and answers whether he leaves.
void AskToLeave(AreaExit exit, const std::function<void(bool)>& onResult);

} // namespace yondel
