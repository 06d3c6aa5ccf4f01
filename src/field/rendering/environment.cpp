/*
 * Drives the look of water, sky, ambient light and hatching with four independent components. The
 * ocean and the sky set values on their renderers' own materials, while the ambient light and the
 * hatching write global shader values in each frame. The ocean scrolls its layers in OnUpdate and
 * draws its normal map later, just before the main camera culls. The sky gets its colours from the
 * weather's event, to which it listens while it is enabled.
 */
#include "field/rendering/environment.h"

#include "field/map/weather/weather_manager.h"
#include "masterdata/lookup.h"
#include "resources/resource_store.h"

#include "engine/camera.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/world/light.h"

namespace yondel {

void OceanController::OnStart()
{
    if (!HeightHeightTexture || !NormalMakeMaterial) return SetEnabled(false);
    NormalTexture = Texture::NewTarget(HeightHeightTexture->width, HeightHeightTexture->height);
    // Both textures must repeat, because the scrolling moves the places that are read beyond the
    // edge.
    NormalTexture->repeat = HeightHeightTexture->repeat = true;
    object.GetScene().Service<Drawing>().beforeCull.Add<&OceanController::MakeNormals>(*this);
    if (TargetMeshes.empty()) std::ranges::copy(object.Below<Renderer>(), std::back_inserter(TargetMeshes));
    for (const auto& renderer : TargetMeshes) {
        for (const auto& material : renderer ? renderer->OwnAll() : Renderer::Materials())
            if (material) material->Set(Property("_normal_tex"), NormalTexture);
    }
}

void OceanController::MakeNormals(const Camera& camera)
{
    static const PropertyId heights = Property("_HeightTex"), size = Property("_TextureSize"),
                            red = Property("_OffetParameterR"), green = Property("_OffetParameterG"),
                            blue = Property("_OffetParameterB");
    // The event comes for each camera, but one normal map for the main camera is enough. The
    // handler also stays registered while the component is disabled, so this is checked here.
    if (!ActiveAndEnabled() || &camera != Camera::Main()) return;
    Material& material = *NormalMakeMaterial;
    material.Set(heights, std::shared_ptr<Texture>(HeightHeightTexture));
    // Turns the sampling distance from pixels into a share of the texture: 1 pixel of 256 is
    // 1/256.
    material.Set(size,
        Vec4(float(SamplingOffset) / Vec2(NormalTexture->width, NormalTexture->height), 0, float(NormalMapScale)));
    material.Set(red, Vec4(ScrollR, 0, float(HeightR)));
    material.Set(green, Vec4(ScrollG, 0, 0));
    material.Set(blue, Vec4(ScrollB, 0, 0));
    object.GetScene().Service<Drawing>().Device().Blit(nullptr, NormalTexture.get(), &material);
}

void OceanController::OnUpdate()
{
    // Drops whole turns, which a repeating texture doesn't show, so that the offsets stay small
    // and precise: 1.02 becomes 0.02, and -1.01 becomes -0.01.
    const auto scroll = [&](Vec2& offset, Vec2 speed) {
        offset += speed * object.GetScene().time.delta;
        offset -= glm::trunc(offset);
    };
    scroll(ScrollR, SpeedR);
    scroll(ScrollG, SpeedG);
    scroll(ScrollB, SpeedB);
}

void SkydomeController::OnEnable()
{
    if (const auto& weather = WeatherManager::GetInstance())
        weather->OnUpdateSkydomeParameter.Add<&SkydomeController::OnUpdateSkydomeParameter>(*this);
}

void SkydomeController::OnDisable()
{
    if (const auto& weather = WeatherManager::GetInstance()) weather->OnUpdateSkydomeParameter.RemoveAll(*this);
}

void SkydomeController::OnUpdate()
{
    // The angles are read once and then kept here, because angles read back from a rotation can
    // come in another, equivalent form.
    if (!skyAngle) skyAngle = transform.LocalAngles();
    skyAngle->y = WrapAngle(skyAngle->y + skyMoveSpeed * object.GetScene().time.delta);
    transform.SetLocalAngles(*skyAngle);
}

void SkydomeController::OnUpdateSkydomeParameter(
    Color base, float intensityOfBase, Color ambient, float intensityOfAmbient)
{
    if (!IsWeatherControl) return;
    baseColor = base;
    baseIntensity = intensityOfBase;
    ambientColor = ambient;
    ambientIntensity = intensityOfAmbient;
    ApplyParameter();
}

void SkydomeController::ApplyParameter() const
{
    auto* renderer = object.Get<MeshRenderer>();
    for (const auto& material : renderer ? renderer->OwnAll() : Renderer::Materials()) {
        if (!material) continue;
        // The alpha is set last, so that the intensity doesn't change it.
        material->Set(Property("_base_color"), (baseColor * float(baseIntensity)).WithAlpha(1));
        material->Set(Property("_ambient_color"), (ambientColor * float(ambientIntensity)).WithAlpha(1));
    }
}

void AmbientController::OnUpdate()
{
    static const PropertyId intensity = Property("_AmbientIntensity");
    RenderSettings::Current().ambient = ambientLight;
    // Stays 1, because the component's own intensity goes to the shaders through the global value
    // below.
    RenderSettings::Current().ambientIntensity = 1;
    Material::Global().Set(intensity, float(ambientIntensity));
}

HatchingController::Group HatchingController::Group::Of(float changeTime, float resolution)
{
    Group group;
    group.changeTime = changeTime;
    group.resolution = resolution;
    return group;
}

// Moves the lines by 0.4 after each `changeTime`, wrapping above 1: 0, 0.4, 0.8, 0.2. A long frame
// still makes one step, since the rest of the time is dropped. The values are written even if
// nothing moved, so changed fields take effect with the next update.
void HatchingController::Group::Update(float seconds, PropertyId colorId, PropertyId parameterId)
{
    sinceChange += seconds;
    if (changeTime > 0 && sinceChange > changeTime) {
        sinceChange = 0;
        offset += 0.4f;
        if (offset > 1) offset -= 1;
    }
    Material::Global().Set(colorId, Color(color));
    // The shader gets the shadow's strength inverted: 0.2 is passed as 0.8.
    Material::Global().Set(parameterId, Vec4(offset, float(resolution), float(colorStrength), 1 - shadowStrength));
}

// `mapcode` must belong to a map in the master data. The time between changes isn't part of the
// map's values and stays as it was.
void HatchingController::SetHatchParam(std::uint32_t mapcode)
{
    const MapInfo& map = *DatabaseAsset::GetInstance().GetMapInfo(mapcode);
    background.shadowStrength = map.hatchShadowStrengthBg;
    background.colorStrength = map.hatchColorStrengthBg;
    background.resolution = map.hatchResolutionBg;
    background.color = map.hatchColorBg();
}

void HatchingController::OnEnable()
{
    // The textures are global like the parameters, so materials needn't be set one by one.
    for (const auto& [name, path] : {std::pair{"_dither_table_tex", "Draw/Hatching/Dither"},
             {"_hatch_table_tex", "Draw/Hatching/hatch_table"}, {"_hatch_tex", "Draw/Hatching/hatch_base"}})
        Material::Global().Set(Property(name), AssetAs<Texture>(ResourceStore::Instance().LoadBuiltIn(path)));
}

void HatchingController::OnUpdate()
{
    static const PropertyId charaColor = Property("_hatch_color_chara"),
                            charaParameter = Property("_hatch_parameter_chara"),
                            backgroundColor = Property("_hatch_color_bg"),
                            backgroundParameter = Property("_hatch_parameter_bg");
    const float seconds = object.GetScene().time.delta;
    chara.Update(seconds, charaColor, charaParameter);
    background.Update(seconds, backgroundColor, backgroundParameter);
}

} // namespace yondel
