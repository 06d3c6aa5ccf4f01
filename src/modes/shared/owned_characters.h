#pragma once
#include "battle/formations/battle_formation_team.h"

namespace yondel {

/// All that the player has, by falling battle power.
std::vector<Shared<CharacterInventoryInfo>> StrongestCharacters();
/// Of a team that was put together earlier: some may have been sold since.
void EmptySlotsOfLostCharacters(BattleFormationTeam& team);

} // namespace yondel
