/*
 * Holds a direct and an ambient light for characters and applies both in each late update, while a
 * weather callback may replace their values at other times.
 */
#pragma once
#include "core/yondel_behaviour.h"

namespace engine {
class Material;
}

namespace yondel {

enum class CharaMaterialControlType;

/// The light on all characters of one kind. Its values come from the weather.
class ModelLightComponent final : public YondelBehaviour {
public:
    // Start values, which the weather overwrites unless enableWeatherUpdate is off.
    Field<Color> lightColor{"lightColor", Color{0.63f, 0.63f, 0.62f}},
        ambientColor{"ambientColor", Color{0.1f, 0.12f, 0.12f}};
    Field<float> lightIntensity{"lightIntensity", 3.8f}, ambientIntensity{"ambientIntensity", 1};
    Field<bool> enableWeatherUpdate{"enableWeatherUpdate", true};
    Field<CharaMaterialControlType> charaMaterialControlType{"charaMaterialControlType"};

    void ApplyCharacterMaterials() const;
    void MatrialsetColors(Material& mtrl) const;
    void OnUpdateCharacterLight(float intensity, Color color, float intensityOfAmbient, Color colorOfAmbient);

    void OnEnable() override;
    // Values received during the frame's normal updates are applied in the same frame.
    void OnLateUpdate() override { ApplyCharacterMaterials(); }
    void OnDisable() override;
};

} // namespace yondel
