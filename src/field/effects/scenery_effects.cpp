/*
 * Runs small scenery behaviours: particles under a touch, animated masks in materials, and objects
 * shown only at certain hours or light levels. Each controller adds up the scene's frame time
 * itself to pace its work. Display control is split in two: the controller decides and scales the
 * targets below it, and a target that starts later asks the controller to apply its state again.
 */
#include "field/effects/scenery_effects.h"

#include "field/map/weather/weather_manager.h"
#include "net/game_date_time_manager.h"

#include "engine/camera.h"
#include "engine/effects/particle_system.h"
#include "engine/input/raw_input.h"
#include "engine/scene.h"

namespace yondel {

void TapEffectController::OnUpdate()
{
    Scene& scene = object.GetScene();
    emitTime += scene.time.delta;
    if (emitTime < 0.1f) return;
    // The rest is dropped, not carried over. With frames of 0.04 s the timer reaches 0.12 and
    // emits at every third frame.
    emitTime = 0;
    if (const RawInput& input = scene.Service<RawInput>(); !input.Touches().empty()) Emit(input.Pointer());
}

void TapEffectController::Emit(Vec2 pointer)
{
    if (!tapEffectTemplate || !cameraTemplate) return;
    // The camera and the particle system are made at the first touch and reused afterwards.
    if (!targetCamera) targetCamera = &cameraTemplate.Make(&transform);
    if (!particle) particle = &tapEffectTemplate.Make(&transform);
    particle->transform.SetPosition(targetCamera->FromScreen(Vec3(pointer, 10)));
    particle->Emit(1);
}

void EnigumaController::OnEnable()
{
    mask = MaskStart;
    pattern = Vec2(0);
    targets.clear();
    const auto take = [&](Renderer* renderer) {
        if (renderer) std::ranges::copy(renderer->OwnAll(), std::back_inserter(targets));
    };
    take(object.FirstBelow<MeshRenderer>());
    take(object.FirstBelow<SkinnedMeshRenderer>());
    // OnUpdate uses the materials without checking them, so null entries must go.
    std::erase(targets, nullptr);
}

void EnigumaController::OnUpdate()
{
    static const PropertyId maskOffset = Property("_MaskTexOffset"), bloomColor = Property("_BloomColor"),
                            fogInfluence = Property("_FogInfluence");
    const float seconds = object.GetScene().time.delta;
    pattern -= Vec2(PatternSpeed) * seconds;
    // MaskEnd is a lower limit for each component. With the defaults, y falls from 0.1 to -1 at
    // 0.01 per second, which takes 110 seconds, and then stays there.
    mask = glm::max(mask - Vec2(MaskSpeed) * seconds, Vec2(MaskEnd));
    for (const auto& material : targets) {
        material->Set(maskOffset, Vec4(mask, pattern));
        material->Set(bloomColor, (BloomColor * float(BloomPower)).WithAlpha(1));
        material->Set(fogInfluence, float(FogInfluence));
    }
}

void EnigumaController::ChangeTransparencyMaterial(bool isTransparency)
{
    if (!normalMaterial || !transMaterial) return;
    for (const auto& renderer : changeSkinMeshRenders) {
        if (renderer)
            renderer->SetShared(
                Renderer::Materials(renderer->AllUsed().size(), isTransparency ? transMaterial : normalMaterial));
    }
    // `targets` still holds the replaced materials, so it is collected again. This also restarts
    // the mask from MaskStart.
    OnEnable();
}

bool DisplayTimeController::IsDisplayed() const
{
    if (useWeatherLightLevel) {
        const auto& weather = WeatherManager::GetInstance();
        // An empty list or missing weather data means shown.
        return displayedWeatherLightLevel.empty() || !weather || !weather->nowWeatherData ||
               std::ranges::count(displayedWeatherLightLevel, weather->nowWeatherData->weatherLightingLevel) > 0;
    }
    const auto& clock = GameDateTimeManager::GetInstance();
    const int start = startHour, end = endHour;
    if (start == end || !clock) return true;
    const int hour = clock->NowHour();
    // A range may run past midnight. From 18 to 6, the hours 23 and 5 are inside, while 6 and 12
    // are outside.
    return start < end ? start <= hour && hour < end : hour >= start || hour < end;
}

void DisplayTimeController::Show(bool display)
{
    for (DisplayTimeTargetController* target : object.Below<DisplayTimeTargetController>(true))
        if (&target->object != &object) target->transform.SetLocalScale(Vec3(display ? 1 : 0));
}

void DisplayTimeController::OnUpdate()
{
    timeElapsed += object.GetScene().time.delta;
    if (timeElapsed < updateDurationSecond) return;
    timeElapsed = 0;
    Check();
}

void DisplayTimeController::Check()
{
    if (IsDisplayed() != displayed) Reflesh();
}

void DisplayTimeTargetController::OnStart()
{
    // Check does nothing while the state is unchanged, so a target that appears later needs the
    // full Reflesh to get its scale.
    if (auto* controller = object.Above<DisplayTimeController>()) controller->Reflesh();
}

} // namespace yondel
