#include "battle/battle_power_utility.h"

#include "engine/log.h"

namespace yondel {

std::uint32_t BattlePowerUtility::GetCharacterBattlePower(const CharacterInventoryInfo&) { NOT_BUILT_YET(0); }

} // namespace yondel
