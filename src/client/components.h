#pragma once
#include "core/platform/developer_build.h"

namespace yondel {

/// Makes every component of the client known to templates: each area's own list. Players get none of the developers'.
void RegisterComponents(bool forDevelopers = isDeveloperBuild);

} // namespace yondel
