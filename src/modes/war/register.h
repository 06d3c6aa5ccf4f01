#pragma once

namespace yondel {

/// Registers the windows and cells of war and arena.
void RegisterWarAndArena();

} // namespace yondel
