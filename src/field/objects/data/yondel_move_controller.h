#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class FieldObjectData;
class YondelFieldData;

/// Makes a yondel follow its player and avoid other characters. If it is far behind, it jumps and glides.
class YondelMoveController final : public YondelBehaviour {
public:
    enum class MOVE_STATE { WALK, JUMP, GLIDE };

    Ref<FieldObjectData> targetCharacter;
    Ref<YondelFieldData> yondelFieldData;
    MOVE_STATE MoveState() const { return moveState; }
    /// The yondel walks to this point instead of following the player; empty: follows again.
    void SetTargetPosition(std::optional<Vec3> point) { targetPosition = point; }
    /// Moves the yondel at once to the ground below the point.
    void SetWarpPosition(Vec3 point);
    /// Sets the seconds until the next search for characters to avoid.
    void SetSearchTimeLate(float seconds) { searchTimeLate = seconds; }
    /// Plays the jump with which a warp begins.
    Routine RequestWarpAction();

private:
    void OnUpdate() override;
    void SearchCharacterInTheWay();
    void Follow(float delta);
    void StepAside(float delta);
    void WalkAlong(Vec3 direction, float delta);
    /// The point on the ground, or above it while the yondel jumps or glides. `distanceValue` decides which: it is
    /// compared with the squares of the distances at which a yondel of this level jumps and lands.
    Vec3 OverGround(Vec3 point, float distanceValue);

    Ref<FieldObjectData> inTheWay;
    std::optional<Vec3> targetPosition;
    MOVE_STATE moveState = MOVE_STATE::WALK;
    float riseTime = 0, idleCountdown = 0, searchTimeLate = 1;
};

} // namespace yondel
