#pragma once
#include "core/platform/developer_build.h"

namespace yondel {

/// Registers the developers' windows, pages and test scenes. In players' builds none of them can be opened, since only
/// registered classes can be made. The frame counter is always registered, because it also measures players' devices.
void RegisterDebugTools(bool forDevelopers = isDeveloperBuild);

} // namespace yondel
