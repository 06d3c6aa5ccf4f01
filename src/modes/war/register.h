#pragma once

namespace yondel {

/// The windows and cells of war and arena.
void RegisterWarAndArena();

} // namespace yondel
