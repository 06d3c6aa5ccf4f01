#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class FieldObjectData;
class ObjectStateController;
class ServantFieldData;

/// Keeps a servant at its master's side; the server knows nothing of its place. While the master stands still, it goes
/// to look at what can be gathered nearby, and passes the time with emotions.
class ServantMoveController final : public YondelBehaviour {
public:
    enum class State { Idle, MaterialIdle, MaterialMove, TraceStart, TraceMove, Warp };

    Ref<FieldObjectData> targetCharacter; // the master
    Ref<ServantFieldData> myCharacter;
    Ref<ObjectStateController> stateCtr;
    State CurrentState() const { return state; }
    /// Where it likes to be: behind its master, to the right.
    Vec3 GetMasterLovPosition() const;
    void SetTraceStart();
    /// With `haveMaterial` it looks for no further gathering point.
    void SetIdle(bool haveMaterial);

private:
    void OnUpdate() override;
    void Enter(State next, float seconds);
    void Decide();
    void TryTeleport();
    void SearchMaterial();
    /// Where it wants to be at the end of this frame.
    Vec3 Step(float delta);
    void PlayIdleMotion();
    /// Gives the ground under the place that it went to.
    Vec3 MoveHorizontally(Vec3 target);
    void GravityDown(Vec3 from, Vec3 to, float delta);
    void Face(Vec3 direction);
    bool IsWaiting() const { return state == State::Idle || state == State::MaterialIdle; }

    State state = State::Idle;
    float timer = 0;
    float fall = 0; // in each frame
    Vec3 materialPosition{0};
};

} // namespace yondel
