#pragma once
#include "core/common.h"
#include "core/motion_id.h"
#include "masterdata/records.h"

#include "engine/math.h"

#include <optional>

namespace yondel {

class YondelBattleFieldCharacterController;

/// What a fighter is doing. A state gives way to those of the same or a higher priority only, unless it is forced.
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

/// A state that a fighter is to go into.
struct YONDELBATTLEREQUESTSTATE {
    YONDELBATTLE_OBJECT_STATE state{};
    Row<YondelBattleSkillData> skill; // of a rush
    MOTION_ID motionID{};             // of an attack
};

enum class YondelBattleMoveDirectionEnum { Forward, ForwardLeft, ForwardRight, Left, Right, Back, BackLeft, BackRight };
/// By the stronger of the two axes, sideways when they are equal: x is to the right, z forward.
YondelBattleMoveDirectionEnum AnalyseDirection4(Vec3 direction);

/// The motions and times of the states that a fighter goes through.
class YondelBattleObjectStates {
public:
    void OnStartState(YondelBattleFieldCharacterController& controller);
    void OnUpdateState(YondelBattleFieldCharacterController& controller, float seconds);
    static void OnStateEnd(YondelBattleFieldCharacterController& controller);

private:
    float timeLeft = 0; // of the present state
    bool hasJumped = false;
};

} // namespace yondel
