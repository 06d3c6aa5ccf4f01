#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/tracked.h"

namespace yondel {

/// Hides the icon for a flag that the master data don't have, as is 0.
void ShowGuildFlag(const Ref<UIIcon>& icon, std::uint64_t flagId);

} // namespace yondel
