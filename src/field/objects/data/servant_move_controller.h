#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class FieldObjectData;
class ObjectStateController;
class ServantFieldData;

/// Keeps a servant beside its master; the server doesn't know its position. While the master stands still, the servant
/// walks to gathering points nearby and plays emotions.
class ServantMoveController final : public YondelBehaviour {
public:
    enum class State { Idle, MaterialIdle, MaterialMove, TraceStart, TraceMove, Warp };

    Ref<FieldObjectData> targetCharacter; // the player whom the servant follows
    Ref<ServantFieldData> myCharacter;
    Ref<ObjectStateController> stateCtr;
    State CurrentState() const { return state; }
    /// The servant's preferred position: behind its master, to the right.
    Vec3 GetMasterLovPosition() const;
    void SetTraceStart();
    /// With `haveMaterial` the servant doesn't search for another gathering point.
    void SetIdle(bool haveMaterial);

private:
    void OnUpdate() override;
    void Enter(State next, float seconds);
    void Decide();
    void TryTeleport();
    void SearchMaterial();
    /// The position to reach by the end of this frame.
    Vec3 Step(float delta);
    void PlayIdleMotion();
    /// Returns the ground below the new position.
    Vec3 MoveHorizontally(Vec3 target);
    void GravityDown(Vec3 from, Vec3 to, float delta);
    void Face(Vec3 direction);
    bool IsWaiting() const { return state == State::Idle || state == State::MaterialIdle; }

    State state = State::Idle;
    float timer = 0;
    float fall = 0; // distance of the fall in one frame, at 60 frames a second
    Vec3 materialPosition{0};
};

} // namespace yondel
