#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/tracked.h"

namespace yondel {

/// Hides the icon if the master data lacks the flag; no flag has the id 0.
void ShowGuildFlag(const Ref<UIIcon>& icon, std::uint64_t flagId);

} // namespace yondel
