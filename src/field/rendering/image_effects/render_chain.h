#pragma once
#include "field/rendering/image_effects/post_effects_base.h"

#include "engine/effects/effect_instance.h"
#include "engine/world/light.h"

namespace engine {
class Camera;
}

namespace yondel {

/// Base of the cameras that draw the scene and then the effects into a buffer, and run their image effects themselves.
class RenderChain : public YondelBehaviour, public RestoreCameraRT {
public:
    Field<Ref<Light>> TargetLight{"TargetLight"};
    /// The layers of effects that are drawn before the colours are copied, and those that are drawn after that.
    Field<std::vector<int>> DrawLayersBefore{"DrawLayersBefore", {EffectInstance::defaultDrawLayer}};
    Field<std::vector<int>> DrawLayersAfter{"DrawLayersAfter"};

    void RestoreRT() override;
    // Overrides must call these: they subscribe to the object's camera, and turn particles towards it.
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void OnPreRender() = 0;
    virtual void OnPostRender() = 0;

    Graphics& Device() const;
    /// Must be called in OnPreRender.
    void DrawInto(std::shared_ptr<Texture> colorBuffer);
    /// Draws both groups of effects into the current target, and copies that to `colorCopy` in between, unless it is
    /// null.
    void DrawEffects(Texture* colorCopy);
    /// Restores the camera's target and draws the picture there, through the object's Bloom if requested and possible.
    void Present(Texture& picture, bool withBloom);

    Ref<Camera> RefCamera;

private:
    std::optional<std::shared_ptr<Texture>> ownTarget; // the target to restore while the camera draws into the buffer
    Material colorCopyMaterial;
};

} // namespace yondel
