#pragma once
#include "field/rendering/image_effects/render_chain.h"

namespace yondel {

class CutsceneScreenCamera;

/// Draws a cutscene into the screen camera's buffers: the scene, effects, radial blur, depth of field, bloom and
/// cross-fades.
class CutsceneRenderCamera final : public RenderChain {
public:
    // The cutscene's animation clips set these.
    bool EnableDepthOfField = false, EnableMotionBlur = false;
    Ref<SceneObject> DepthOfFieldFocalTarget;

    void OnCreate() override;

private:
    void OnPreRender() override;
    void OnPostRender() override;
    void LightEffects() const;
    void DrawCrossFade();

    Ref<CutsceneScreenCamera> RefScreenCamera;
    Material CrossFadeMaterial;
};

} // namespace yondel
