#pragma once
#include "engine/math.h"
#include "engine/tracked.h"

#include <memory>

namespace engine {
class Transform;
}

namespace yondel {

class YondelBattleAIBase;

/// How an AI moves its fighter until another action replaces this one.
class YondelBattleAIActionBase {
public:
    virtual ~YondelBattleAIActionBase() = default;
    /// Called in each frame. The AI may replace this action during the call.
    virtual void OnUpdate(YondelBattleAIBase& ai, float seconds) = 0;
    /// The target that the action follows, or none.
    virtual const engine::Transform* Target() const { return nullptr; }
};

namespace AIActions {
using Action = std::shared_ptr<YondelBattleAIActionBase>;
/// Begins no new movement. One that has already begun is completed.
Action Idle();
Action MoveOnce(YondelBattleAIBase& ai, engine::Vec3 place);
/// Stays within this distance of the target.
Action Chase(engine::Transform& target, float distance);
/// Drives from one random place to another around the point.
Action AreaPatrol(engine::Vec3 point, float distance);
} // namespace AIActions

} // namespace yondel
