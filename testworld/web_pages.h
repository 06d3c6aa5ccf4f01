#pragma once
#include "engine/platform/loopback_http.h"

namespace yondel {

/// Serves the pages that the client opens in the player's browser: news, help, schedules and those of the account.
engine::ServedAnswer WebPage(const engine::ServedRequest& request);

} // namespace yondel
