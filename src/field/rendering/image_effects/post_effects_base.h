#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/graphics.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"

namespace yondel {

/// A camera that draws into buffers of its own.
class RestoreCameraRT {
public:
    /// Makes what the camera finally draws to the current target again.
    virtual void RestoreRT() = 0;

protected:
    ~RestoreCameraRT() = default;
};

/// One setting of the picture's colour and noise.
struct PostEffectInfo {
    std::uint32_t PostEffectCode = 0;
    bool IsActiveColorEffect = false;
    Color PostEffectColor;
    bool IsActiveNoiseEffect = false;
};

/// An image effect on a camera's object. The engine doesn't run it: the camera does, in its own order.
class PostEffectsBase : public Component {
protected:
    Graphics& Device() const;
    /// Gives the material this shader. When the device has none such, the effect switches itself off.
    bool CheckShaderAndCreateMaterial(const std::string& shader, Material& material);
};

} // namespace yondel
