/*
 * Redirects a cutscene camera into the screen camera's colour buffer before drawing, and finishes
 * the picture afterwards. The effects are drawn into that buffer first. Radial blur and depth of
 * field then pass the picture back and forth between the buffer and a second texture. Last, it is
 * presented on the camera's own target with the cross-fade on top. Without a buffer, only the
 * effects are drawn.
 */
#include "field/rendering/image_effects/cutscene_render_camera.h"

#include "field/map/weather/weather_manager.h"
#include "field/rendering/image_effects/depth_of_field.h"
#include "story/cutscenes/cutscene_screen_camera.h"

#include "engine/effects/effect_runtime.h"
#include "engine/effects/radial_blur.h"
#include "engine/scene.h"

namespace yondel {

void CutsceneRenderCamera::OnCreate()
{
    object.Need<RadialBlur>();
    CrossFadeMaterial.shader = RenderingShader::colorCopy;
}

void CutsceneRenderCamera::OnPreRender()
{
    // The search is repeated before each draw until a screen camera turns up.
    if (!RefScreenCamera) {
        const auto found = object.GetScene().All<CutsceneScreenCamera>();
        if (!found.empty()) RefScreenCamera = found.front();
    }
    if (RefScreenCamera && RefScreenCamera->ColorBufferTex) DrawInto(RefScreenCamera->ColorBufferTex);
}

void CutsceneRenderCamera::OnPostRender()
{
    // The scales must be set before DrawEffects, which renders with them.
    LightEffects();
    const auto buffer = RefScreenCamera ? RefScreenCamera->ColorBufferTex : nullptr;
    if (!buffer) return DrawEffects(nullptr);
    DrawEffects(RefScreenCamera->ColorCopyBufferTex.get());

    // `current` holds the newest picture and `other` is free to be overwritten. Each step swaps
    // them.
    auto current = buffer, other = Device().Target(buffer->width, buffer->height, 0, buffer->floatColor);
    if (auto& radialBlur = object.Need<RadialBlur>(); radialBlur.IsActive()) {
        radialBlur.OnRenderImageImpl(*current, *other);
        std::swap(current, other);
    }
    if (auto* depthOfField = object.Get<DepthOfField>();
        depthOfField && EnableDepthOfField && DepthOfFieldFocalTarget) {
        // The depth can't be read while its own picture is drawn into.
        if (current == buffer) {
            Device().Blit(current.get(), other.get());
            // Now the copy is the source, which the effect may overwrite, and the buffer is the
            // destination.
            std::swap(current, other);
        }
        Material::Global().Set(Property("_CustomDepthTexture"), buffer->depth);
        depthOfField->objectFocus = &DepthOfFieldFocalTarget->transform;
        depthOfField->OnRenderImageImpl(*current, *other);
        Material::Global().Set(Property("_CustomDepthTexture"), std::shared_ptr<Texture>());
        std::swap(current, other);
    }
    Present(*current, true);
    // Present has restored the camera's target, so the cross-fade lands on the finished picture.
    DrawCrossFade();
}

void CutsceneRenderCamera::LightEffects() const
{
    const auto& weather = WeatherManager::GetInstance();
    // Without weather data the effects keep their last scales.
    if (!weather || !weather->nowWeatherData) return;
    EffectsOf(*this).ambientScale = weather->nowWeatherData->ambientFxIntensity;
    EffectsOf(*this).lightScale = weather->nowWeatherData->directionLightFxIntensity;
}

void CutsceneRenderCamera::DrawCrossFade()
{
    // OnPostRender calls this only after it has found a buffer, so the reference is set here.
    const CutsceneScreenCamera& screen = *RefScreenCamera;
    if (!screen.CrossFadeBufferTex || !(screen.CrossFadeRate > 0)) return;
    CrossFadeMaterial.Set(Property("_BaseColor"), Color().WithAlpha(screen.CrossFadeRate));
    Device().Blit(screen.CrossFadeBufferTex.get(), nullptr, &CrossFadeMaterial, 1);
}

} // namespace yondel
