#pragma once
#include "battle/formations/battle_formation_team.h"

namespace yondel {

/// All characters of the player, highest battle power first.
std::vector<Shared<CharacterInventoryInfo>> StrongestCharacters();
/// Empties the slots of characters whom the player no longer has, in a team that was stored earlier.
void EmptySlotsOfLostCharacters(BattleFormationTeam& team);

} // namespace yondel
