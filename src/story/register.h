#pragma once

namespace yondel {

/// Registers this area's classes for templates and the window manager.
void RegisterStoryComponents();

} // namespace yondel
