#include "yondel/battle/driving/yondel_battle_field_character_controller.h"

#include "engine/log.h"

namespace yondel {

bool YondelBattleFieldCharacterController::IsDead() const { NOT_BUILT_YET(false); }
bool YondelBattleFieldCharacterController::IsMoving() const { NOT_BUILT_YET(false); }
bool YondelBattleFieldCharacterController::IsFlowing() const { NOT_BUILT_YET(false); }
bool YondelBattleFieldCharacterController::IsGroundActionLevel() const { NOT_BUILT_YET(false); }

} // namespace yondel
