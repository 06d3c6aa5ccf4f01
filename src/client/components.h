#pragma once
#include "core/platform/developer_build.h"

namespace yondel {

/// Registers the components of all areas, so that templates can use them. Those for developers are left out of the
/// players' build.
void RegisterComponents(bool forDevelopers = isDeveloperBuild);

} // namespace yondel
