/*
 * Puts the light, fog and effect scales of one key frame into a scene. OnCreate prepares the
 * effect runtime and the graphics settings; Apply then looks up the map's normal weather and
 * writes it directly to the scene's components.
 */
#include "field/map/weather/dummy_fx_weather.h"

#include "core/platform/graphics_config.h"
#include "field/map/weather/weather_manager.h"
#include "field/rendering/environment.h"
#include "masterdata/database_asset.h"
#include "resources/resources_manager.h"

#include "engine/effects/effect_runtime.h"
#include "engine/world/light.h"

namespace yondel {

void _DummyFxWeather::OnCreate()
{
    EffectsOf(*this).Initialize(&ResourcesManager::OnGlimraLoadResourceEvent);
    GraphicsConfig::Initialize();
}

void _DummyFxWeather::Apply()
{
    const DatabaseAsset& data = DatabaseAsset::GetInstance();
    const auto frames = data.GetWeatherDataList(data.GetMapInfo(MapCode)->weatherId, WeatherManager::NORMAL);
    // Strictly after the hour: with frames at 6, 12 and 18, hour 12 picks 18. Unlike
    // WeatherManager, this neither blends two frames nor wraps around midnight.
    const auto later = std::ranges::find_if(
        frames, [this](Row<WeatherData> frame) { return std::cmp_greater(frame->hour, std::uint32_t{Hour}); });
    if (later == frames.end()) return;
    const WeatherData& weather = **later;

    ApplyFog(weather);
    for (AmbientController* ambient : object.GetScene().All<AmbientController>()) {
        ambient->ambientIntensity = weather.ambientIntensity;
        ambient->ambientLight = weather.AmbientLightColor();
    }
    for (Light* light : object.GetScene().All<Light>()) {
        // Other kinds of light keep their own settings.
        if (light->kind != LightKind::Sun) continue;
        light->intensity = weather.directionLightIntensity;
        light->color = weather.DirectionLightColor();
    }
    EffectsOf(*this).lightScale = weather.directionLightFxIntensity;
    EffectsOf(*this).ambientScale = weather.ambientFxIntensity;
}

} // namespace yondel
