/*
 * Samples a cubic Bézier curve from the positions of four objects and hands the points to a line
 * renderer, either at once or as a growing part of the curve. The positions are read when drawing
 * is requested, so `positionList` has to be filled by then; with fewer than four objects, at()
 * throws.
 */
#include "items/equipment/board/equipment_board_spline.h"

#include "engine/numbers.h"
#include "engine/scene.h"

namespace yondel {

std::vector<Vec3> EquipmentBoardSpline::CreateCurvePoint() const
{
    const auto at = [this](std::size_t index) { return positionList.at(index)->transform.Position(); };
    std::vector<Vec3> points;
    for (float i = 0; i < Split; ++i) {
        const float t = i / Split, u = 1 - t;
        points.push_back(u * u * u * at(0) + 3 * u * u * t * at(1) + 3 * u * t * t * at(2) + t * t * t * at(3));
    }
    return points;
}

void EquipmentBoardSpline::DrawCurveLine(std::span<const Vec3> points)
{
    // An empty part leaves the previous line in place, as in the first frame of an animation,
    // where the count is 0.
    if (!points.empty()) Line->points.assign(points.begin(), points.end());
}

void EquipmentBoardSpline::Initialize()
{
    IsDrawLine = false;
    DrawCurveLine(CreateCurvePoint());
}

void EquipmentBoardSpline::LineAnimation() { StartRoutine(StartLineAnimation(CreateCurvePoint(), LineAnimationCount)); }

Routine EquipmentBoardSpline::StartLineAnimation(std::vector<Vec3> points, float duration)
{
    for (float timer = 0; timer < duration; timer += object.GetScene().time.delta) {
        // With 4 points and a duration of 1, the count at 0.6 seconds is 2.4, cut to 2.
        const auto count = TruncateTo<std::size_t>(static_cast<float>(points.size()) * timer / duration);
        DrawCurveLine(std::span(points).first(std::min(count, points.size())));
        co_await NextFrame();
    }
    // The loop ends before the count reaches the number of points, so the full curve is drawn
    // here.
    DrawCurveLine(points);
    IsDrawLine = true;
}

} // namespace yondel
