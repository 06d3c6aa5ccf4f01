#include "field/presentation/model_light_component.h"


#include "engine/graphics/material.h"

namespace yondel {

void ModelLightComponent::OnEnable()
{
    NOT_BUILT_YET();
}

void ModelLightComponent::OnDisable()
{
    NOT_BUILT_YET();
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
    NOT_BUILT_YET();
}

void ModelLightComponent::MatrialsetColors(Material& mtrl) const
{
    static const PropertyId light = Property("_CharaLight"), ambient = Property("_CharaAmbient");
    mtrl.Set(light, (lightColor * float(lightIntensity)).WithAlpha(1));
    mtrl.Set(ambient, (ambientColor * float(ambientIntensity)).WithAlpha(1));
}

} // namespace yondel
