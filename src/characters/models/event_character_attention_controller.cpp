/*
 * Defines the controller's three methods; each body is just NOT_BUILT_YET, and the arguments are
 * unnamed and unused.
 */
#include "characters/models/event_character_attention_controller.h"

#include "engine/log.h"

namespace yondel {

void EventCharacterAttentionController::AddPosition(Vec3, int) { NOT_BUILT_YET(); }
void EventCharacterAttentionController::RemovePositions(int) { NOT_BUILT_YET(); }
void EventCharacterAttentionController::SetOverrideAnimation(bool) { NOT_BUILT_YET(); }

} // namespace yondel
