#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Where a place of the world is seen or, when it is not, where the way to it leaves the screen.
struct ScreenPlace {
    Vec2 viewport{0.5f};
    bool isInside = true;

    static ScreenPlace Of(Vec3 worldPoint);
    /// z below 0 is behind the camera.
    static ScreenPlace OfViewport(Vec3 point);
    Vec3 InInterface() const;
};

/// Base of the labels that stand at a place of the world.
class UIBattle3Dto2D : public YondelBehaviour {
protected:
    /// Answers where that place itself is seen.
    Vec3 PlaceAt(Vec3 worldPoint, Vec2 furtherOffset = Vec2(0));

private:
    Field<float> uiOffsetX{"uiOffsetX"}, uiOffsetY{"uiOffsetY"};
};

} // namespace yondel
