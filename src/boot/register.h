#pragma once

namespace yondel {

/// Registers the scenes and windows for starting the game, logging in and the account.
void RegisterBootWindows();

} // namespace yondel
