#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// One choice of a stamp wheel, which grows while it is selected.
class StampController : public YondelBehaviour {
public:
    void Select();
    void Deselect();
    void ResetState();
};

} // namespace yondel
