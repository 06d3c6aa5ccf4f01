#pragma once
#include "core/yondel_behaviour.h"

#include "engine/world/renderer.h"

namespace yondel {

/// A curved line between two slots of a board that is a 3D model.
class EquipmentBoardSpline : public YondelBehaviour {
public:
    /// Draws the whole curve at once.
    void Initialize();
    /// Draws the curve bit by bit, within `LineAnimationCount` seconds.
    void LineAnimation();
    void SetLineAnimationCount(float seconds) { LineAnimationCount = seconds; }
    bool IsDrawLine = false; // the animation has ended

    Field<std::vector<Ref<SceneObject>>> positionList{"positionList"}; // start, two control points, end
    Field<float> Split{"Split"};                                       // the number of points on the curve
    Field<Ref<LineRenderer>> Line{"Line"};

private:
    /// The points of the curve, without its end point.
    std::vector<Vec3> CreateCurvePoint() const;
    void DrawCurveLine(std::span<const Vec3> points);
    Routine StartLineAnimation(std::vector<Vec3> points, float duration);

    Field<float> LineAnimationCount{"LineAnimationCount"};
};

} // namespace yondel
