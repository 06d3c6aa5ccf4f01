/*
 * Hands false, or an empty value for the index, to NOT_BUILT_YET.
 */
#include "battle/battle_formation.h"

#include "engine/log.h"

namespace yondel {

bool BattleFormation::IsCharacterInParty(std::uint32_t) const { NOT_BUILT_YET(false); }

int BattleFormation::ActiveFormationIndex() const { NOT_BUILT_YET({}); }

} // namespace yondel
