#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// At the side of the field: what the player is about, and what waits for him.
class UIActiveFeedList : public YondelBehaviour {
public:
    /// As if the player had tapped this quest's cell.
    void ReActiveQuestFeed(std::uint32_t questCode);
};

} // namespace yondel
