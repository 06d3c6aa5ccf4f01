#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class FieldObjectData;
class YondelFieldData;

/// Walks a yondel after its player and out of other people's way. Left far behind, it jumps and glides.
class YondelMoveController final : public YondelBehaviour {
public:
    enum class MOVE_STATE { WALK, JUMP, GLIDE };

    Ref<FieldObjectData> targetCharacter;
    Ref<YondelFieldData> yondelFieldData;
    MOVE_STATE MoveState() const { return moveState; }
    /// A goal in place of the player; none ends that.
    void SetTargetPosition(std::optional<Vec3> point) { targetPosition = point; }
    /// On the ground below that point, at once.
    void SetWarpPosition(Vec3 point);
    /// Until it next looks for somebody to make way for.
    void SetSearchTimeLate(float seconds) { searchTimeLate = seconds; }
    /// The leap with which a warp begins.
    Routine RequestWarpAction();

private:
    void OnUpdate() override;
    void SearchCharacterInTheWay();
    void Follow(float delta);
    void StepAside(float delta);
    void WalkAlong(Vec3 direction, float delta);
    /// `distanceValue` is compared with the squares of the level's distances.
    Vec3 OverGround(Vec3 point, float distanceValue);

    Ref<FieldObjectData> inTheWay;
    std::optional<Vec3> targetPosition;
    MOVE_STATE moveState = MOVE_STATE::WALK;
    float riseTime = 0, idleCountdown = 0, searchTimeLate = 1;
};

} // namespace yondel
