#pragma once
#include "core/common.h"

namespace yondel {

/// News of the game that concern the player.
class FeedModel : public Model {
public:
    static FeedModel& Get() { return GetModel<FeedModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
