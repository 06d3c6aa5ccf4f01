#pragma once

namespace yondel {

/// The developers' window with its pages, and what shows the running game's figures.
void RegisterDebugPages();

} // namespace yondel
