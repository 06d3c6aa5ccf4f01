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
} // namespace BattleEnding

} // namespace yondel
