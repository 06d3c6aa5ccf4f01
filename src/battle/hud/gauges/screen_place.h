#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Where a point of the world appears on the screen or, if it is outside, where the way to it crosses the screen's
/// edge.
struct ScreenPlace {
    Vec2 viewport{0.5f};
    bool isInside = true;

    static ScreenPlace Of(Vec3 worldPoint);
    /// A negative z means behind the camera.
    static ScreenPlace OfViewport(Vec3 point);
    Vec3 InInterface() const;
};

/// Base of labels that follow a point of the world.
class UIBattle3Dto2D : public YondelBehaviour {
public:
    static constexpr int order = 100; // updated after the camera has moved

protected:
    /// Moves the label there and returns where the point itself appears.
    Vec3 PlaceAt(Vec3 worldPoint, Vec2 furtherOffset = Vec2(0));

private:
    Field<float> uiOffsetX{"uiOffsetX"}, uiOffsetY{"uiOffsetY"};
};

} // namespace yondel
