/*
 * Shakes and zooms a camera by writing its local position in the late update. Starting either
 * effect only records its settings; OnLateUpdate then adds the offsets that both return. Each
 * effect returns a zero offset in the update that ends it, so the camera is back at its origin
 * when the component stops writing.
 */
#include "field/presentation/camera_effect_component.h"

#include "core/ui_utility.h"

#include "engine/scene.h"

#include <numbers>

namespace yondel {
namespace {

struct Vibration {
    int swings;
    float duration;
    Vec2 horizontal, vertical; // minimum and maximum amplitude
};
/// One entry for each VIBRATION_TYPE, starting with MICRO.
constexpr Vibration vibrations[] = {
    {10, 0.3f, {0.1f, 0.2f}, {0.1f, 0.2f}},
    {10, 0.3f, {0.3f, 0.4f}, {0.3f, 0.4f}},
    {20, 1.0f, {0.7f, 1.0f}, {0.7f, 1.0f}},
    {30, 1.5f, {1.2f, 1.5f}, {1.2f, 1.5f}},
    {10, 2.0f, {1.5f, 1.7f}, {1.5f, 1.7f}},
    {3, 0.3f, {-0.25f, 0.25f}, {0.8f, 1.0f}},
    {4, 0.4f, {-0.5f, 0.5f}, {1.8f, 2.0f}},
    {2, 0.3f, {0.5f, 0.7f}, {-0.25f, 0.25f}},
    {3, 0.4f, {1.3f, 1.5f}, {-0.5f, 0.5f}},
};

} // namespace

void VibrationCameraEffect::StartVibration(int type)
{
    // The same type may start again and draws new amplitudes. The bounds also keep type - 1 inside
    // the table.
    if (type < std::max(playType, 1) || type > std::ssize(vibrations)) return;
    playType = type;
    passedTime = 0;
    const Vibration& row = vibrations[type - 1];
    amplitude.x = UIUtility::Random(row.horizontal.x, row.horizontal.y);
    amplitude.y = UIUtility::Random(row.vertical.x, row.vertical.y);
}

Vec3 VibrationCameraEffect::OnUpdate(float seconds)
{
    if (!IsValid()) return Vec3(0);
    const Vibration& row = vibrations[playType - 1];
    passedTime += seconds;
    if (passedTime >= row.duration) playType = 0;
    const float left = 1 - std::min(passedTime / row.duration, 1.0f);
    const float period = row.duration / static_cast<float>(row.swings);
    // The wave lies between -0.5 and 0.5, once per period: 10 swings in 0.3 seconds give 0.03
    // seconds each. Halfway through, the squared fade leaves a quarter of it.
    const float wave = std::sin(std::fmod(passedTime, period) / period * std::numbers::pi_v<float>) - 0.5f;
    return Vec3(amplitude * (left * left * wave), 0);
}

void ZoomCameraEffect::ZoomStart(float zoomTime, float targetDistance)
{
    NowState = ZoomState::ZoomIn;
    ZoomTime = std::abs(zoomTime);
    TargetDistance = targetDistance;
}

void ZoomCameraEffect::ZoomEnd(std::optional<float> zoomTime)
{
    ZoomTime = std::abs(zoomTime.value_or(ZoomTime));
    if (IsValid()) NowState = ZoomState::ZoomOut;
}

Vec3 ZoomCameraEffect::OnUpdate(float seconds)
{
    if (NowState == ZoomState::ZoomIn || NowState == ZoomState::ZoomOut) {
        // A zero time can't be divided by, and a zero distance would never move past its goal.
        const bool in = NowState == ZoomState::ZoomIn, jumps = ZoomTime == 0 || TargetDistance == 0;
        const float goal = in ? TargetDistance : 0, way = in ? TargetDistance : -TargetDistance;
        if (!jumps) NowDistance += way / ZoomTime * seconds;
        // The factor `way` makes one test serve both signs: for a target of -2, a distance of -2.1
        // gives -0.1 * -2 = 0.2, which is past the goal.
        if (jumps || (NowDistance - goal) * way > 0) {
            NowDistance = goal;
            NowState = in ? ZoomState::Zoomed : ZoomState::Standby;
        }
    }
    return forwardAxis * NowDistance;
}

void CameraEffectComponent::OnStart()
{
    transform.SetLocalPosition(Vec3(0));
    transform.SetLocalRotation(noTurn);
}

void CameraEffectComponent::OnLateUpdate()
{
    if (!vibration.IsValid() && !zoom.IsValid()) return;
    const float seconds = object.GetScene().time.smoothDelta;
    transform.SetLocalPosition(vibration.OnUpdate(seconds) + zoom.OnUpdate(seconds));
}

} // namespace yondel
