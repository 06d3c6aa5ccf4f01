#pragma once
#include "core/flag_control.h"
#include "engine/world/light.h"
#include "field/camera/scene_post_effects.h"
#include "field/rendering/image_effects/render_chain.h"

namespace yondel {

/// Completes the main camera's picture: draws the effects, then the blur behind a menu or the bloom.
class InGameMainCamera final : public RenderChain {
public:
    using RendererDisableFlag = yondel::RendererDisableFlag;
    using PostEffectSceneType = yondel::PostEffectSceneType;

    ScenePostEffects postEffects;
    /// Draws the final pass, for the post-effect camera.
    void OnPostEffect(const std::shared_ptr<Texture>& source, const std::shared_ptr<Texture>& destination);

    void RequestSwitchRenderingEnable(RendererDisableFlag flag, bool enable);
    void SwitchRederingEnable(bool enable);
    /// While locked, requests to draw or hide the world are ignored.
    void ChangeLockSwitchRederingEnable(bool isLock) { IsCameraMaskLock = isLock; }

    void OnOpenMenu();
    void OnCloseMenu();
    bool IsOpenMenu() const { return m_IsOpenedMenu; }
    /// Takes the still picture behind an open menu again.
    void RebootFxBlur();

    /// Sets the resolution at which the world is drawn.
    void ResolutionSetting(int Width, int Height);

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override { postEffects.Update(); }
    Routine FollowWeather();
    void UpdateFxParameter(float ambientFxIntensity, float directionLightFxIntensity);
    void OnPreRender() override;
    void OnPostRender() override;
    void ShowFxBlur();
    void HideFxBlur();
    void Freeze();
    void ApplyCullingMask();

    Field<bool> IsVFX{"IsVFX", true}, IsCopyScreen{"IsCopyScreen", true}, IsFinalPostFx{"IsFinalPostFx", true};
    Field<FinalPassSettings> finalPass{"finalPass"};
    Field<FilmNoise> filmNoise{"filmNoise"};

    float SceneLightScale = 1, SceneAmbientScale = 1;
    std::shared_ptr<Texture> ColorBufferTex, ColorCopyBufferTex; // the copy has half the size; effects read it

    FlagControl RendererFlag;
    bool isRendering = true, IsCameraMaskLock = false;
    std::uint32_t m_CullingMask = 0; // the layers to restore while the camera draws none

    bool m_IsOpenedMenu = false;
    enum class MenuBlur { None, Live, Still } menuBlur = MenuBlur::None;
    std::shared_ptr<Texture> BlurBackgroundTex; // the world isn't drawn while this is set
};

} // namespace yondel
