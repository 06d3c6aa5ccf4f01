#pragma once
#include "field/effects/effect_handle.h"

namespace yondel {

/// A line from a fixed place to an object that may move. It can be redrawn in every frame.
class DragLine {
public:
    static constexpr Vec3 DRAGGED_EFFECT_OFFSET{0, 0.1f, 0};

    void Draw(int effectId, Vec3 from, Vec3 to, Transform& end);
    void Delete();

private:
    EffectHandle effect;
    int drawnId = 0;
};

} // namespace yondel
