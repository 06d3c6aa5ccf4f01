#pragma once
#include "core/common.h"
#include "core/motion_id.h"
#include "masterdata/records.h"

#include "engine/math.h"

#include <optional>

namespace yondel {

class YondelBattleFieldCharacterController;

/// What a fighter is doing. Unless forced, a state can be replaced only by one of the same or a higher priority.
enum class YONDELBATTLE_OBJECT_STATE {
    NONE,
    IDLE,
    MOVE,
    JUMP,
    DAMAGE,
    ADS_START, // aiming down the sight
    ADS_IDLE,
    ADS_FIRE,
    RUSH,
    DEAD,
    DEAD_LOOP,
    POOL,
    ATTACK_MOTION,
    AWAKENING,
    FRENZY
};

/// A state that has been requested for a fighter.
struct YONDELBATTLEREQUESTSTATE {
    YONDELBATTLE_OBJECT_STATE state{};
    Row<YondelBattleSkillData> skill; // only for a rush
    MOTION_ID motionID{};             // only for an attack
};

enum class YondelBattleMoveDirectionEnum { Forward, ForwardLeft, ForwardRight, Left, Right, Back, BackLeft, BackRight };
/// The direction of the stronger axis, sideways if both are equal. x points to the right, z forward.
YondelBattleMoveDirectionEnum AnalyseDirection4(Vec3 direction);

/// Plays the motions of a fighter's states, and requests the next state when the time of the current one is over.
class YondelBattleObjectStates {
public:
    void OnStartState(YondelBattleFieldCharacterController& controller);
    void OnUpdateState(YondelBattleFieldCharacterController& controller, float seconds);
    static void OnStateEnd(YondelBattleFieldCharacterController& controller);

private:
    float timeLeft = 0; // seconds left in the current state
    bool hasJumped = false;
};

} // namespace yondel
