#pragma once
#include "core/yondel_behaviour.h"
#include "engine/math.h"

namespace yondel {

/// Turns a character's head and eyes to what it attends to: of several places the one of the highest priority.
class EventCharacterAttentionController final : public YondelBehaviour {
public:
    void AddPosition(Vec3 position, int priority);
    void RemovePositions(int priority);
    /// Also while a motion moves the head.
    void SetOverrideAnimation(bool overrides);
};

} // namespace yondel
