/*
 * Draws the world into `ColorBufferTex`, adds effects and blur there and then presents the result.
 * An open menu gets either a blur that is redone for each frame or, with `SimpleMenuBackground`,
 * one frozen picture in `BlurBackgroundTex`. While that picture exists, it is presented instead
 * and the camera's layers are 0, so the world isn't drawn. `ApplyCullingMask` combines this with
 * the switch for rendering and must run whenever either changes.
 */
#include "field/camera/in_game_main_camera.h"

#include "core/names.h"
#include "core/platform/graphics_config.h"
#include "field/map/weather/weather_manager.h"
#include "field/rendering/image_effects/blur.h"

#include "engine/camera.h"
#include "engine/effects/effect_runtime.h"
#include "engine/effects/radial_blur.h"
#include "engine/graphics/quality.h"
#include "engine/screen.h"
#include "engine/world/light.h"

namespace yondel {

namespace {

/// The effect runtime multiplies its scales by the scene's light intensities. This division cancels them, so that only
/// the weather's values count.
float Against(float wanted, float intensity) { return intensity > 0 ? wanted / intensity : wanted; }

} // namespace

void InGameMainCamera::OnEnable()
{
    GraphicsConfig::Initialize();
    RenderChain::OnEnable();
    const Vec2 size = quality.resolution.x > 0 ? quality.resolution : ScreenSize();
    ResolutionSetting(static_cast<int>(size.x), static_cast<int>(size.y));
    GraphicsConfig::Instance().OnResolution.Add<&InGameMainCamera::ResolutionSetting>(*this);
    postEffects.UpdatePostFxParameters(finalPass);
    StartRoutine(FollowWeather());
    // `m_IsOpenedMenu` outlasts disabling, so a menu that is still open gets its blur back.
    RebootFxBlur();
}

void InGameMainCamera::OnDisable()
{
    HideFxBlur();
    GraphicsConfig::Instance().OnResolution.RemoveAll(*this);
    if (const auto& weather = WeatherManager::GetInstance()) weather->OnUpdateFxParameter.RemoveAll(*this);
    ColorBufferTex = ColorCopyBufferTex = nullptr;
    RenderChain::OnDisable();
}

void InGameMainCamera::ResolutionSetting(int Width, int Height)
{
    constexpr int depthBits = 24;
    // At least 2, so that the copy at half size has at least 1 pixel each way.
    const int width = std::max(Width, 2), height = std::max(Height, 2);
    ColorBufferTex = Texture::NewTarget(width, height, depthBits, true);
    ColorCopyBufferTex = Texture::NewTarget(width / 2, height / 2, 0, true);
    // The frozen picture was made from the old buffer, so a new one is taken.
    if (BlurBackgroundTex) RebootFxBlur();
}

Routine InGameMainCamera::FollowWeather()
{
    // The camera may be enabled before the weather manager exists.
    co_await Until([] { return static_cast<bool>(WeatherManager::GetInstance()); });
    WeatherManager::GetInstance()->OnUpdateFxParameter.Add<&InGameMainCamera::UpdateFxParameter>(*this);
}

void InGameMainCamera::UpdateFxParameter(float ambientFxIntensity, float directionLightFxIntensity)
{
    SceneAmbientScale = ambientFxIntensity;
    SceneLightScale = directionLightFxIntensity;
}

void InGameMainCamera::OnPreRender()
{
    GraphicsConfig::Instance().FollowScreen();
    if (!BlurBackgroundTex) DrawInto(ColorBufferTex);
}

void InGameMainCamera::OnPostRender()
{
    if (BlurBackgroundTex) return Present(*BlurBackgroundTex, false);
    if (IsCameraMaskLock && RefCamera->layers == 0) return Present(*ColorBufferTex, false); // saves energy
    EffectRuntime& effects = EffectsOf(*this);
    // With a wanted scale of 0.6 and a light of 2 this gives 0.3, which the runtime multiplies
    // back to 0.6. Without a light, 1 stands for its intensity.
    effects.lightScale = Against(SceneLightScale, TargetLight ? float{TargetLight->intensity} : 1);
    effects.ambientScale = Against(SceneAmbientScale, RenderSettings::Current().ambientIntensity);
    if (IsVFX) DrawEffects(IsCopyScreen && !DrawLayersAfter.empty() ? ColorCopyBufferTex.get() : nullptr);

    const bool hasGlow = menuBlur == MenuBlur::None && GraphicsConfig::Instance().PostEffect && IsFinalPostFx;
    // Blurring comes before `Freeze`, so the frozen picture is blurred already. This frame still
    // presents the buffer; the picture takes over in the next one.
    if (menuBlur != MenuBlur::None) object.Need<Blur>().OnRenderImageImpl(*ColorBufferTex, *ColorBufferTex);
    if (menuBlur == MenuBlur::Still) Freeze();
    if (auto* radial = object.Get<RadialBlur>(); hasGlow && radial && radial->IsActive())
        radial->OnRenderImageImpl(*ColorBufferTex, *ColorBufferTex);
    Present(*ColorBufferTex, hasGlow);
}

void InGameMainCamera::OnPostEffect(const std::shared_ptr<Texture>& source, const std::shared_ptr<Texture>& to)
{
    const Material& material = postEffects.FinalMaterial(filmNoise, m_IsOpenedMenu);
    Device().Blit(source.get(), to.get(), IsFinalPostFx ? &material : nullptr);
}

void InGameMainCamera::OnOpenMenu()
{
    m_IsOpenedMenu = true;
    ShowFxBlur();
}

void InGameMainCamera::OnCloseMenu()
{
    m_IsOpenedMenu = false;
    HideFxBlur();
}

void InGameMainCamera::RebootFxBlur()
{
    HideFxBlur();
    if (m_IsOpenedMenu) ShowFxBlur();
}

void InGameMainCamera::ShowFxBlur()
{
    // A live blur needs the world drawn again, so a frozen picture must go. A still one may stay:
    // nothing is taken anew until `HideFxBlur` drops it.
    if (!GraphicsConfig::Instance().SimpleMenuBackground) HideFxBlur();
    menuBlur = GraphicsConfig::Instance().SimpleMenuBackground ? MenuBlur::Still : MenuBlur::Live;
}

void InGameMainCamera::HideFxBlur()
{
    menuBlur = MenuBlur::None;
    if (std::exchange(BlurBackgroundTex, nullptr)) ApplyCullingMask();
}

void InGameMainCamera::Freeze()
{
    constexpr int width = 800;
    // Keeps the proportions: 1920 by 1080 becomes 800 by 450.
    BlurBackgroundTex = Texture::NewTarget(width, std::max(ColorBufferTex->height * width / ColorBufferTex->width, 1));
    Device().Blit(ColorBufferTex.get(), BlurBackgroundTex.get());
    ApplyCullingMask();
}

void InGameMainCamera::RequestSwitchRenderingEnable(RendererDisableFlag flag, bool enable)
{
    const int bit = static_cast<int>(flag);
    if (RendererFlag.IsActive(bit) == enable) return;
    if (enable)
        RendererFlag.On(bit);
    else
        RendererFlag.Off(bit);
    SwitchRederingEnable(enable);
}

void InGameMainCamera::SwitchRederingEnable(bool enable)
{
    if (IsCameraMaskLock) return;
    isRendering = enable;
    ApplyCullingMask();
}

void InGameMainCamera::ApplyCullingMask()
{
    if (!RefCamera) return;
    // Remembered before the layers become 0; a second call while nothing is drawn must not
    // overwrite the mask with 0. The default serves if no other mask has been seen.
    if (RefCamera->layers != 0) m_CullingMask = RefCamera->layers;
    const std::uint32_t seen = m_CullingMask != 0 ? m_CullingMask : LayerUtility::DefaultCameraLayerMask;
    // Closing a menu doesn't bring the world back while rendering is switched off, nor does
    // switching it on while a frozen picture is shown.
    RefCamera->layers = isRendering && !BlurBackgroundTex ? seen : 0;
}

} // namespace yondel
