#pragma once
#include "core/yondel_behaviour.h"

#include "engine/world/renderer.h"

namespace yondel {

/// A curved line between two slots of a board that is a model.
class EquipmentBoardSpline : public YondelBehaviour {
public:
    /// Draws all of it.
    void Initialize();
    /// Draws it bit by bit.
    void LineAnimation();
    void SetLineAnimationCount(float seconds) { LineAnimationCount = seconds; }
    bool IsDrawLine = false; // that has ended

    Field<std::vector<Ref<SceneObject>>> positionList{"positionList"}; // start, two control points, end
    Field<float> Split{"Split"};                                       // so many points
    Field<Ref<LineRenderer>> Line{"Line"};

private:
    /// Without the end itself.
    std::vector<Vec3> CreateCurvePoint() const;
    void DrawCurveLine(std::span<const Vec3> points);
    Routine StartLineAnimation(std::vector<Vec3> points, float duration);

    Field<float> LineAnimationCount{"LineAnimationCount"};
};

} // namespace yondel
