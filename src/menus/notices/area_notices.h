#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"
#include "engine/event.h"
#include "masterdata/records.h"

namespace yondel {

/// The name of the area that the player has come to.
class UIFieldSightNotification : public YondelBehaviour {
public:
    void StartFieldSightNotification(const std::string& areaName);
    Event<> OnPlayAnimation;
    Event<> OnFinishAnimation;
};

/// A warp point that the player has found.
class UIFieldWarpNotification : public YondelBehaviour {
public:
    void OnReceiveAddWarpPoint(const WarpPointData& data);
};

} // namespace yondel
