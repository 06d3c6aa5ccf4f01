#pragma once
#include "core/platform/local_push_manager.h"

namespace yondel {

/// For the phone's notices: texts, dialogs, the dates in the master data, and when the player can duel.
LocalPushManager::Surroundings PushSurroundings();

} // namespace yondel
