/*
 * Receives light values from the weather and writes them to the materials of characters of one
 * kind. The weather's callback only stores the values, and each late update applies them, so a
 * model that appears between two weather changes is lit too.
 */
#include "field/presentation/model_light_component.h"

#include "characters/models/materials/chara_material_control.h"
#include "field/map/weather/weather_manager.h"

#include "engine/graphics/material.h"

namespace yondel {

void ModelLightComponent::OnEnable()
{
    if (const auto& weather = WeatherManager::GetInstance())
        weather->OnUpdateCharacterLight.Add<&ModelLightComponent::OnUpdateCharacterLight>(*this);
}

void ModelLightComponent::OnDisable()
{
    // Without this, the weather would go on calling a disabled component.
    if (const auto& weather = WeatherManager::GetInstance()) weather->OnUpdateCharacterLight.RemoveAll(*this);
}

void ModelLightComponent::OnUpdateCharacterLight(
    float intensity, Color color, float intensityOfAmbient, Color colorOfAmbient)
{
    if (!enableWeatherUpdate) return;
    lightIntensity = intensity;
    lightColor = color;
    ambientIntensity = intensityOfAmbient;
    ambientColor = colorOfAmbient;
}

void ModelLightComponent::ApplyCharacterMaterials() const
{
    for (const CharaMaterialControl* control : CharaMaterialControl::CharaMaterialControlList()) {
        // A light for menus thus leaves the characters in the field alone.
        if (CharaMaterialControlType(control->charaMaterialControlType) != charaMaterialControlType) continue;
        for (const auto& ofRenderer : control->materials) {
            for (const auto& material : ofRenderer)
                if (material) MatrialsetColors(*material);
        }
    }
}

void ModelLightComponent::MatrialsetColors(Material& mtrl) const
{
    static const PropertyId light = Property("_CharaLight"), ambient = Property("_CharaAmbient");
    // The intensity is multiplied into the colour: red 0.25 at intensity 2 gives 0.5. Alpha is 1
    // regardless of the product.
    mtrl.Set(light, (lightColor * float(lightIntensity)).WithAlpha(1));
    mtrl.Set(ambient, (ambientColor * float(ambientIntensity)).WithAlpha(1));
}

} // namespace yondel
