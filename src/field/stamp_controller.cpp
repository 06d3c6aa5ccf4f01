/*
 * Defines the three selection methods of a stamp choice, each a bare NOT_BUILT_YET.
 */
#include "field/stamp_controller.h"

#include "engine/log.h"

namespace yondel {

void StampController::Select() { NOT_BUILT_YET(); }
void StampController::Deselect() { NOT_BUILT_YET(); }
void StampController::ResetState() { NOT_BUILT_YET(); }

} // namespace yondel
