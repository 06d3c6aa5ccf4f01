#pragma once
#include "battle/hud/battle_hud.h"

namespace yondel {

class BattleManager;

/// Presents the end of a battle.
namespace BattleEnding {
/// Runs from the last blow until the player has closed the result. Spectators get no window. Only after an ordinary
/// defeat can the player choose to recover.
RoutineOf<BattleHud::FinishAnswer> Present(BattleManager& battle, BattleResult result);
void StopCamera(bool stop);
/// Called after a battle that the player hasn't won. If the battle's monster was the goal of an automatic walk for a
/// quest, the walk doesn't begin again, because it would lead back into the battle. A walk that the battle has
/// interrupted goes on.
void ForgetQuestOfMonster();
} // namespace BattleEnding

} // namespace yondel
