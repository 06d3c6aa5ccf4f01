#pragma once

namespace yondel {

/// Presents, bonuses, campaigns, achievements and the guide.
void RegisterRewardWindows();

} // namespace yondel
