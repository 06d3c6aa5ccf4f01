#pragma once
#include "core/platform/developer_build.h"

namespace yondel {

/// Lists the developers' windows, pages and test scenes. Players get none of them: nothing can be opened that isn't
/// listed, whatever is stored or asked for. The frame counter stays, since it also measures their devices.
void RegisterDebugTools(bool forDevelopers = isDeveloperBuild);

} // namespace yondel
