/*
 * Defines the controller's two member functions, which take no arguments and return nothing.
 */
#include "battle/battle_transmission_object_controller.h"

#include "engine/log.h"

namespace yondel {

void BattleTransmissionObjectController::OnResetModel() { NOT_BUILT_YET(); }
void BattleTransmissionObjectController::OnModelSwitch() { NOT_BUILT_YET(); }

} // namespace yondel
