#pragma once
#include "core/platform/local_push_manager.h"

namespace yondel {

/// Gives the phone's notifications access to texts, dialogs, the dates in the master data, and whether the player can
/// duel.
LocalPushManager::Surroundings PushSurroundings();

} // namespace yondel
