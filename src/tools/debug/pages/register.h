#pragma once

namespace yondel {

/// Registers the developers' window with its pages, and the displays of frame rate, memory and log.
void RegisterDebugPages();

} // namespace yondel
