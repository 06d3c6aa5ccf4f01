/*
 * Adds a fading sway to the local position of its transform and takes it out again. StartEffect
 * sets the amplitudes, speed and lifetime; OnUpdate then advances the phases and hands an offset
 * to MoveTo, until the lifetime runs out and StopEffect clears it. MoveTo remembers the offset it
 * last added, so other code can move the same transform in between.
 */
#include "field/presentation/shake_effect_component.h"

#include "core/easing.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"

#include "engine/scene.h"

namespace yondel {

void ShakeEffectComponent::StartEffect(Row<ShakeCameraData> data, Vec3 target)
{
    if (!data) return;
    MoveTo(Vec3(0));
    phase.x = UIUtility::Random(-1.0f, 1.0f);
    phase.y = UIUtility::Random(-1.0f, 1.0f);
    shakeLifeTime = data->lifeTime;
    strength = {data->xValue, data->yValue, data->speed};
    // Needs the lifetime set above. The check avoids a division by a lifetime of 0.
    decrease = IsRunning() ? strength / shakeLifeTime : Vec3(0);
    radius = data->radius;
    damping = data->damping;
    targetPosition = target;
    SetEnabled(true);
}

void ShakeEffectComponent::StopEffect()
{
    SetEnabled(false);
    shakeLifeTime = 0;
    MoveTo(Vec3(0));
}

void ShakeEffectComponent::OnUpdate()
{
    if (!IsRunning()) return StopEffect();
    const float seconds = object.GetScene().time.delta;
    shakeLifeTime -= seconds;
    phase += strength.z * FramesIn(seconds);
    const Vec3 offset(std::sin(phase.x) * strength.x, std::cos(phase.y) * strength.y, 0);
    for (int i = 0; i < 3; ++i)
        if (strength[i] > 0) strength[i] -= decrease[i] * seconds;

    const auto* root = object.Get<CameraRootComponent>();
    const Transform& camera = root && root->NormalCameraRoot ? root->NormalCameraRoot->transform : transform;
    const float beyond = glm::distance(camera.Position(), targetPosition) - radius;
    // With radius 10 and damping 5, a distance of 12 is 2 beyond the radius, which leaves 3/5 of
    // the offset.
    if (beyond < 0)
        MoveTo(offset);
    else if (beyond < damping)
        MoveTo(offset * ((damping - beyond) / damping));
}

void ShakeEffectComponent::MoveTo(Vec3 offset)
{
    transform.SetLocalPosition(transform.LocalPosition() + offset - std::exchange(lastDeltaPosition, offset));
}

} // namespace yondel
