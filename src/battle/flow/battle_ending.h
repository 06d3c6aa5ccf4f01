#pragma once
#include "battle/hud/battle_hud.h"

namespace yondel {

class BattleManager;

/// How the end of a battle is shown.
namespace BattleEnding {
/// From the last blow until the player is done with the result. A visitor gets no window. Only after a plain loss can
/// the answer be to recover.
RoutineOf<BattleHud::FinishAnswer> Present(BattleManager& battle, BattleResult result);
void StopCamera(bool stop);
} // namespace BattleEnding

} // namespace yondel
