#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

struct WarFieldEffectInfo;

/// An effect that lies on the field of a war.
class UIWarFieldEffectListCell : public YondelBehaviour {
public:
    void SetupEffect(const WarFieldEffectInfo& info);
};

} // namespace yondel
