#pragma once
#include "core/common.h"

#include "engine/event.h"

namespace yondel {

/// What has been said.
class ChatLogModel : public Model {
public:
    static ChatLogModel& GetChatLog() { return GetModel<ChatLogModel>("ChatLog"); }
    /// The loading screen has come up, or gone.
    Event<> onWaitUIEnable, onWaitUIDisable;
};

} // namespace yondel
