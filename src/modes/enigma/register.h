#pragma once
#include "core/common.h"

namespace yondel {

void RegisterEnigma();

} // namespace yondel
