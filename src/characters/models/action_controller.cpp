/*
 * Holds the entry points for a character's actions, each taking an action ID and ending in
 * NOT_BUILT_YET.
 */
#include "characters/models/action_controller.h"

#include "engine/log.h"

namespace yondel {

bool ActionController::StartAction(std::uint32_t) { NOT_BUILT_YET(false); }
bool ActionController::IsNowPlayingAction(std::uint32_t) const { NOT_BUILT_YET(false); }
void ActionController::LoadMotionFromID(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
