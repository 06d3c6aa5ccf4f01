#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Plays what its character does: motions with their sounds and effects.
class ActionController final : public YondelBehaviour {
public:
    bool StartAction(std::uint32_t actionId);
    bool IsNowPlayingAction(std::uint32_t actionId) const;
    /// So that it can start at once.
    void LoadMotionFromID(std::uint32_t actionId);
};

} // namespace yondel
