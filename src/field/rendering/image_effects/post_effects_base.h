#pragma once
#include "core/yondel_behaviour.h"

#include "engine/graphics/graphics.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"

namespace yondel {

/// A camera that first draws into its own buffers.
class RestoreCameraRT {
public:
    /// Makes the camera's final target the current one again.
    virtual void RestoreRT() = 0;

protected:
    ~RestoreCameraRT() = default;
};

/// A colour and noise setting for the picture.
struct PostEffectInfo {
    std::uint32_t PostEffectCode = 0;
    bool IsActiveColorEffect = false;
    Color PostEffectColor;
    bool IsActiveNoiseEffect = false;
};

/// Base of the image effects on a camera's object. The camera runs them in its own order, not the engine.
class PostEffectsBase : public Component {
protected:
    Graphics& Device() const;
    /// Sets the material's shader. If the device doesn't have the shader, disables the effect and returns false.
    bool CheckShaderAndCreateMaterial(const std::string& shader, Material& material);
};

} // namespace yondel
