#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

class YondelObjectData;

/// Over a character who stands where it can fish.
class UIFishBalloon : public YondelBehaviour {
public:
    YondelObjectData* Target() const;
    void SetTarget(YondelObjectData* target);
    /// Places it over its target.
    void UpdateCharacter();
    /// It has lost its target, and destroys itself.
    std::function<void()> onDormancy;
};

} // namespace yondel
