#pragma once

namespace yondel {

/// Registers the developers' window with its pages, and the displays of the running game's figures.
void RegisterDebugPages();

} // namespace yondel
