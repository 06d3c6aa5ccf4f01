#pragma once
#include "field/objects/states/object_state_base.h"

namespace yondel {

using StateMaker = std::unique_ptr<ObjectStateBase>(YondelObjectData& owner, OBJECT_STATE state);

// defined in everyday_states.cpp
StateMaker MakeIdleState, MakeMovingState, MakeAdventState, MakeReactionState, MakeRepeatSwingState, MakeVictoryState,
    MakeCrossRiverState;
// defined in hit_states.cpp
StateMaker MakeKnockbackState, MakeBlowOffState;
// defined in death_states.cpp
StateMaker MakeDeadState, MakeDeadBlowOffState, MakeDeadLoopState, MakeResurrectionState;
// defined in condition_states.cpp
StateMaker MakeConditionState, MakeBePredationState;
// defined in skill_states.cpp
StateMaker MakeSkillState, MakeSkillFailState;

} // namespace yondel
