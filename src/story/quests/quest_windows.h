#pragma once
#include "core/common.h"

namespace yondel {

/// The list of quests.
class UIQuestWindow {
public:
    /// With the sub quests, and three frames later at their memories.
    static void OpenAtMemories();
};

/// Tells how far a quest has come.
class UIQuestProgressNotificationWindow {
public:
    static void Activate();
};

} // namespace yondel
