#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The barriers around a fighter.
class BarrierController final : public YondelBehaviour {
public:
    void ClearBarrier();

private:
    void OnStart() override;
};

} // namespace yondel
