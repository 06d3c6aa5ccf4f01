#pragma once

namespace yondel {

/// Registers the windows of presents, bonuses, campaigns, achievements and the guide.
void RegisterRewardWindows();

} // namespace yondel
