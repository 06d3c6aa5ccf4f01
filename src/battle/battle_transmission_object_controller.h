#pragma once
#include "core/common.h"
#include "core/yondel_behaviour.h"

namespace yondel {

/// Lets the camera see through what stands in its way.
class BattleTransmissionObjectController : public YondelBehaviour {
public:
    void OnResetModel();
    void OnModelSwitch();
};

} // namespace yondel
