/*
 * Moves the sun by the game clock and passes the weather's light on to the scene. Each update
 * turns the time of day into a target angle, lets the light follow it, and then fades a global
 * power value near the ends of the arc. The second controller just publishes its fixed colours to
 * the global material when enabled.
 */
#include "field/rendering/light_controller.h"

#include "core/easing.h"
#include "field/map/weather/weather_manager.h"
#include "field/rendering/image_effects/render_chain.h"
#include "net/game_date_time_manager.h"

#include "engine/scene.h"
#include "engine/world/light.h"

namespace yondel {
namespace {

// Sunrise and sunset in minutes since midnight, and the lengths of day and night.
constexpr float In = 240, Out = 1140, DayTime = 900, NightTime = 540;

// Gives minutes since midnight, so 13:30 is 810. Without a clock it is midnight.
float GetTime()
{
    const auto& clock = GameDateTimeManager::GetInstance();
    return clock ? static_cast<float>(clock->NowHour() * 60 + clock->NowMinute()) : 0;
}

} // namespace

void LightController::OnStart()
{
    if (const auto& weather = WeatherManager::GetInstance())
        weather->OnUpdateLight.Add<&LightController::OnUpdateLight>(*this);
    for (RenderChain* camera : object.GetScene().All<RenderChain>(true)) camera->TargetLight = object.Get<Light>();
}

void LightController::OnUpdateLight(float intensity, Color color)
{
    if (Light* light = object.Get<Light>()) {
        light->intensity = intensity;
        light->color = color;
    }
}

float LightController::TimeRateAt(float minutes)
{
    if (In <= minutes && minutes <= Out) return (minutes - In) / DayTime;
    // The night runs past midnight, so early minutes are moved up by a whole day. 23:30 gives 270
    // / 540 = 0.5, and 01:00 gives 360 / 540 = 0.67.
    return (minutes < Out ? minutes + DayTime + NightTime - Out : minutes - Out) / NightTime;
}

float LightController::GetBlendRate(float degree)
{
    // The power is 0 up to 28 and from 152 degrees, and full from 33 to 147. At 30 degrees it is
    // 0.4.
    return std::clamp(std::min(degree - 28, 152 - degree) / 5, 0.0f, 1.0f);
}

void LightController::OnUpdate()
{
    static const PropertyId lightPower = Property("_LightPower");
    if (!EnableLightControl) return Material::Global().Set(lightPower, 1.0f);
    const float seconds = object.GetScene().time.delta;
    Turn(seconds);
    // Needs the angles that Turn has just set. The lower of the two rates counts, so the light
    // stays dim until both angles are well inside the arc.
    LightPower +=
        (std::min(GetBlendRate(DegreeTarget), GetBlendRate(DegreeCurrent)) - LightPower) * ShareIn(seconds, 0.02f);
    Material::Global().Set(lightPower, LightPower);
}

// The target angle changes in steps of 3 degrees. The light moves at the average speed of the last step.
void LightController::Turn(float seconds)
{
    DegreeTargetChangeTime += seconds;
    // The arc runs from 25 to 155 degrees, with 90 at the middle of the day or night.
    const float target = TimeRateAt(GetTime()) * 130 + 25;
    if (std::trunc(target / 3) != std::trunc(DegreeTarget / 3)) {
        // A step of 3 degrees after 10 seconds gives a speed of 0.3 degrees per second.
        RotateSpeed = DegreeTargetChangeTime > 0 ? (target - DegreeTarget) / DegreeTargetChangeTime : 0;
        DegreeTargetChangeTime = 0;
        DegreeTarget = target;
    }
    // Jumps on the first update, and when day and night change and the target goes from 155 back
    // to 25. Clearing the speed keeps the light from drifting on after the jump.
    if (std::abs(DegreeTarget - DegreeCurrent) > 10) {
        DegreeCurrent = DegreeTarget;
        RotateSpeed = DegreeTargetChangeTime = 0;
    } else {
        DegreeCurrent += RotateSpeed * seconds;
    }
    transform.SetAngles({DegreeCurrent, 80, 0});
}

void YondelLightController::OnEnable()
{
    // The alpha is set after the scaling, so the intensity doesn't affect it.
    Material::Global().Set(Property("_YondelLightColor"), (LightColor * float(LightIntensity)).WithAlpha(1));
    Material::Global().Set(Property("_YondelAmbientColor"), (AmbientColor * float(AmbientIntensity)).WithAlpha(1));
}

} // namespace yondel
