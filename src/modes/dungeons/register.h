#pragma once
#include "core/common.h"

namespace yondel {

void RegisterDungeons();

} // namespace yondel
