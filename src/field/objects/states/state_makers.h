#pragma once
#include "field/objects/states/object_state_base.h"

namespace yondel {

using StateMaker = std::unique_ptr<ObjectStateBase>(YondelObjectData& owner, OBJECT_STATE state);

// everyday_states.cpp
StateMaker MakeIdleState, MakeMovingState, MakeAdventState, MakeReactionState, MakeRepeatSwingState, MakeVictoryState,
    MakeCrossRiverState;
// hit_states.cpp
StateMaker MakeKnockbackState, MakeBlowOffState;
// death_states.cpp
StateMaker MakeDeadState, MakeDeadBlowOffState, MakeDeadLoopState, MakeResurrectionState;
// condition_states.cpp
StateMaker MakeConditionState, MakeBePredationState;
// skill_states.cpp
StateMaker MakeSkillState, MakeSkillFailState;

} // namespace yondel
