#pragma once
#include "core/flag_control.h"
#include "engine/world/light.h"
#include "field/camera/scene_post_effects.h"
#include "field/rendering/image_effects/render_chain.h"

namespace yondel {

/// Finishes what the main camera has drawn: the effects, then the blur behind a menu or the bloom.
class InGameMainCamera final : public RenderChain {
public:
    using RendererDisableFlag = yondel::RendererDisableFlag;
    using PostEffectSceneType = yondel::PostEffectSceneType;

    ScenePostEffects postEffects;
    /// The last pass, for the post-effect camera.
    void OnPostEffect(const std::shared_ptr<Texture>& source, const std::shared_ptr<Texture>& destination);

    void RequestSwitchRenderingEnable(RendererDisableFlag flag, bool enable);
    void SwitchRederingEnable(bool enable);
    /// While it is locked, the world stays drawn or not as it is.
    void ChangeLockSwitchRederingEnable(bool isLock) { IsCameraMaskLock = isLock; }

    void OnOpenMenu();
    void OnCloseMenu();
    bool IsOpenMenu() const { return m_IsOpenedMenu; }
    /// A still picture behind the menu is taken anew.
    void RebootFxBlur();

    /// Of the world's picture, in pixels.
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
    std::shared_ptr<Texture> ColorBufferTex, ColorCopyBufferTex; // the copy, of half the size, is for effects

    FlagControl RendererFlag;
    bool isRendering = true, IsCameraMaskLock = false;
    std::uint32_t m_CullingMask = 0; // while the camera's own is empty

    bool m_IsOpenedMenu = false;
    enum class MenuBlur { None, Live, Still } menuBlur = MenuBlur::None;
    std::shared_ptr<Texture> BlurBackgroundTex; // while it is shown, the world is not drawn
};

} // namespace yondel
