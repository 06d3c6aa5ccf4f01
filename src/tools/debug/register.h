#pragma once
#include "core/platform/developer_build.h"

namespace yondel {

/// Registers the developers' windows, pages and test scenes. In players' builds none of them can be opened, since only
/// registered classes can be made from templates. The frame counter needs no registration: code makes it directly, also
/// to measure players' devices.
void RegisterDebugTools(bool forDevelopers = isDeveloperBuild);

} // namespace yondel
