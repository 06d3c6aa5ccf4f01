/*
 * Holds the factory for the object states of damaged fighters.
 */
#include "battle/damage_state.h"

#include "engine/log.h"

namespace yondel {

std::unique_ptr<ObjectStateBase> MakeDamageState(YondelObjectData&, OBJECT_STATE) { NOT_BUILT_YET(nullptr); }

} // namespace yondel
