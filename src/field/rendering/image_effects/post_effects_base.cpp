/*
 * Gives the image effects their device and the shader check that they run before drawing.
 */
#include "field/rendering/image_effects/post_effects_base.h"

#include "engine/graphics/drawing.h"
#include "engine/graphics/shader.h"

namespace yondel {

Graphics& PostEffectsBase::Device() const { return object.GetScene().Service<Drawing>().Device(); }

bool PostEffectsBase::CheckShaderAndCreateMaterial(const std::string& shader, Material& material)
{
    const Shader* found = Shader::Find(shader);
    if (!found || !Device().Supports(*found)) {
        SetEnabled(false);
        return false;
    }
    // Reached only if the check succeeds, so a failure leaves the material as it was.
    material.shader = shader;
    return true;
}

} // namespace yondel
