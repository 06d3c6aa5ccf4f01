/*
 * Gives the autopilot manager's FinalizeManager a body made of NOT_BUILT_YET alone.
 */
#include "field/autopilot_manager.h"

#include "engine/log.h"

namespace yondel {

void AutopilotManager::FinalizeManager() { NOT_BUILT_YET(); }

} // namespace yondel
