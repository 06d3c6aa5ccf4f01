#pragma once
#include "engine/math.h"
#include "engine/tracked.h"

#include <memory>

namespace engine {
class Transform;
}

namespace yondel {

class YondelBattleAIBase;

/// What an AI does with its wheels or feet, until something else is asked of it.
class YondelBattleAIActionBase {
public:
    virtual ~YondelBattleAIActionBase() = default;
    /// Once per frame. It may be replaced meanwhile.
    virtual void OnUpdate(YondelBattleAIBase& ai, float seconds) = 0;
    /// Whom it follows, if anybody.
    virtual const engine::Transform* Target() const { return nullptr; }
};

namespace AIActions {
using Action = std::shared_ptr<YondelBattleAIActionBase>;
/// A move under way goes on to its end.
Action Idle();
Action MoveOnce(YondelBattleAIBase& ai, engine::Vec3 place);
/// Keeps at most so far away.
Action Chase(engine::Transform& target, float distance);
/// From one place to another around a point.
Action AreaPatrol(engine::Vec3 point, float distance);
} // namespace AIActions

} // namespace yondel
