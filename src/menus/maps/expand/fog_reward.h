#pragma once

namespace yondel {

/// The state of the reward for exploring a block.
enum class FogReward { None, Received, Receivable, Unopened };

constexpr FogReward FogRewardOf(bool exists, bool isReceived, bool isExplored)
{
    if (!exists) return FogReward::None;
    return isReceived ? FogReward::Received : isExplored ? FogReward::Receivable : FogReward::Unopened;
}

} // namespace yondel
