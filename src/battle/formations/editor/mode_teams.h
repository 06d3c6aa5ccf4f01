#pragma once
#include "battle/formations/battle_formation.h"
#include "battle/formations/edit_mode.h"

// What the team editor shares with the features that open it.
namespace yondel::ModeTeams {

/// Saves the teams on the server or on the device, as the mode requires. Does nothing for modes with a panel of their
/// own, and for attacking teams in war and arena.
void Save(TeamEditMode mode, BattleFormation& formation);
/// Keeps the unsaved changes of normal teams and of teams for war and arena; other modes don't keep any.
void KeepEdited(TeamEditMode mode, const BattleFormation& formation);
/// Returns the formation with this team rebuilt automatically, for war and arena. None when no character can lead it.
std::optional<BattleFormation> Recommend(TeamEditMode mode, BattleFormation formation, int teamIndex);

} // namespace yondel::ModeTeams
