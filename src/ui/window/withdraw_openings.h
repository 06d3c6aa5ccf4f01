#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Cancels all requests to open windows that are still being made, if these turn out to have one of the tags.
void WithdrawOpenings(WindowTag tags, std::optional<WindowTag> exclusionTags = {});

} // namespace yondel
