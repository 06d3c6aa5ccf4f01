#pragma once
#include "field/rendering/image_effects/post_effects_base.h"

#include "engine/effects/effect_instance.h"
#include "engine/world/light.h"

namespace engine {
class Camera;
}

namespace yondel {

/// Base of the cameras that draw the scene into a buffer, then the effects, and run their image effects themselves.
class RenderChain : public YondelBehaviour, public RestoreCameraRT {
public:
    Field<Ref<Light>> TargetLight{"TargetLight"};
    /// The draw layers of the effects before and after the copy of the colours.
    Field<std::vector<int>> DrawLayersBefore{"DrawLayersBefore", {EffectInstance::defaultDrawLayer}};
    Field<std::vector<int>> DrawLayersAfter{"DrawLayersAfter"};

    void RestoreRT() override;
    // Heirs call these: the object's camera is heard, and particles face it.
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void OnPreRender() = 0;
    virtual void OnPostRender() = 0;

    Graphics& Device() const;
    /// In OnPreRender.
    void DrawInto(std::shared_ptr<Texture> colorBuffer);
    /// Into the current target, which is copied between the two groups when there is a place for that.
    void DrawEffects(Texture* colorCopy);
    /// Restores the target and puts the picture there: through the object's Bloom if wanted and possible, else plainly.
    void Present(Texture& picture, bool withBloom);

    Ref<Camera> RefCamera;

private:
    std::optional<std::shared_ptr<Texture>> ownTarget; // while the camera draws into the buffer
    Material colorCopyMaterial;
};

} // namespace yondel
