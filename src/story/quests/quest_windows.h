#pragma once
#include "core/common.h"
#include "ui/window/window_base.h"

namespace yondel {

struct QuestClear;
struct QuestOffer;

/// The list of quests.
class UIQuestWindow : public WindowBase {
public:
    /// With the sub quests, and three frames later at their memories.
    static void OpenAtMemories();
    /// With the sub quests, on the tab of events.
    void ShowEventQuests();
};

/// Tells how far a quest has come.
class UIQuestProgressNotificationWindow {
public:
    static void Activate();
};

/// A quest that the player can accept.
class UIQuestOrderWindow {
public:
    static void ShowOffer(const QuestOffer& offer);
};

/// What a quest has brought, with the overflow popup for what has gone to the present box.
class UIQuestRewardWindow {
public:
    static void Show(const QuestClear& clear);
};

} // namespace yondel
