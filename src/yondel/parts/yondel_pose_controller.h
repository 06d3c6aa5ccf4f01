#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Leans a yondel to the ground that it stands on.
class YondelPoseController final : public YondelBehaviour {
private:
    void OnStart() override;
};

} // namespace yondel
