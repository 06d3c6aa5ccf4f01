#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/edit_mode.h"

// What the team editor and the features that open it hand each other.
namespace yondel::ModeTeams {

/// To the server or the device. The modes with a panel of their own, and those of war and arena, do nothing here.
void Save(TeamEditMode mode, BattleFormation& formation);
/// What the player has changed so far, for those modes whose teams the servers keep.
void KeepEdited(TeamEditMode mode, const BattleFormation& formation);
/// With this team put together anew, for war and arena. None when there is nobody to lead it.
std::optional<BattleFormation> Recommend(TeamEditMode mode, BattleFormation formation, int teamIndex);

} // namespace yondel::ModeTeams
