/*
 * Both checks leave their parameters unnamed, so neither answer depends on the regulation or the
 * character.
 */
#include "colosseum/menus/colosseum_regulation_utility.h"

#include "engine/log.h"

namespace yondel {

bool ColosseumRegulationUtility::IsBuffTake(std::uint64_t, const CharacterInventoryInfo&) { NOT_BUILT_YET(false); }
bool ColosseumRegulationUtility::IsSafeRegulation(std::uint64_t, const CharacterInventoryInfo&) { NOT_BUILT_YET(true); }

} // namespace yondel
